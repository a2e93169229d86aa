/*
 * Wraps invite so that an invitation which is not refused is followed by a push message to the
 * invited party's contact. The outcome of invite is handed back unchanged.
 */
import type { RunningEvent } from '../../RunningEvent';
import { nameOf } from '../messages/conversations';
import { phonesFeature } from '../phones/phonesFeature';
import { seatingFeature } from './seatingFeature';
import { invite } from './seats';

export type Invite = typeof invite;

/** Whoever is invited learns it on their phone, and finds the function with a tap. */
export const inviteByPhone =
  (event: RunningEvent): Invite =>
  (hall, from, to, invitation) => {
    const refused = invite(hall, from, to, invitation);
    const { content, publication } = event;
    // Without this component the message would have nothing to open, so the invitation stands but
    // no push goes out.
    const component = content.configuration.MobileAppComponents.find(({ Type }) => Type === 'TableAllocation');
    if (refused !== null || !to || !component) return refused;
    const title = event.stateOf(seatingFeature).itemOf(hall).Name;
    const message = `${nameOf(publication.attendees, from.contactId)} invites you to their table.`;
    event.stateOf(phonesFeature).push(to.contactId, { title, message, componentId: component.Id, itemId: hall.id });
    return null;
  };
