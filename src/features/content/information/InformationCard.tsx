import { useEffect, useState } from 'preact/hooks';
import type { Information } from '../../../data/records/content';
import { RecordList } from '../../../data/refresh/RecordList';
import { RecordStore } from '../../../data/stores/RecordStore';
import { Informations } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { Markup, plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/Pages';
import { openStore } from '../openStore';
import './InformationCard.css';

/** A page to read: headings, each with formatted text. */
export function InformationCard({ card }: { card: Card }) {
  const [store] = useState(() => new RecordStore(Informations, card.component.Id));
  useEffect(() => {
    openStore(store);
  }, [store]);

  const heading = plainText(card.component.Heading);
  return (
    <Page title={heading}>
      <RecordList store={store} row={Section} rowClass="information" label={heading} />
    </Page>
  );
}

function Section({ item: { Heading, Details } }: { item: Information }) {
  return (
    <>
      <Markup as="h3" class="informationHeading" html={Heading} />
      <Markup class="infoContent" html={Details} />
    </>
  );
}
