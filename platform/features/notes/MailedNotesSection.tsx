/**
 * Describes an exported mail and lists such mails for the organiser, each as a fold-out table with
 * its number of rows in the summary.
 */
export interface Mail {
  kind: 'Session notes' | 'Event notes' | 'Meeting notes' | 'Contacts';
  to: string;
  subject: string;
  /** The rows of the attached sheet. */
  notes: { about: string; text: string }[];
}

/**
 * Mails are appended as they are exported, so the reversed copy shows the newest first, and that
 * one is unfolded. The array itself keeps its order.
 */
export function MailedNotesSection({ mails }: { mails: Mail[] }) {
  return (
    <section>
      <h2>Mailed notes and contacts</h2>
      {mails.length === 0 && <p>Nobody has exported anything yet.</p>}
      {mails.toReversed().map(({ kind, to, subject, notes }, position) => (
        <details key={position} open={position === 0}>
          <summary>{`“${subject}” to ${to}: ${kind} (${notes.length})`}</summary>
          <table>
            {notes.map(({ about, text }, line) => (
              <tr key={line}>
                <th>{about}</th>
                <td style="white-space: pre-wrap">{text}</td>
              </tr>
            ))}
          </table>
        </details>
      ))}
    </section>
  );
}
