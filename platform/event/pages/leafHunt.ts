/*
 * Builds the goals, badges and prizes of a points game, the codes that are printed for its halls,
 * and a score drawn by chance for other attendees. Fixed tables hold the content, and goals,
 * badges and prizes turn them into records numbered by their place in the table. The Golden Leaf
 * is not in GOALS, because its active hours depend on the current time, so goals and badges each
 * add it under the key GoldenLeaf. Goal records, badge lists, the right trivia answer and printed
 * codes all take their goal ids from goalIdOf, which is what makes them match.
 */
import { chanceFor } from '../chance';
import { EVENT_ID, idOf } from '../ids';
import { oneOf } from './surveys';

/** The event's game. Every way to earn points has a goal of its own. */
interface Goal {
  name: string;
  description: string;
  icon: string;
  colour: string;
  points: number;
  /**
   * Laid over the defaults that goals writes. The type accepts any key, so a misspelled one is not
   * reported: it becomes an extra field, and the default stays.
   */
  settings?: Record<string, unknown>;
}

/**
 * These colours are read while GOALS and BADGES are being built at load time, so they have to
 * stand above both.
 */
const LEAF = '#2C6B47';
const CLAY = '#A63F22';
const WATER = '#1F5F7A';
const PLUM = '#6B4268';

/**
 * Each key serves twice: goals writes it out as GoalType, and goalIdOf makes the goal's id from
 * it. A renamed key has to be renamed in printedCodes and in the TriviaQuestion check in goals
 * too, where it is a plain string. The order of the entries becomes GoalOrder, and their points
 * are also what earlierPointsOf adds up.
 */
const GOALS: Record<string, Goal> = {
  LocationQrCode: {
    name: 'Six Hidden Leaves',
    description: 'Six brass leaves are set into the floor of Kornhallen. Scan the code beside each.',
    icon: 'fas fa-leaf',
    colour: LEAF,
    points: 20,
    settings: { IsUniqueByItem: true, PersonalAvailable: 6, Instructions: 'Look down, and mind the other hunters.' },
  },
  ExhibitorStandVisit: {
    name: 'Say Hello in the Market Hall',
    description: 'Visit a stand, ask one good question and scan its code.',
    icon: 'fas fa-store',
    colour: '#8A5A00',
    points: 15,
    settings: { IsUniqueByItem: true, PersonalAvailable: 8 },
  },
  LocationBeacon: {
    name: 'Find the Quiet Corner',
    description: 'There is a bench where nobody can ring you. Your phone will notice when you are there.',
    icon: 'fas fa-volume-mute',
    colour: PLUM,
    points: 25,
    settings: { BeaconId: '5B123456-5B12-5B12-5B12-5B1234567890,30,1', RescanBeaconAfterSeconds: 0 },
  },
  TriviaQuestion: {
    name: 'How Old Is the Lime Tree?',
    description: 'The answer stands on a small sign in the Courtyard.',
    icon: 'fas fa-question',
    colour: CLAY,
    points: 30,
  },
  EventStreamPost: {
    name: 'First Words on the Wall',
    description: 'Write something on the Wall.',
    icon: 'fas fa-comment',
    colour: PLUM,
    points: 10,
    settings: { PersonalAvailable: 5 },
  },
  EventStreamPostWithPhoto: {
    name: 'A Street in One Picture',
    description: 'Post a photo of a street that you love.',
    icon: 'fas fa-camera',
    colour: PLUM,
    points: 15,
  },
  EventStreamPostWithVideo: {
    name: 'Ten Seconds of Street',
    description: 'Post a short film. Drains are welcome.',
    icon: 'fas fa-video',
    colour: PLUM,
    points: 20,
  },
  EventStreamCommentOnPost: {
    name: 'Answer Somebody',
    description: 'Comment on a post.',
    icon: 'fas fa-reply',
    colour: WATER,
    points: 5,
  },
  EventStreamOthersCommentOnYourPost: {
    name: 'Start a Conversation',
    description: 'Somebody answers your post.',
    icon: 'fas fa-comments',
    colour: WATER,
    points: 10,
  },
  LivePollParticipation: {
    name: 'Raise Your Hand',
    description: 'Take part in a poll during a session.',
    icon: 'fas fa-poll',
    colour: WATER,
    points: 10,
    settings: { IsUniqueByItem: true, Instructions: 'Each session counts once.' },
  },
  LiveQuestionParticipation: {
    name: 'Ask the Stage',
    description: 'Send a question to a speaker.',
    icon: 'fas fa-hand-paper',
    colour: CLAY,
    points: 15,
  },
  UploadPhoto: {
    name: 'Show Your Face',
    description: 'Add a photo to your profile.',
    icon: 'fas fa-user-circle',
    colour: LEAF,
    points: 10,
    settings: { PersonalAvailable: 1 },
  },
  ContactScanExchangeContactInformation: {
    name: 'Swap Seeds',
    description: 'Exchange contact details with somebody new. The first 500 exchanges count.',
    icon: 'fas fa-address-card',
    colour: LEAF,
    points: 20,
    settings: { Available: 500, IsUniqueByItem: true },
  },
};

