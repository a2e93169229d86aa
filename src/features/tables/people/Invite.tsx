/*
 * Sends an invitation to one of the tables that the two could share. The table comes from
 * useTableChoice and the text from a note that the page above owns, so that page can mind an
 * unsent message when the attendee leaves.
 */
import { getMessage } from '../../../core/app';
import type { Table, TableAllocationAttendee } from '../../../data/records/tables';
import type { OpenAllocation } from '../OpenAllocation';
import { ActionButton } from '../pieces/ActionButton';
import { NoteField } from '../pieces/NoteField';
import type { Unsent } from '../pieces/useUnsent';
import { inviteGuest } from '../TableAllocationHelper';
import { useTableChoice } from './TableLookup';

export interface TogetherProps {
  opened: OpenAllocation;
  registrant: TableAllocationAttendee;
  /** Those at which they could sit together. */
  tables: readonly Table[];
}

/**
 * A function, so the message is looked up when a page asks for it and not already when the module
 * loads.
 */
export const defaultNote = () => getMessage('DefaultInviteNote', 'Would you like to join us at our table?');

/** Asks somebody without a seat to the attendee's table. */
export function Invite({ opened, registrant, tables, note }: TogetherProps & { note: Unsent<string> }) {
  const { field, getTableId } = useTableChoice(tables);

  function invite() {
    const tableId = getTableId();
    // Nothing chosen yet: getTableId has already asked the attendee to choose, so no second
    // message is needed.
    if (!tableId) return;
    const invitation = { componentId: opened.component.Id, tableId, notes: note.typed.peek() };
    // The change wraps the sending of the note, so the button is busy until both are through.
    opened.change(() => note.send(() => inviteGuest(opened, registrant, invitation)));
  }

  return (
    <>
      {field}
      <NoteField placeholder={getMessage('Message', 'Message')} text={note.typed} />
      <ActionButton opened={opened} onTap={invite}>
        {getMessage('SendInvite', 'Send Invite')}
      </ActionButton>
    </>
  );
}
