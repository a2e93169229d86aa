/*
 * Lays out the body of an agenda entry's page in three variants: session, function and
 * presentation. Each puts EntryHeader first and the longer texts below it, but takes those texts
 * from a different record of the entry: AgendaItemDetails for a session, PresentationDetails for a
 * presentation, and for a function FunctionDetails with AgendaItemDetails behind it. These records
 * may be absent, so they are read with optional chaining and the sections then receive undefined.
 */
import { getMessage } from '../../../../core/app';
import { Fact, Text } from '../../../../subjects/items/detailPieces';
import { showSessionNotes } from '../../../../subjects/notes/SessionNotesHelper';
import { ToolsList } from '../../../../subjects/tools/ToolsList';
import { takesNotes } from '../kinds';
import { EntryHeader } from './EntryHeader';
import type { LayoutProps } from './LayoutProps';
import { PlainSection } from './PlainSection';

/** What the attendee's own agenda tells of items that the programme has too. */

export function SessionLayout({ entry, card }: LayoutProps) {
  const notes = {
    name: getMessage('Notes', 'Notes'),
    iconCssClass: 'far fa-sticky-note',
    container: 'sessionNotes',
    type: 'Notes',
  };
  // The list holds a single tool, so onOpen needn't ask which one was tapped.
  return (
    <>
      <EntryHeader entry={entry} />
      {takesNotes(entry) && <ToolsList tools={[notes]} onOpen={() => showSessionNotes(card, entry)} />}
      <Text title={getMessage('Overview')} html={entry.AgendaItemDetails?.Overview} />
      <Text title={getMessage('Details')} html={entry.AgendaItemDetails?.Details} />
    </>
  );
}

/** A function that is only starred has no tickets. */
export function FunctionLayout({ entry }: LayoutProps) {
  const { FunctionDetails: tickets } = entry;
  // With `||` an empty description falls through to the status as well; if both are empty, no
  // payment fact is drawn.
  const payment = tickets?.PaymentStatusDescription || tickets?.PaymentStatus;
  // Chosen as a whole, not field by field: a function with tickets but no Overview doesn't borrow
  // the one from AgendaItemDetails.
  const texts = tickets ?? entry.AgendaItemDetails;
  return (
    <>
      <EntryHeader entry={entry}>
        {payment && <Fact icon="far fa-money-bill-alt">{payment}</Fact>}
        {tickets && (
          <Fact icon="fas fa-ticket-alt">
            {tickets.NumberOfTickets} x {tickets.FeeType}
          </Fact>
        )}
        {tickets?.TableAllocations?.map(({ FirstName, LastName, TableNumber }) => (
          <Fact key={`${FirstName} ${LastName}`} icon="fas fa-user">
            {FirstName} {LastName} ({getMessage('Table')} {TableNumber})
          </Fact>
        ))}
      </EntryHeader>
      <Text title={getMessage('Overview')} html={texts?.Overview} />
      <Text title={getMessage('Details')} html={texts?.Details} />
      <Text title={getMessage('Itinerary')} html={tickets?.Itinerary} />
    </>
  );
}

export function PresentationLayout({ entry }: LayoutProps) {
  // AgendaItemDetails is not consulted here, so without a talk the sections below the header have
  // nothing to show.
  const { PresentationDetails: talk } = entry;
  return (
    <>
      <EntryHeader entry={entry} />
      <Text title={getMessage('Overview')} html={talk?.Overview} />
      <Text title={getMessage('Details')} html={talk?.Details} />
      <PlainSection title={getMessage('Title')} text={talk?.Title} />
    </>
  );
}