/**
 * The number of goals stands twice, as a word in the description and as a figure in goals. Only
 * the figure reaches RequiredGoalCompletions, so the two have to be changed together.
 */
const BADGES = [
  {
    name: 'Seedling',
    description: 'Complete two goals.',
    icon: 'fas fa-seedling',
    ground: '#D9EBD3',
    colour: LEAF,
    goals: 2,
  },
  {
    name: 'Street Tree',
    description: 'Complete six goals.',
    icon: 'fas fa-tree',
    ground: '#D3E7EC',
    colour: WATER,
    goals: 6,
  },
  {
    name: 'Old Oak',
    description: 'Complete ten goals.',
    icon: 'fas fa-crown',
    ground: '#FBE8BF',
    colour: '#8A5A00',
    goals: 10,
  },
];

/**
 * The key inside cost goes into the record as it is, and it differs by type: entries of type
 * Prizes carry PointsRequiredToReceiveTicket, the Redemptions entry carries PointsRequired.
 */
const PRIZES = [
  {
    type: 'Prizes',
    name: 'A Cargo Bike',
    description: 'Red, sturdy and yours to ride home on.',
    picture: 'cargo-bike',
    more: 'Drawn at the closing session. You need not be in the room, only quick to collect it.',
    cost: { PointsRequiredToReceiveTicket: 50 },
  },
  {
    type: 'Prizes',
    name: 'Two Seats on a Night Train',
    description: 'Copenhagen to anywhere that Nordlys Rail goes.',
    picture: 'long-table',
    more: 'Valid for a year. Breakfast is included.',
    cost: { PointsRequiredToReceiveTicket: 50 },
  },
  {
    type: 'Redemptions',
    name: 'A Sapling in a Pot',
    description: 'Oak, lime or hornbeam, 40 centimetres tall.',
    picture: 'sapling',
    more: 'Collect it from Lindqvist & Daughters, stand A2.',
    cost: { PointsRequired: 6 },
  },
];

/**
 * Accepts any string, so a mistyped key gives an id that no goal record carries.
 */
export const goalIdOf = (type: string) => idOf(`goal ${type}`);

/**
 * Only the goals depend on the time and only the prizes on the origin; the badges are the same on
 * each call.
 */
export const leafHunt = (origin: string, now: number) => ({
  Goals: goals(now),
  Badges: badges(),
  Prizes: prizes(origin),
});

const HOUR_MS = 3_600_000;
/**
 * Counted from the start of the current hour, not from the moment of the call.
 */
const FIRST_FINDER_HOURS = 12;

/** Only the first to find it is rewarded. */
function goldenLeaf(now: number): Goal {
  // Rounds down to the full hour, so calls within the same hour give the same window. At 14:25
  // this is 14:00, and the leaf is active from 13:00 until 02:00 the next day, 13 hours in all.
  // Starting an hour early keeps the current moment well inside.
  const hour = now - (now % HOUR_MS);
  // GoalType has to be set here: goals would otherwise fill in the key GoldenLeaf, while this leaf
  // is found by scanning a code like the six others.
  return {
    name: 'The Golden Leaf',
    description: 'There is only one, and only its first finder is rewarded.',
    icon: 'fab fa-canadian-maple-leaf',
    colour: '#B07D00',
    points: 100,
    settings: {
      GoalType: 'LocationQrCode',
      Available: 1,
      DisplayAsMysteryPoints: true,
      RestrictActiveTime: true,
      EventTimeZoneActiveFrom: hour - HOUR_MS,
      EventTimeZoneActiveTo: hour + FIRST_FINDER_HOURS * HOUR_MS,
    },
  };
}

