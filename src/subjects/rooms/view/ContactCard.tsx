/*
 * Shows a participant's contact page over the tiles, on a page stack of its own, and closes when
 * the attendee has gone back past that page.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Place } from '../../../navigation/Place';
import { layers } from '../../../ui/layers/layers';
import { PageStack } from '../../../ui/pages/PageStack';
import { Pages } from '../../../ui/pages/Pages';
import type { Contact } from '../../contacts/contacts';
import type { Room } from '../Room';

/** Pages over the tiles only: the room's buttons stay in reach. */
class OverTiles extends Place {
  readonly stack = new PageStack(() => null);

  constructor(readonly shown: Place['shown']) {
    super();
  }
}

/** A participant's page of the meeting hub. */
export function ContactCard({ room, contact, onClose }: { room: Room; contact: Contact; onClose(): void }) {
  // Made once for each mounted card, with the contact's page pushed before the first drawing, so
  // that the stack doesn't start out looking left.
  const [{ stack }] = useState(() => {
    const place = new OverTiles(room.place.shown);
    place.push('meetingHubContact', { contactId: contact.Id, contact, inRoom: true });
    return place;
  });
  // The bottom page is empty and counts too: depth 2 is the contact's page, and 1 means that it
  // has been left. Hence also the depth less one as the steps back.
  const isLeft = stack.depth === 1;
  useEffect(() => layers.covers.takeBack({ steps: () => stack.depth - 1, back: () => stack.back() }), [stack]);
  useEffect(() => {
    if (isLeft) onClose();
  }, [isLeft]);
  return (
    <div class="meetingHubContactWrapper">
      <Pages stack={stack} backLabel={getMessage('Close', 'Close')} />
    </div>
  );
}
