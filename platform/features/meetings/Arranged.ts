/** A meeting of two people, which the organiser has arranged or one of them has asked for. */
export interface Arranged {
  id: string;
  /** Milliseconds since 1970. */
  start: number;
  end: number;
  /** Contact ids: the one who asked, and the one who was asked. */
  parties: readonly [asking: string, asked: string];
  status: 'Confirmed' | 'Requested';
  type: 'Mutual Request' | 'Attendee Request' | 'Exhibitor Request';
  /** A table; meetings without one are held in a video room. */
  table?: string;
  /** The attendee was marked as a no-show, or the exhibitor. */
  noShow?: boolean;
  exhibitorNoShow?: boolean;
  /** From 1 to 5, by the contact id of who has rated it. */
  ratings?: Record<string, number>;
}

export const isOn = ({ start, end, status }: Arranged, now = Date.now()) =>
  status === 'Confirmed' && start <= now && now < end;
