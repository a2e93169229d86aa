/*
 * Shows one information component as a page of formatted sections. The card's component gives the
 * title and the id, the store loads once the page is drawn, and the list draws a section for each
 * record.
 */
import { useEffect, useState } from 'preact/hooks';
import type { Information } from '../../data/records/content';
import { RecordList } from '../../data/refresh/RecordList';
import type { Card } from '../../navigation/cards/Card';
import { Markup, plainText } from '../../ui/Markup';
import { Page } from '../../ui/Pages';
import { Informations } from './Informations';
import './InformationCard.css';

/** A page to read: headings, each with formatted text. */
export function InformationCard({ card }: { card: Card }) {
  // Made once per mounted page, so redrawing keeps the loaded records. A different card needs a
  // new mount.
  const [informations] = useState(() => new Informations(card.component.Id));
  useEffect(() => {
    informations.load();
  }, [informations]);

  const heading = plainText(card.component.Heading);
  return (
    <Page title={heading}>
      <RecordList store={informations.store} row={Section} rowClass="information" label={heading} />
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
