import { signal } from '@preact/signals';
import { getAppConfiguration } from '../../../core/app';
import { getEventId } from '../../../core/event';
import { CatchUp } from '../../../core/hub/CatchUp';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { presentations } from '../../../data/programme/presentations';
import { Gathering } from './Gathering';
import { hasPresentations, readPresentations } from './PresentationTables';
import { onParticipantUpdated } from './seats';

/** Keeps the exhibitors' live presentations up to date, for their lists and for whoever has starred one. */

/** False until they have been read. */
export const areKnown = signal(false);

const reading = new CatchUp(async () => {
  presentations.value = hasPresentations() ? await readPresentations() : [];
  areKnown.value = true;
});

/** At once, for somebody who looks at them. What is shown stays until the answer is there. */
export const refreshPresentations = () => reading.run();

const areOffered = () =>
  getAppConfiguration()?.MobileAppComponents.some(({ EnableLivePresentations }) => EnableLivePresentations);

/** From the sign-in on. */
export function followPresentations() {
  if (!areOffered() || !hasPresentations()) return;
  const changes = new Gathering(refreshPresentations);
  const reread = () => changes.add('changed');
  const on = {
    exhibitionPresentationUpdated: reread,
    exhibitionPresentationDeleted: reread,
    exhibitionPresentationHostJoined: reread,
    exhibitionPresentationParticipantUpdated: ({ RowKey }: { RowKey: string }) => onParticipantUpdated(RowKey),
  };
  follow({ on });
  const catchUp = () => {
    reread();
    onParticipantUpdated(null);
  };
  for (const event of Object.keys(on)) follow({ groupId: `${event}_${getEventId()}`, catchUp });
}
