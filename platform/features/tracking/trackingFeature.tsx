/*
 * Gathers what attendees do from one REST call and two queues into a single list, which the
 * section then displays. A queued viewing is noted only if its contactId is that of its sender.
 */
import type { Feature } from '../../Feature';
import { ActivitySection } from './ActivitySection';
import { answerAppService } from './appService';

/** Tracking points, viewings and accepted terms, the latest last. */
type Activity = Record<string, unknown>[];

export const trackingFeature: Feature<{ activity: Activity }> = ({ origin, content, memory, tokens }) => {
  // State, section and `note` all use this one array, so entries must be pushed to it, not put
  // into a new one.
  const { activity } = memory.keep('tracking', { activity: [] as Activity });
  const note = (doing: Record<string, unknown>) => activity.push(doing);
  return {
    state: { activity },
    rest: {
      'POST Component/CreateDataProtectionLog'({ account, parameters }) {
        // The time is set here on arrival, whereas queued entries are noted as they come.
        note({ timestamp: new Date().toISOString(), contactId: account.details.Id, context: parameters.get('action') });
      },
    },
    areas: { 'app-service': answerAppService },
    attendeeStorage: {
      KelmoraAppServiceUri: `${origin}/app-service`,
      ...tokens.queue('TrackingPoints', 'tracking-points'),
      ...tokens.ownQueue('Quenvo', 'viewings'),
    },
    queues: { 'tracking-points': note, viewings: (viewing, sender) => viewing.contactId === sender && note(viewing) },
    section: () => <ActivitySection content={content} activity={activity} />,
  };
};
