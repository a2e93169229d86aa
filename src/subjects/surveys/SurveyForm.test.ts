import { afterEach, describe, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import type { QuestionComponent } from '../../data/records/live';
import type { QuestionField } from './form/QuestionField';
import { type Answer, SurveyForm } from './SurveyForm';

vi.mock('../../shell/shell', () => ({ shell: {} }));

afterEach(() => {
  setAppConfiguration(null);
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

const OPTIONS = [
  { m_Item1: 'oak', m_Item2: 'Oak', Item1: 'never read' },
  { m_Item1: null, Item1: 'ash', Item2: 'Ash' },
  { Item1: 'elm', Item2: 'Elm' },
];

function ask(QuestionType: number | string, more: Partial<QuestionComponent> = {}, answers?: Answer[]) {
  const question = { QuestionId: 'q', QuestionType, IsMandatory: true, ValidResponseOptions: OPTIONS, ...more };
  const form = new SurveyForm([question], { answers });
  const [field] = form.fields;
  if (!field) throw new Error('No field');
  return { form, field };
}

type Asked = ReturnType<typeof ask>;

const earlier = (...values: string[]) => values.map((value) => ({ questionId: 'q', value }));

it.each<[types: (number | string)[], input: string, values: string]>([
  [[1, 2, 8, 9, 'DropdownBoxYesNo'], 'one', 'true false'],
  [[3, 10], 'one', '0 1 2 3'],
  [[4, 11], 'one', '0 1 2 3 4'],
  [[5, 12, 'RadioButtonsRating1To5'], 'one', '1 2 3 4 5'],
  [[6, 13], 'one', 'oak ash elm'],
  [[7], 'one', 'oak ash elm other'],
  [[16], 'several', 'oak ash elm'],
  [[17, 'CheckboxWithValidResponseAndOtherOption'], 'several', 'oak ash elm other'],
  [[14, '5', 20], 'line', ''],
  [[15], 'lines', ''],
  [[18], 'date', ''],
  [[19, 'Number'], 'number', ''],
])('answers the types %j by %s', (types, input, values) => {
  for (const { field } of types.map((type) => ask(type))) {
    expect([field.kind.input, field.options.map(({ value }) => value).join(' ')]).toEqual([input, values]);
  }
});

describe('what a form starts with', () => {
  it.each<[type: number, preset: (string | number)[], answered: Answer[] | undefined, value: unknown]>([
    [1, ['True'], undefined, 'true'],
    [5, ['01'], undefined, '1'],
    [3, [''], undefined, null],
    [16, ['ELM', 'oak'], undefined, ['oak', 'elm']],
    [16, ['oak'], earlier('ash'), 'ash'],
    [6, ['oak'], [{ questionId: 'q', value: null }], null],
    [14, ['preset'], earlier('mine'), 'mine'],
    [19, [], earlier('0'), 0],
    [18, [new Date(2031, 4, 17, 23).getTime()], undefined, '2031-05-17'],
    [18, [], earlier('2031-05-17T00:00:00'), '2031-05-17'],
    [20, ['preset'], undefined, ''],
  ])('type %i, preset %j, answered %j', (type, ValidResponses, answers, value) => {
    expect(ask(type, { ValidResponses }, answers).form.values()).toEqual({ q: value });
  });

  it('is today for a date, except in a search', () => {
    expect(ask(18, { ValidResponses: ['0'] }).field.value).toBe(new Date().toLocaleDateString('sv'));
    expect(new SurveyForm([{ QuestionId: 'q', QuestionType: 18 }], { datesStartEmpty: true }).answers()).toEqual([]);
  });

  it('is the day of the clocks that the attendee goes by', () => {
    const EventTimeZoneMilliseconds = 12 * 60 * 60 * 1000;
    vi.useFakeTimers({ now: new Date('2031-05-17T18:00Z') });
    vi.stubEnv('TZ', 'America/New_York');
    const days = ['', 'EventTimeZone'].map((PreferredTimezone) => {
      const configuration = { MobileAppPreferences: { EventTimeZoneMilliseconds }, UserDetails: { PreferredTimezone } };
      setAppConfiguration(configuration as unknown as MobileAppConfiguration);
      return ask(18).field.value;
    });
    expect(days).toEqual(['2031-05-17', '2031-05-18']);
  });
});

it.each<[type: number, preset: string, answer: (field: QuestionField) => void, changes: object]>([
  [6, 'oak', (field) => field.toggle('oak'), { q: null }],
  [7, 'oak', (field) => field.toggle('other'), { q: 'other', other_q: '' }],
  [16, 'oak', (field) => field.toggle('elm'), { q: ['oak', 'elm'] }],
  [14, 'preset', (field) => field.type(''), { q: '' }],
  [19, '', (field) => field.type('0'), { q: 0 }],
  [18, '', (field) => field.type('2031-05-17'), { q: '2031-05-17' }],
])('puts back what was being answered: type %i, preset %j', (type, preset, answer, changes) => {
  const [before, after] = [1, 2].map(() => ask(type, { ValidResponses: [preset] })) as [Asked, Asked];
  answer(before.field);
  expect(before.form.changes()).toEqual(changes);
  after.field.restore(before.form.changes());
  expect(after.form.values()).toEqual(before.form.values());
});

it('keeps earlier answers that it cannot show, until the attendee answers anew', () => {
  const gone = { questionId: 'gone', value: 'kept' };
  expect(ask(16, {}, [...earlier('oak', 'yew'), gone]).form.values()).toEqual({ q: ['oak', 'yew'], gone: 'kept' });
  const { field } = ask(6, {}, earlier('yew'));
  expect(field.value).toBe('yew');
  field.toggle('ash');
  expect(field.value).toBe('ash');
});

it('holds one choice, takes it back at a second tap, and forgets the other answer with its option', () => {
  const { form, field } = ask(7, { ShowAdditionalFeedback: true });
  field.toggle('other');
  field.otherText.value = 'Yew';
  expect(form.values()).toEqual({ q: 'other', other_q: 'Yew', af_q: '' });
  field.toggle('oak');
  expect(form.values()).toEqual({ q: 'oak', other_q: null, af_q: '' });
  field.toggle('oak');
  expect(form.checkMandatory()).toBe(false);
  field.toggle('other');
  expect(form.values().other_q).toBe('');
});

it('takes 0 for an answer, stops at the largest number, and never demands a question that it does not know', () => {
  const { form, field } = ask(19);
  expect(form.checkMandatory()).toBe(false);
  field.type('0');
  expect(form.checkMandatory()).toBe(true);
  field.type('123456789');
  expect(field.value).toBe(9_999_999);
  expect(ask('Slider').form.checkMandatory()).toBe(true);
});

it('shuffles all options but "Other"', () => {
  const question = { QuestionId: 'q', QuestionType: 7, ValidResponseOptions: OPTIONS };
  const order = () => new SurveyForm([question], { randomize: true }).fields[0]?.options.map(({ value }) => value);
  const orders = new Set(Array.from({ length: 300 }, () => String(order())));
  expect(orders.size).toBe(6);
  expect([...orders].every((one) => one.endsWith('other'))).toBe(true);
});

it('skips the parts that it cannot read', () => {
  const part = (name: string, SerializedComponentSettings: string) => ({
    ComponentTypeName: `Vorlan.Online.Components.Client.${name}.${name}Component`,
    SerializedComponentSettings,
  });
  const Components = [
    part('Video', '{}'),
    part('Question', '{broken'),
    part('Heading', '{"HeadingText":null,"Details":null}'),
    part('Html', '{"Content":"<b>Hello</b>","Alignment":3}'),
  ];
  expect(new SurveyForm({ Id: 's', Components }).parts).toEqual([
    { is: 'text', html: '<b>Hello</b>', align: 'center' },
  ]);
});
