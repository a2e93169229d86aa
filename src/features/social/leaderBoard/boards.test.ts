/*
 * Checks how stored leaderboard text becomes the groups of a tab, including text that is damaged
 * or has the wrong shape.
 */
import { expect, it } from 'vitest';
import { ColourRotation } from '../wall/post/ColourRotation';
import { boardsOf, readBoards } from './boards';

/**
 * Goes through reading and choosing in one step, always for 'Today'.
 */
const shown = (json: unknown) =>
  boardsOf(readBoards(json), 'Today', { media: '', published: '' }, new ColourRotation({}));

it('shows the boards of a time span that have entries, in their order, each numbered from 1', () => {
  const people = [{ Id: 'a' }, { Id: 'b' }];
  const boards = [
    { Name: 'Points', TimeSpan: 'Today', Order: 2, Type: 'Top10Points', Attendees: people },
    { Name: 'Posters', TimeSpan: 'Today', Order: 1, Attendees: people, Tags: [{ Tag: 'trees' }] },
    { Name: 'Empty', TimeSpan: 'Today', Attendees: [], Posts: [null, { Content: 5 }] },
    { Name: 'Earlier', TimeSpan: 'Overall', Attendees: people },
  ];
  // 'Posters' leads because its Order is 1. Its tag starts again at 1 after two people. 'Empty'
  // has no readable post and 'Earlier' another time span, so both are missing.
  expect(shown(JSON.stringify(boards))).toMatchObject([
    { heading: 'Posters', items: [{ Index: 1, showsPoints: false }, { Index: 2 }, { Index: 1, tag: 'trees' }] },
    { heading: 'Points', items: [{ Index: 1, showsPoints: true }, { Index: 2 }] },
  ]);
});

// '{' fails to parse, '{}' is no list, and the null in '[null]' is dropped.
it.each([undefined, '{', '{}', '[null]'])('shows none for %j', (json) => {
  expect(shown(json)).toEqual([]);
});
