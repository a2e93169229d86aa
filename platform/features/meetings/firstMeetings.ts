/*
 * Builds the meetings with which an event begins: two shortly after the calendar's now, a list of
 * plans at fixed times, and a crowded diary for the people of one stand. All of them pass through
 * meeting, which turns names into contact ids and fills in the defaults.
 */
import { MINUTE_MS } from '../../../src/core/time/wallClock';
import { COMPANIES } from '../../event/companies/companies';
import type { EventCalendar, EventDay } from '../../event/EventCalendar';
import { contactIdOf, idOf } from '../../event/ids';
import { ACCOUNT_HOLDERS } from '../../event/people/accounts';
import { GUEST } from '../../event/people/guest';
import { SPEAKERS } from '../../event/people/speakers';
import type { Arranged } from './Arranged';
import { slotsOf, slotTimes } from './slots';

const { ida, mateo, greta } = ACCOUNT_HOLDERS;

/**
 * Parties are display names here, the asking one first. What a plan leaves out is filled in later.
 */
interface Plan extends Partial<Omit<Arranged, 'parties'>> {
  day: EventDay;
  at: string;
  parties: [asking: string, asked: string];
}

const PLANS: Plan[] = [
  { day: 1, at: '1400', parties: [ida.name, 'Margaux Lefort'], ratings: { [contactIdOf(ida.name)]: 4 } },
  { day: 1, at: '1445', parties: ['Elif Aydın', ida.name], type: 'Exhibitor Request', exhibitorNoShow: true },
  // The same as in the attendee's own agenda.
  { day: 2, at: '1640', parties: [ida.name, 'Joost Hoekstra'], id: idOf('meeting at Rootline') },
  { day: 3, at: '1000', parties: ['Maeve Tierney', ida.name], status: 'Requested', type: 'Exhibitor Request' },
  { day: 3, at: '1030', parties: [ida.name, 'Kenji Fujita'], status: 'Requested', type: 'Attendee Request' },
  { day: 2, at: '1100', parties: [mateo.name, 'Bram Dekker'] },
  { day: 3, at: '1115', parties: [mateo.name, greta.name] },
];

/** Two begin soon, but not over the first screen. The others stand at fixed times. */
export function firstMeetings(calendar: EventCalendar): Arranged[] {
  // Rounded down to the full minute: at 10:07:42 the two meetings begin at 10:12 and 10:37.
  const minute = Math.floor(calendar.now / MINUTE_MS) * MINUTE_MS;
  const inMinutes = (minutes: number) => minute + minutes * MINUTE_MS;
  return [
    meeting(inMinutes(5), { parties: [ida.name, GUEST] }),
    meeting(inMinutes(30), { parties: [ida.name, mateo.name] }),
    ...PLANS.map(({ day, at, ...plan }) => meeting(calendar.moment(day, at), { table: 'Table 4', ...plan })),
    ...standMeetings(calendar),
  ];
}

/**
 * The parties are taken out of the plan, or its names would overwrite the contact ids when the
 * rest is spread over the defaults. A plan with its own id, status or end keeps it; otherwise a
 * meeting lasts 15 minutes.
 */
function meeting(start: number, { parties: [asking, asked], ...plan }: Omit<Plan, 'day' | 'at'>): Arranged {
  return {
    id: idOf(`arranged meeting ${asking} ${asked} ${start}`),
    start,
    end: start + 15 * MINUTE_MS,
    parties: [contactIdOf(asking), contactIdOf(asked)],
    status: 'Confirmed',
    type: 'Mutual Request',
    ...plan,
  };
}

const HOSTS: readonly string[] = COMPANIES['Lindqvist & Daughters'].people;
/**
 * Hosts are left out so that none of them meets a colleague or themselves, and the guest gets no
 * meetings from this crowd.
 */
const VISITORS = Object.keys(SPEAKERS).filter((name) => ![...HOSTS, GUEST].includes(name));
/** Everybody at the stand has some time to breathe. */
const FREE_EVERY = 4;

/** The nursery's stand is busy: its people have hundreds of meetings. */
function standMeetings(calendar: EventCalendar) {
  // The position shifts both the visitor and the free slots from host to host. Host 0 is free in
  // slots 0, 4 and 8, host 1 in slots 3, 7 and 11.
  return HOSTS.flatMap((host, position) =>
    slotsOf(calendar, slotTimes.exhibitor)
      .map(({ start }, index) => ({ start, visitor: VISITORS[(index * 5 + position) % VISITORS.length] ?? '', index }))
      .filter(({ index }) => (index + position) % FREE_EVERY > 0)
      .map(({ start, visitor, index }) => {
        // The index still counts the slots before filtering, so slots 3, 14 and 25 are requests,
        // unless the host is free then.
        const status = index % 11 === 3 ? 'Requested' : 'Confirmed';
        return meeting(start, { parties: [visitor, host], type: 'Attendee Request', status, table: 'Stand A2' });
      }),
  );
}
