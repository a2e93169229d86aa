/*
 * Checks which tabs are offered for a given standing, in which order and which of them are locked,
 * by comparing them as one string.
 */
import { expect, it } from 'vitest';
import { type Standing, tabsFor } from './tabs';

/**
 * Each case overrides only the fields it names. Left as it is, this locks just the two tabs that
 * need a connection.
 */
const usual = { isAccepted: false, freeCallDisabled: false, meetingsDisabled: false, hasVideo: true, inRoom: false };

/** Locked ones in brackets. */
it.each<[Partial<Standing>, string]>([
  [{}, 'call chat messages details (requestMeeting) (notes)'],
  [{ isAccepted: true }, 'call chat messages details requestMeeting notes'],
  [{ freeCallDisabled: true }, '(call) (chat) (messages) details (requestMeeting) (notes)'],
  [{ freeCallDisabled: true, isAccepted: true }, 'call chat messages details requestMeeting notes'],
  [{ hasVideo: false, meetingsDisabled: true }, 'chat messages details (notes)'],
  [{ inRoom: true }, 'details (requestMeeting) (notes)'],
])('%o offers %s', (standing, expected) => {
  const tabs = tabsFor({ ...usual, ...standing });
  expect(tabs.map(({ tab, isLocked }) => (isLocked ? `(${tab})` : tab)).join(' ')).toBe(expected);
});
