/*
 * Lays out one party of a meeting, with the picture first, then name, details and whatever the
 * caller nests.
 */
import type { ComponentChildren } from 'preact';
import type { Meeting } from '../../data/records/meetings';
import { initialsOf } from '../people/appearance';
import { Portrait } from '../people/Portrait';
import './MeetingParty.css';

interface Props {
  party: Pick<Meeting, 'Name' | 'FirstName' | 'LastName' | 'Details' | 'Photo' | 'Exhibitor'>;
  /** In place of their picture. */
  logo?: ComponentChildren;
  /**
   * Comes below the details, inside the text block.
   */
  children?: ComponentChildren;
}

/** Whom the attendee meets: a person, or a company with whoever stands for it. */
export function MeetingParty({ party, logo, children }: Props) {
  const { Name, Details, Photo, Exhibitor } = party;
  // Only a null or undefined `logo` brings up the portrait. With `Exhibitor` set, the portrait
  // gets no initials.
  return (
    <div class="meetingParty">
      {logo ?? (
        <Portrait class="avatar" photo={Photo} initials={Exhibitor ? undefined : initialsOf(party)} size={100} />
      )}
      <div class="meetingParty__text">
        <h2 class="attendeeHeading defaultColor" dir="auto">
          {Name}
        </h2>
        {Details && <p dir="auto">{Details}</p>}
        {children}
      </div>
    </div>
  );
}
