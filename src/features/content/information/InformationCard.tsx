/*
 * Shows the organiser's information as one list to read through. The model is a plain ListModel
 * over the Informations store, with no tap handling of its own, and ListCard draws each record
 * with Section.
 */
import type { Information } from '../../../data/records/content';
import { Informations } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { ListCard } from '../../../subjects/lists/ListCard';
import { ListModel } from '../../../subjects/lists/ListModel';
import { Markup } from '../../../ui/Markup';
import './InformationCard.css';

/** A page to read: headings, each with formatted text. */
export function InformationCard({ card }: { card: Card }) {
  const model = useModel(card, () => new ListModel(card, Informations));
  return <ListCard model={model} row={Section} rowClass="information" />;
}

/**
 * Heading and Details both hold html, so each goes through Markup instead of being printed as
 * text.
 */
function Section({ item: { Heading, Details } }: { item: Information }) {
  return (
    <>
      <Markup as="h2" class="informationHeading" html={Heading} />
      <Markup class="infoContent" html={Details} />
    </>
  );
}
