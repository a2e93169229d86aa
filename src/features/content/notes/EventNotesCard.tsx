/*
 * Shows the attendee's event notes as a list, with a button for a new one above it. The model is
 * the source of the list and handles taps and refreshes, while the card turns its state into
 * markup. A row gets its texts from summaryOf and asks the notebook whether the note still waits
 * to be sent.
 */
import { getMessage } from '../../../core/app';
import { getFancyFormattedDateString } from '../../../core/time/EventDates';
import { pullRefreshUpdateTexts } from '../../../data/stores/pullRefresh';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { notebook, sendExport } from '../../../subjects/notes/EventNotesHelper';
import type { Note } from '../../../subjects/notes/Notebook';
import { NotesTabs } from '../../../subjects/notes/NotesTabs';
import { Icon } from '../../../ui/Icon';
import { List } from '../../../ui/list/List';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { EventNotesModel } from './EventNotesModel';
import { summaryOf } from './noteRows';
import './EventNotesCard.css';

/**
 * Reads refreshed while rendering, so a successful refresh redraws the card with the new time in
 * the pull texts. Until the first one the value is null.
 */
export function EventNotesCard({ card }: { card: Card }) {
  const model = useModel(card, () => new EventNotesModel(card));
  // Plain text, since it serves both as the page title and as the label of the list.
  const heading = plainText(card.component.Heading);
  return (
    <Page title={heading}>
      <NotesTabs onExport={() => sendExport(card.component.Id)}>
        <div class="eventNotes">
          <button type="button" class="newNote" onClick={model.onNewNote}>
            <Icon css="fas fa-pen bodyIcon" />
            <span>{getMessage('AddYourNotesHere', 'Add your notes here...')}</span>
            <Icon css="fas fa-angle-right rightArrow" />
          </button>
          <List
            source={model}
            row={NoteRow}
            label={heading}
            onTap={model.onEventNoteTap}
            onRefresh={model.onRefresh}
            pullTexts={pullRefreshUpdateTexts(model.refreshed.value)}
          />
        </div>
      </NotesTabs>
    </Page>
  );
}

/**
 * The non-breaking spaces keep a line in place when heading or rest is empty, as the rest is for a
 * note of one line.
 */
function NoteRow({ item }: { item: Note }) {
  // Splits at the first line break and cuts both parts after 36 letters: a first line of 40
  // letters shows 36 and three dots.
  const { heading, rest } = summaryOf(item.Notes);
  return (
    <div class="noteRow">
      <bdi class="attendeeHeading defaultColor">{heading}&nbsp;</bdi>
      <bdi class="font14 greyFont">{rest}&nbsp;</bdi>
      <span class="noteRow__date">
        {notebook.isWaiting(item.RowKey) && <span>{getMessage('NoteNotSentYet', 'Not sent yet')}</span>}
        <time dateTime={item.Date}>{getFancyFormattedDateString(item.Date)}</time>
      </span>
      <Icon css="fas fa-angle-right rightArrow" />
    </div>
  );
}
