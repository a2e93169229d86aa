import type { Meeting } from '../../../data/records/meetings';

export const USUAL_COLOUR = '#24375D';

/** Tells how it stands with a slot of the diary. */
export function statusColour({ NoShow, MeetingStatus, Blocked, Name }: Meeting) {
  if (NoShow) return '#FF0000';
  if (MeetingStatus === 'Confirmed') return '#7EBF48';
  if (MeetingStatus === 'Requested' || Blocked) return '#FF7F00';
  return Name === 'Free' ? '#7B7B7B' : USUAL_COLOUR;
}
