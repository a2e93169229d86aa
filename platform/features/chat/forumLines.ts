import { idOf } from '../../event/ids';
import type { AgendaItem } from '../../event/programme/agenda';

/** The table dates rows itself, and these are written at the same moment: they make sense in any order. */
const LINES = [
  { from: 'Kwame Mensah', text: 'Greetings from the back row. The sound is fine here, the chairs less so.' },
  { from: 'Femke Postma', text: 'Is anybody walking to the Market Hall afterwards? I know a way with more trees.' },
  { from: 'Orla Kavanagh', text: 'I am drawing along today. Wave if you want to be in the picture 🌳' },
];

/** What has been said in the forums of the talks that are always on. */
export const forumLines = (sessions: AgendaItem[]) =>
  sessions
    .filter(({ TrackName }) => TrackName === 'Long Conversation')
    .flatMap((session) => LINES.map((line) => ({ session, id: idOf(`${session.Name} ${line.text}`), ...line })));
