import type { Exhibitor } from '../../../src/data/records/exhibitors';

const QUESTIONS = [
  ['Can I take one home?', 'Not from the stand, but we deliver to your street on Monday.'],
  ['Does it work in a narrow street?', 'From 1.8 metres of pavement on. Bring a drawing and we look at it together.'],
  ['Who looks after it later?', 'Your city does, with our handbook, and we come by for the first three summers.'],
  ['Is there Wi-Fi at the stand?', 'Yes: ask for the password, it changes with the coffee of the day.'],
] as const;

/** Enough for every stand of the demo. Those of a large hall would keep the storage busy for a minute. */
const MOST_STANDS = 20;

/** Every visitor asks the same. */
export const faqRows = (exhibitors: Exhibitor[]) =>
  exhibitors.slice(0, MOST_STANDS).flatMap(({ Id }) =>
    QUESTIONS.map(([Question, Answer], index) => ({
      prefix: 'faq',
      row: { PartitionKey: Id, RowKey: `question-${index}`, Question, Answer },
    })),
  );
