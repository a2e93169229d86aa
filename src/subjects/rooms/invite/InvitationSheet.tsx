/*
 * Draws the sheet for inviting contacts into a running room: a filter and the picks at the top,
 * the list of contacts in the middle, the message and its button at the bottom. Next to nothing is
 * held here. Taps and typing go to the model, its signals change, and whatever read them while
 * drawing is drawn anew. The sheet can therefore be hidden and shown again without losing a
 * half-made invitation.
 */
import { useCallback, useEffect } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Icon } from '../../../ui/Icon';
import { List } from '../../../ui/list/List';
import { CloseButton } from '../../../ui/pieces/CloseButton';
import type { Contact } from '../../contacts/contacts';
import { SearchField } from '../../lists/SearchField';
import { nameOf } from '../../people/appearance';
import { PersonRow } from '../../people/Person';
import { followOnlineStatus } from '../../presence/StayOnlineHelper';
import type { Invitations } from './Invitations';
import './InvitationSheet.css';

export function InvitationSheet({ model }: { model: Invitations }) {
  const isShown = model.sheet.state.value === 'shown';
  // The same function for as long as the model is the same, so that the list isn't handed a new
  // kind of row at each drawing.
  const row = useCallback(({ item }: { item: Contact }) => <ContactRow contact={item} model={model} />, [model]);
  // Online status is followed only while the sheet is shown. When it hides, the effect ends with
  // whatever followOnlineStatus returned as its cleanup.
  useEffect(() => (isShown ? followOnlineStatus() : undefined), [isShown]);

  // Typing and searching both come here: the filter works on contacts that have been read already,
  // so no request has to wait for a finished text.
  function search(text: string) {
    model.question.value = text;
  }

  // With an empty question emptyText is the empty string, so the words about no matches appear
  // only for a filter, not while the contacts are still being read.
  return (
    <>
      <header class="roomInvitation__head">
        <CloseButton label={getMessage('Close', 'Close')} top={10} right={10} onClick={() => model.sheet.hide()} />
        <h2>
          <Icon css="fas fa-plus" color="var(--accent)" /> {model.title}
        </h2>
        <SearchField
          id="contactSearch"
          placeholder={getMessage('FilterOnNameOrOrganization', 'Filter on Name or Organization')}
          onType={search}
          onSearch={search}
        />
        <Picks model={model} />
      </header>
      <div class="roomInvitation__contacts">
        <List
          source={model}
          label={model.title}
          row={row}
          emptyText={model.question.value && 'No matching records found'}
          onTap={(contact) => model.onContactTap(contact)}
        />
      </div>
      <Note model={model} />
    </>
  );
}

/**
 * A second tap on a picked row changes nothing. The mark goes when the pick is removed above the
 * list.
 */
function ContactRow({ contact, model }: { contact: Contact; model: Invitations }) {
  return (
    <span class="roomInvitation__row">
      <PersonRow person={contact} presence="contacts" />
      {model.isSelected(contact) && <Icon css="fas fa-check-circle" color="var(--accent)" />}
    </span>
  );
}

/**
 * Each button gives back the very object from selectedContacts, which model.remove needs because
 * it compares objects and not ids.
 */
function Picks({ model }: { model: Invitations }) {
  return (
    <fieldset>
      <legend>{getMessage('SelectedAttendees', 'Selected Attendees')}</legend>
      <div id="selectedContacts" aria-live="polite">
        {model.selectedContacts.value.map((contact) => (
          <button
            key={contact.Id}
            type="button"
            aria-label={`${getMessage('Remove', 'Remove')}: ${nameOf(contact)}`}
            onClick={() => model.remove(contact)}
          >
            <bdi>{nameOf(contact)}</bdi>
            <Icon css="fas fa-times-circle" color="var(--accent)" />
          </button>
        ))}
      </div>
    </fieldset>
  );
}

function Note({ model }: { model: Invitations }) {
  return (
    <footer class="roomInvitation__foot">
      <label>
        {getMessage('Message', 'Message')}
        <input
          id="invitationMessage"
          dir="auto"
          value={model.note.value}
          onInput={({ currentTarget }) => {
            // Kept in the model, so the text outlives hiding the sheet and is sent as it stands
            // there.
            model.note.value = currentTarget.value;
          }}
        />
      </label>
      <button
        type="button"
        id="sendInvitationButton"
        class="nicButtonMajor"
        onClick={() => model.onSendInvitationTap()}
      >
        {getMessage('SendInvitation', 'Send Invitation')}
      </button>
    </footer>
  );
}
