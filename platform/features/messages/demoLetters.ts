/*
 * Supplies the letters that are there from the start. They are written with names and ages; the
 * last step turns names into contact ids, leaving null for the organiser, and ages into moments
 * before `now`. Ids are made from the text, so texts should differ.
 */
import { contactIdOf, idOf } from '../../event/ids';
import type { Letter } from './conversations';

/**
 * An age of 95 minutes takes 5,700,000 milliseconds off `now`.
 */
const MINUTE = 60_000;

/** What waits in the attendees' letter boxes. */
export const demoLetters = (now: number): Letter[] =>
  [
    {
      from: null,
      to: 'Ida Bruun',
      text: 'Welcome, Ida! Your badge waits at the Foyer Desk.\nBring a jumper: the Loft is a barn with good intentions.',
      minutesAgo: 26 * 60,
    },
    {
      from: 'Mateo Romero',
      to: 'Ida Bruun',
      text: 'Are you the hedge person? I have a bus stop that needs one.',
      minutesAgo: 95,
    },
    { from: 'Ida Bruun', to: 'Mateo Romero', text: 'I am! Coffee at the Market Hall after lunch?', minutesAgo: 80 },
    { from: 'Mateo Romero', to: 'Ida Bruun', text: 'Perfect. I bring the oranges.', minutesAgo: 78 },
  ].map(({ from, to, text, minutesAgo }) => ({
    id: idOf(`letter ${text}`),
    from: from && contactIdOf(from),
    to: contactIdOf(to),
    text,
    posted: now - minutesAgo * MINUTE,
  }));
