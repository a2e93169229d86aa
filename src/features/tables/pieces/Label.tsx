import { getMessage } from '../../../core/app';
import { readableOn } from '../../../core/theme/contrast';

const WHITE = '#FFFFFF';

/** A word on a coloured ground: where somebody sits, or what has become of an invitation. */
export const Label = ({ ground = '#999999', children }: { ground?: string; children: string }) => (
  <span class="seatingLabel" style={{ background: ground, color: readableOn(ground, WHITE) }}>
    {children}
  </span>
);

/** Where a person sits, as the platform calls it, or that they have no seat yet. */
export const SeatLabel = ({ place }: { place: string | null | undefined }) =>
  place ? <Label>{place}</Label> : <Label ground="#0FB862">{getMessage('AmAvailable', 'Available')}</Label>;
