export interface PollText {
  question: string;
  type: string;
  answers: string[];
}

/** Every host has these up their sleeve. */
export const PREPARED_POLLS: PollText[] = [
  {
    question: 'How did you get here this morning?',
    type: 'SingleChoice',
    answers: ['On foot', 'By bicycle', 'By bus or train', 'By car'],
  },
  {
    question: 'What does your street need?',
    type: 'MultipleChoice',
    answers: ['Shade', 'Somewhere to sit', 'Less noise', 'A safe crossing'],
  },
  { question: 'A good street, in one word?', type: 'WordCloud', answers: [] },
];

/** What the simulated audience says when it is asked for a word, the likelier ones more than once. */
export const AUDIENCE_WORDS =
  'green,green,green,Green,shady,shady,shady,slow,slow,alive,alive,safe,quiet,walkable,neighbours,birdsong,playful,leafy,benches,ours,unhurried'.split(
    ',',
  );
