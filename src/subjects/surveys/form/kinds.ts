/*
 * Decides how a question is answered and which options it offers. QuestionField first asks
 * kindOf() for the kind, then passes that to optionsOf(), which takes the options from a fixed
 * scale or from the question's own list. means() matches stored answers against the values of
 * those options.
 */
import { getMessage } from '../../../core/app';
import { shuffled } from '../../../core/random';
import type { QuestionComponent } from '../../../data/records/live';

export interface Option {
  value: string;
  /** Organiser's markup. */
  label: string;
}

/** The options that the platform words itself: value, message key, and the text of an event that has none. */
type Scale = readonly (readonly [value: string, key: string, text: string])[];

/**
 * A scale takes the place of the question's own options: where there is one, ValidResponseOptions
 * isn't read.
 */
export interface Kind {
  input: 'one' | 'several' | 'line' | 'lines' | 'date' | 'number';
  scale?: Scale;
  hasOther?: boolean;
}

const TRUE_FALSE: Scale = [
  ['true', 'True', 'True'],
  ['false', 'False', 'False'],
];
const YES_NO: Scale = [
  ['true', 'Yes', 'Yes'],
  ['false', 'No', 'No'],
];
/**
 * What a number says depends on the scale: "3" is full disagreement here but partial disagreement
 * in AGREE_5, so a stored answer makes sense only together with its question's type.
 */
const AGREE_4: Scale = [
  ['0', 'Agree', 'Agree'],
  ['1', 'PartlyAgree', 'Partly agree'],
  ['2', 'PartlyDisagree', 'Partly disagree'],
  ['3', 'Disagree', 'Disagree'],
];
const AGREE_5: Scale = [
  ['0', 'Agree', 'Agree'],
  ['1', 'PartlyAgree', 'Partly agree'],
  ['2', 'NeitherAgreeNorDisagree', 'Neither agree nor disagree'],
  ['3', 'PartlyDisagree', 'Partly disagree'],
  ['4', 'Disagree', 'Disagree'],
];
const RATING: Scale = ['1', '2', '3', '4', '5'].map((value) => [value, `Number${value}`, value]);

/** In the order of the platform's numbers, from 1. On a phone a "dropdown" is a list like the others. */
const KINDS: readonly (readonly [name: string, Kind])[] = [
  ['RadioButtonsTrueFalse', { input: 'one', scale: TRUE_FALSE }],
  ['RadioButtonsYesNo', { input: 'one', scale: YES_NO }],
  ['RadioButtonsWith4AgreeDisagreeOptions', { input: 'one', scale: AGREE_4 }],
  ['RadioButtonsWith5AgreeDisagreeOptions', { input: 'one', scale: AGREE_5 }],
  ['RadioButtonsRating1To5', { input: 'one', scale: RATING }],
  ['RadioButtonsWithValidResponses', { input: 'one' }],
  ['RadioButtonsWithValidResponsesAndOtherOption', { input: 'one', hasOther: true }],
  ['DropdownBoxTrueFalse', { input: 'one', scale: TRUE_FALSE }],
  ['DropdownBoxYesNo', { input: 'one', scale: YES_NO }],
  ['DropdownBoxWith4AgreeDisagreeOptions', { input: 'one', scale: AGREE_4 }],
  ['DropdownBoxWith5AgreeDisagreeOptions', { input: 'one', scale: AGREE_5 }],
  ['DropdownBoxRating1To5', { input: 'one', scale: RATING }],
  ['DropdownBoxWithValidResponses', { input: 'one' }],
  ['TextSingleLine', { input: 'line' }],
  ['TextMultiLine', { input: 'lines' }],
  ['CheckboxWithValidResponse', { input: 'several' }],
  ['CheckboxWithValidResponseAndOtherOption', { input: 'several', hasOther: true }],
  ['Date', { input: 'date' }],
  ['Number', { input: 'number' }],
];

export const OTHER = 'other';

export function kindOf({ QuestionType }: QuestionComponent) {
  // A number is a position counted from 1: 5 finds the entry at index 4, and a kind put in the
  // middle would shift the numbers of those after it. The comparison is strict, so the text "5"
  // finds nothing.
  return KINDS.find(([name], index) => QuestionType === name || QuestionType === index + 1)?.[1];
}

export const isChoice = ({ input }: Kind) => input === 'one' || input === 'several';

export function optionsOf(question: QuestionComponent, kind: Kind, randomize = false): Option[] {
  if (!isChoice(kind)) return [];
  if (kind.scale) return kind.scale.map(([value, key, text]) => ({ value, label: getMessage(key, text) }));
  // m_Item1 goes first, and a null there falls back to Item1; the labels do the same.
  const own = (question.ValidResponseOptions ?? []).map((pair) => ({
    value: String(pair.m_Item1 ?? pair.Item1 ?? ''),
    label: String(pair.m_Item2 ?? pair.Item2 ?? ''),
  }));
  const options = randomize && kind.input === 'one' ? shuffled(own) : own;
  // Added after the shuffling, so that "Other" stays last.
  return kind.hasOther ? [...options, { value: OTHER, label: getMessage('Other', 'Other') }] : options;
}

/** The platform writes "True" for "true", and "01" for "1". */
export function means(stored: string, value: string) {
  // Number('') is 0, so without the trim an empty answer would mean "0".
  const isNumeric = (text: string) => text.trim() !== '' && Number.isFinite(Number(text));
  // "01" and "1" are both 1. A stored text that is no number can't match a numeric option.
  if (isNumeric(value)) return isNumeric(stored) && Number(stored) === Number(value);
  return stored.toLowerCase() === value.toLowerCase();
}
