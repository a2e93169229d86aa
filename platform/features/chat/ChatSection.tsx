/*
 * Draws the form with which the organiser writes in a session's forum as the guest. Each option's
 * value is the forum's chat id, ready for the form's handler.
 */
import type { EventContent } from '../../EventContent';
import { GUEST } from '../../event/people/guest';
import { programmeOf } from '../programme/programmeOf';
import { forumOf } from './Chats';

export function ChatSection({ content }: { content: EventContent }) {
  const sessions = programmeOf(content).filter(({ AgendaType }) => AgendaType === 'Session');
  const now = Date.now();
  // When several sessions are running, the last in programme order is preselected. A session
  // counts from its start up to, but not including, its end. With none running, no option is
  // marked.
  const onNow = sessions.findLast(
    ({ StartDateTimeUtc, EndDateTimeUtc }) => Date.parse(StartDateTimeUtc) <= now && now < Date.parse(EndDateTimeUtc),
  );
  return (
    <section>
      <h2>{`Write in a forum as ${GUEST}`}</h2>
      <form class="row" method="post" action="/organiser/writeInChat">
        <label>
          Session
          <select name="chat">
            {sessions.map((session) => (
              <option key={session.Id} value={forumOf(session)} selected={session === onNow}>
                {session.Name}
              </option>
            ))}
          </select>
        </label>
        <label>
          Message
          <input name="text" required size={40} />
        </label>
        <button type="submit">Write</button>
      </form>
    </section>
  );
}