/** What hangs in the halls: a goal's id, and the place. */
export function printedCodes() {
  // A code is the goal's id, a comma and the place in lower case with hyphens for spaces: Stand A1
  // ends in ",stand-a1". Places under one goal have to differ after this change, or they would
  // share a code.
  const codes = (goal: string, places: string[]) =>
    places.map((place) => ({ place, code: `${goalIdOf(goal)},${place.replaceAll(' ', '-').toLowerCase()}` }));
  return [
    ...codes('LocationQrCode', ['Oak', 'Lime', 'Birch', 'Plane', 'Rowan', 'Hornbeam']),
    ...codes('ExhibitorStandVisit', ['Stand A1', 'Stand A2', 'Stand B1']),
    ...codes('GoldenLeaf', ['The golden leaf']),
  ];
}

/** What one of the other attendees has earned since the first morning: some of the goals, or nothing. */
export function earlierPointsOf(contactId: string) {
  // The seed holds the contact's id, which ties the draws to the person.
  const chance = chanceFor(`points ${contactId}`);
  // One laziness is drawn per person and then used for each goal, so that people differ as a whole
  // and not just goal by goal.
  const laziness = chance.choose([2, 3, 5, 9]);
  // Each goal counts once at most, whatever its settings allow. The sum therefore lies between 0
  // and 205, the points of all entries in GOALS; the Golden Leaf's 100 are not among them.
  return Object.values(GOALS).reduce((sum, { points }) => sum + (chance.oneIn(laziness) ? points : 0), 0);
}

/**
 * The order of the spreads matters. Defaults come first and settings last, so a goal's own values
 * win: Swap Seeds ends with Available 500 instead of 0, and the Golden Leaf replaces both its
 * GoalType and RestrictActiveTime. The leaf is added after the 13 fixed goals and so gets
 * GoalOrder 14. The trivia goal alone receives a question, built with the same id as its record.
 */
const goals = (now: number) =>
  Object.entries({ ...GOALS, GoldenLeaf: goldenLeaf(now) }).map(
    ([type, { name, description, icon, colour, points, settings }], index) => ({
      Id: goalIdOf(type),
      EventId: EVENT_ID,
      Name: name,
      Description: description,
      Instructions: '',
      GoalType: type,
      IconCss: icon,
      IconColor: colour,
      Points: points,
      GoalOrder: index + 1,
      IsUniqueByItem: false,
      HasInventoryPerItem: false,
      RestrictDisplayTime: false,
      RestrictActiveTime: false,
      Available: 0,
      PersonalAvailable: 0,
      ...(type === 'TriviaQuestion' ? limeTreeQuestion(goalIdOf(type)) : {}),
      ...settings,
    }),
  );

/** The right answer carries the goal's own id. */
const limeTreeQuestion = (goalId: string) => ({
  TriviaQuestion: 'How old is the lime tree in the Courtyard?',
  TriviaQuestionSurveyQuestion: oneOf('How old is the lime tree in the Courtyard?', [
    [goalId, '127 years'],
    ['younger', '60 years'],
    ['older', '300 years'],
    ['plastic', 'It is made of plastic'],
  ]),
});

/**
 * Each badge lists all 14 goals, so which ones are completed makes no difference, only how many.
 * GoldenLeaf is added by hand because GOALS lacks it; without it, finding that leaf would not be
 * among the goals that a badge names.
 */
const badges = () =>
  BADGES.map(({ name, description, icon, ground, colour, goals: required }, index) => ({
    Id: idOf(`badge ${name}`),
    EventId: EVENT_ID,
    GameGoalIds: [...Object.keys(GOALS), 'GoldenLeaf'].map(goalIdOf),
    Name: name,
    Description: description,
    IconCss: icon,
    IconColor: colour,
    BadgeBackGroundColor: ground,
    RequiredGoalCompletions: required,
    BadgeOrder: index + 1,
  }));

/**
 * PrizeNumber runs through the whole table, across both types, so the sapling is number 3. The
 * picture is a bare name that is looked up in the same folder as the news pictures.
 */
const prizes = (origin: string) =>
  PRIZES.map(({ type, name, description, picture, more, cost }, index) => ({
    Id: idOf(`prize ${name}`),
    EventId: EVENT_ID,
    Name: name,
    Description: description,
    AdditionalInformation: more,
    CustomIconCdnUri: `${origin}/pictures/stories/${picture}`,
    PrizeNumber: index + 1,
    PrizeType: type,
    ...cost,
  }));
