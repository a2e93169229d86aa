/*
 * Turns a list of speaker pairs into programme items that share a stage, a track and a
 * description, and differ in topic, overview and speakers. The items carry no day or time, so
 * whoever places them in the programme has to supply both. Each gets its own settings object, but
 * the spread of WEBCAST is shallow: all of them refer to the same Translations array, and a change
 * to it through one item would show in the others.
 */
import type { SpeakerName } from '../people/speakers';
import type { ProgrammeItem } from './Slot';
import { WEBCAST } from './streams';

/**
 * The order is that of the relay, as the mapping below keeps it. Eight pairs at the 45 minutes
 * which the description promises fill six hours, so a longer relay has to go through the list
 * again. The tuple type holds each entry to exactly two known speakers.
 */
const PAIRS: { topic: string; overview: string; speakers: [SpeakerName, SpeakerName] }[] = [
  {
    topic: 'On Waiting',
    overview: 'A tram driver and a bench maker on the art of having nothing to do.',
    speakers: ['Solène Perrin', 'Kenji Fujita'],
  },
  {
    topic: 'On Edges',
    overview: 'A stonemason and a barrister on where the street ends.',
    speakers: ['Cormac Byrne', 'Niamh Doyle'],
  },
  {
    topic: 'On Patience',
    overview: 'A treasurer and an arborist on plans that outlive the people who make them.',
    speakers: ['Ulrike Brandt', 'Nils Sandberg'],
  },
  {
    topic: 'On Getting Lost',
    overview: 'A cartographer and a play researcher on the use of detours.',
    speakers: ['Wanjiru Kariuki', 'Haruka Nakamura'],
  },
  {
    topic: 'On Noise',
    overview: 'A sound artist and a courier on what a city says all day.',
    speakers: ['Elif Aydın', 'Bram Dekker'],
  },
  {
    topic: 'On Saying No',
    overview: 'A former deputy mayor and a school-street organiser on friendly refusal.',
    speakers: ['Valentina Restrepo', 'Agnieszka Mazur'],
  },
  {
    topic: 'On the Dark',
    overview: 'A night planner and an ecologist on light that knows when to leave.',
    speakers: ['Meera Nair', 'Emil Skovgaard'],
  },
  {
    topic: 'On Worms',
    overview: 'A soil scientist and a city gardener on colleagues underground.',
    speakers: ['Camille Garnier', 'Maren Holt'],
  },
];

/** A relay of talks that never stops, day and night: each pair hands over to the next. */
export const LONG_CONVERSATION = PAIRS.map(
  ({ topic, overview, speakers }): ProgrammeItem => ({
    name: `The Long Conversation: ${topic}`,
    place: 'Foyer Stage',
    track: 'Long Conversation',
    overview,
    details:
      '<p>Three days, three nights, one conversation. Every 45 minutes one pair hands the microphones to the next. Come in, stay for a sentence or for an hour, and leave quietly when your bus goes.</p>',
    speakers,
    settings: {
      ...WEBCAST,
      EnableLiveQuestions: true,
      EnableLivePolling: true,
      SessionPin: '4711',
      CheckInMethod: 'QRCode',
      CheckOutMethod: 'QRCode',
    },
  }),
);
