/*
 * Holds the demo presentations and turns them into the table rows with which the platform starts,
 * visitors included. Times are given relative to that start, so some presentations are always
 * running and others still to come when it begins. It also decides who plays a host and who may
 * fill seats, and builds the participant rows that Presenters writes later. Seats are filled from
 * the front of one fixed list, so the start and the desk choose the same people.
 */
import type { DirectoryEntry, EventContent } from '../../EventContent';
import { COMPANIES, type CompanyName } from '../../event/companies/companies';
import { exhibitionIdOf } from '../../event/companies/records';
import { idOf } from '../../event/ids';
import type { RunningEvent } from '../../RunningEvent';
import type { TableRow } from '../../storage/EventStorage';

interface Demo {
  company: CompanyName;
  topic: string;
  description: string;
  /** Minutes from the platform's start until it begins. */
  begins: number;
  /**
   * Becomes the Duration column, from which the end is worked out again when the presentation is
   * moved.
   */
  minutes: number;
  /** Only the presenters are seen. */
  isWebinar?: boolean;
  /** Made-up visitors who stay. */
  visitors?: number;
}

/**
 * Named because the id is made from the topic: whoever has this text can work out the id. Its 38
 * visitors leave two of the 40 seats free.
 */
export const FULL_BUT_TWO = 'Sit Down: Forty-one Versions of a Bench';
export const HOST_COMES_LATE = 'A Tree Through a Mobile Phone';

const DEMOS: Demo[] = [
  {
    company: 'Rootline',
    topic: HOST_COMES_LATE,
    description: 'Joost opens a soil cell that has been in the ground for eleven years. Bring questions and a napkin.',
    begins: -2,
    minutes: 90,
  },
  {
    company: 'Long Bench',
    topic: FULL_BUT_TWO,
    description: 'Kenji sits on all of them, one after the other, and says what his neighbours said.',
    begins: -5,
    minutes: 120,
    visitors: 38,
  },
  {
    company: 'Nightjar Lighting',
    topic: 'Lights Out: What Bats See',
    description: 'The stand goes dark for ten minutes. Then Emil switches on one lamp at a time.',
    begins: 3,
    minutes: 30,
    isWebinar: true,
    visitors: 11,
  },
  {
    company: 'Crownwise',
    topic: 'Find Your Street From Above',
    description: 'Makena looks up the streets that you name and counts their trees.',
    begins: 45,
    minutes: 30,
    visitors: 2,
  },
  {
    company: 'Last Mile First',
    topic: 'Load a Cargo Bike in Ninety Seconds',
    description: 'The record stands at 74.',
    begins: 4 * 60,
    minutes: 20,
  },
  {
    company: 'Murmur',
    topic: 'Listen to a Crossing Before It Is Built',
    description:
      'Headphones on. Elif plays the same crossing five times: today, with fewer cars, with trees, with a tram, and with nothing at all.',
    begins: 24 * 60,
    minutes: 45,
  },
];

/**
 * Two demos with the same topic would get the same id. A topic changed later at the desk leaves
 * the id as it is, since the row keeps its key.
 */
export const presentationIdOf = (topic: string) => idOf(`presentation ${topic}`);

/** Who plays the host: the first one of the stand. */
export const hostOf = (exhibitionId: string) =>
  Object.entries(COMPANIES).find(([name]) => exhibitionIdOf(name as CompanyName) === exhibitionId)?.[1].people[0] ?? '';

/**
 * More than the 40 seats, and the limit for the desk: asking for 100 visitors seats 60 at most.
 */
const LARGEST_CROWD = 60;

/** Made-up people who can fill seats. Those at the stands have other things to do. */
export function crowdOf({ attendees, accounts }: EventContent) {
  const busy: string[] = Object.values(COMPANIES).flatMap(({ people }) => people);
  // Stands list their people by name, accounts by id. Leaving out those with an account matters
  // because `seat` writes over the row of everybody in the crowd.
  const isFree = ({ ContactId, DisplayName }: DirectoryEntry) =>
    !busy.includes(DisplayName) && !accounts.some(({ details }) => details.Id === ContactId);
  return attendees.filter(isFree).slice(0, LARGEST_CROWD);
}

const MINUTE = 60_000;

export const demoRows = ({ madeAt, content }: RunningEvent): TableRow[] =>
  DEMOS.flatMap((demo) => {
    const id = presentationIdOf(demo.topic);
    const visitors = crowdOf(content).slice(0, demo.visitors ?? 0);
    // Counted from the full minute: a platform made at 09:00:42 starts from 09:00, so a demo with
    // -2 begins at 08:58.
    return [
      { prefix: 'vmep', row: rowOf(demo, id, Math.floor(madeAt / MINUTE) * MINUTE) },
      ...visitors.map(({ ContactId }) => ({ prefix: 'vepp', row: presentIn(id, ContactId, madeAt) })),
    ];
  });

/** As the table has it. */
export const utcMinute = (moment: number) =>
  `${new Date(moment).toISOString().slice(0, 'YYYY-MM-DDTHH:mm'.length)}+00:00`;

/**
 * Format 1 shows only the presenters, 2 is the ordinary kind; the checkbox on the desk reads and
 * writes the same two numbers.
 */
function rowOf({ company, topic, description, begins, minutes, isWebinar }: Demo, RowKey: string, now: number) {
  const at = (minute: number) => utcMinute(now + minute * MINUTE);
  return {
    PartitionKey: exhibitionIdOf(company),
    RowKey,
    Topic: topic,
    Description: description,
    Format: isWebinar ? 1 : 2,
    EnableForumAndChat: true,
    EnableLiveQuestion: true,
    EnableRaiseHand: true,
    StartDateTime: at(begins),
    EndDateTime: at(begins + minutes),
    Duration: minutes,
  };
}

/**
 * A ping this far ahead passes the one-minute test of presence for a week.
 */
const LONG_MS = 7 * 24 * 60 * MINUTE;

/** Somebody who stays: they need not tell again and again that they are there. */
export const presentIn = (PartitionKey: string, RowKey: string, now = Date.now()) => ({
  PartitionKey,
  RowKey,
  PresentationId: PartitionKey,
  ContactId: RowKey,
  Status: 'online',
  IsPresenter: false,
  IsHost: false,
  ...lastPing(now + LONG_MS),
});

/**
 * The type beside the value tells the table to keep it as a date and time; without it the value
 * would be stored as plain text.
 */
export const lastPing = (moment: number) => ({
  LastPing: new Date(moment).toISOString(),
  'LastPing@odata.type': 'Edm.DateTime',
});
