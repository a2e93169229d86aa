/*
 * Checks the sums behind the circles, badges, ranking bar and leader board with plain data,
 * without reading from the platform. The tables give input and expected result side by side, with
 * the edge cases named in their titles.
 */
import { describe, expect, it } from 'vitest';
import { leadersIn } from './leaders';
import { coinsProgress, pointsProgress, sumOfPoints, ticketsProgress, withRewardCount } from './progress';
import { placeOf } from './ranking';

describe('circles', () => {
  // The price of 0 is there to show that a free draw adds no tickets and doesn't spoil the sum.
  const draws = [100, 50, 0].map((price) => ({ Id: '', PrizeType: 'Prizes', PointsRequiredToReceiveTicket: price }));
  // If the type in small letters were counted, its price of 1 would add 250 tickets to the
  // expected 7.
  const prizes = [...draws, { Id: '', PrizeType: 'prizes', PointsRequiredToReceiveTicket: 1 }];

  // The columns after the title are the progress, then its expected value, fraction and font size.
  // For the two draws, 250 points give 2 + 5 tickets and the leader's 400 give 4 + 8, hence 7/12.
  it.each([
    ['points behind the leader', pointsProgress(150, 200), 150, 3 / 4, 32],
    ['points ahead of the leader', pointsProgress(250, 200), 250, 1, 32],
    ['no points anywhere', pointsProgress(0, 0), 0, 0, 32],
    ['seven digits', pointsProgress(1234567, 0), 1234567, 1, 20],
    ['eight digits', pointsProgress(12345678, 0), 12345678, 1, 32],
    ['tickets of two draws', ticketsProgress(prizes, 250, 400), 7, 7 / 12, 32],
    ['tickets while the leader has none', ticketsProgress(prizes, 250, 0), 7, 0, 32],
    ['a started coin', coinsProgress(95, 0), 10, 1, 32],
    ['coins partly spent', coinsProgress(95, 5), 9, 90 / 95, 32],
    ['coins overspent', coinsProgress(95, 100), 0, 0, 32],
    ['many coins', coinsProgress(12345, 0), 1235, 1, 24],
  ])('%s', (_, progress, value, fraction, fontSize) => {
    expect(progress).toMatchObject({ value, fraction, fontSize });
  });

  it('sums only numbers', () => {
    expect(sumOfPoints([{ Points: 5 }, { Points: '<b>' }, {}, { Points: 7 }])).toBe(12);
  });
});

// The columns are the badge's goals, the required number, the expected count and whether the badge
// is earned. The first row names goal 'a' twice but counts its two rewards only once each.
it.each([
  [['a', 'a'], 2, 2, true],
  [['a', 'b'], 4, 3, false],
  [undefined, 0, 0, true],
  [['a'], undefined, 2, false],
])('a badge of the goals %j that needs %s', (GameGoalIds, RequiredGoalCompletions, RewardCount, Rewarded) => {
  // Goal 'a' is rewarded twice and 'c' belongs to no badge in the table, so 'a' and 'b' together
  // give 3.
  const rewards = ['a', 'a', 'b', 'c'].map((RewardId) => ({ RewardId }));
  const badge = withRewardCount({ Id: '', GameGoalIds, RequiredGoalCompletions }, rewards);
  expect(badge).toMatchObject({ RewardCount, Rewarded });
});

// Each entry reads contact, rank, points, and the expected ranks run from the worse place over the
// attendee's own to the better one. Between two: (50 - 80) / (50 - 100) = 0.6. Behind a tie, rank
// 3 is missing and counts as 0 points, so (50 - 80) / (50 - 0) = -0.6 is raised to 0. With more
// points than the rank above, 1.5 is lowered to 1.
it.each([
  ['between two', 'a 4 100, me 5 80, b 6 50', [6, 5, 4], 0.6],
  ['first', 'me 1 100, a 2 50', [0, 1, 0], 1],
  ['last', 'a 1 100, me 2 25', [0, 2, 1], 0.25],
  ['behind a tie', 'a 2 90, b 2 90, me 4 80, c 5 50', [5, 4, 0], 0],
  ['with more points than the rank above', 'a 1 70, me 2 80, c 3 50', [3, 2, 1], 1],
  ['without neighbours', 'me 7 80', [0, 7, 0], 1],
  ['listed twice', 'me 1 90, me 2 80', [0, 0, 0], 0],
  ['not listed', 'a 1 90', [0, 0, 0], 0],
])('the ranking bar of somebody %s', (_, entries, [nextRank, rank, previousRank], fraction) => {
  const ranking = entries.split(', ').map((entry) => {
    const [ContactId = '', rank, points] = entry.split(' ');
    return { ContactId, Rank: Number(rank), Points: Number(points) };
  });
  expect(placeOf('me', ranking)).toEqual({ nextRank, rank, previousRank, fraction });
});

// Both overall boards of points add their attendees, but the last of them sets the points to beat,
// so 70 is expected although 90 is higher. The boards for today and for posts must leave no trace.
it('takes the leaders from the overall boards of points, and the points to beat from the last', () => {
  const board = (Type: string, TimeSpan: string, Count: number) => ({ Type, TimeSpan, Attendees: [{ Count }] });
  const boards = [
    board('Top10Points', 'Overall', 90),
    board('Top10Points', 'Overall', 70),
    board('Top10Points', 'Today', 10),
    board('Top10Posts', 'Overall', 5),
  ];
  expect(leadersIn(JSON.stringify(boards))).toEqual({ attendees: [{ Count: 90 }, { Count: 70 }], currentLeader: 70 });
  expect(leadersIn(undefined)).toEqual({ attendees: [], currentLeader: 0 });
});
