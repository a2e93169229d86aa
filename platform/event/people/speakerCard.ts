import { personRecord } from './Person';
import { SPEAKERS, type SpeakerName } from './speakers';

/** A speaker as the sessions list them. */
export function speakerCard(origin: string, name: SpeakerName) {
  const { biography, ...speaker } = SPEAKERS[name];
  return { ...personRecord(origin, { name, category: 'Speaker', ...speaker }), Biography: biography };
}
