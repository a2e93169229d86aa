import { useEffect, useState } from 'preact/hooks';
import type { Card } from '../../navigation/cards/Card';
import { Markup, plainText } from '../../ui/Markup';
import { Page } from '../../ui/Pages';
import { Informations } from './Informations';
import './InformationCard.css';

/** A page to read: headings, each with formatted text. */
export function InformationCard({ card }: { card: Card }) {
  const [informations] = useState(() => new Informations(card.component.Id));
  useEffect(() => {
    informations.load();
  }, [informations]);

  return (
    <Page title={plainText(card.component.Heading)}>
      <div class="informations">
        {informations.items.value.map(({ Id, Heading, Details }) => (
          <article key={Id} class="information">
            <Markup as="h3" class="informationHeading" html={Heading} />
            <Markup class="infoContent" html={Details} />
          </article>
        ))}
      </div>
    </Page>
  );
}
