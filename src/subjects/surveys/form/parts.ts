/*
 * Turns the components of a survey, whose settings arrive as JSON text, into the parts that a form
 * is made of. readPart() picks a reader by the component's type name, lets it take what it needs
 * from the parsed settings, and adds the alignment. SurveyForm leaves out a part that comes back
 * as null.
 */
import { logFailure } from '../../../core/log';
import type { QuestionComponent, SurveyComponent } from '../../../data/records/live';

interface Settings extends Partial<QuestionComponent> {
  Alignment?: number | null;
  Details?: string | null;
  Content?: string | null;
  HeadingText?: string | null;
  CdnUri?: string | null;
}

/** What stands between the questions. */
export type Decoration =
  { is: 'text'; html: string } | { is: 'heading'; heading: string; html: string } | { is: 'image'; address: string };

export type Part = (Decoration | { is: 'question'; question: QuestionComponent }) & { align?: 'right' | 'center' };

const READERS: Record<string, (settings: Settings) => Part | null> = {
  // Answers are filed under the question's id, so a question without one is left out.
  Question: ({ QuestionId, ...rest }) => (QuestionId ? { is: 'question', question: { QuestionId, ...rest } } : null),
  Text: ({ Details }) => ({ is: 'text', html: Details ?? '' }),
  Html: ({ Content }) => ({ is: 'text', html: Content ?? '' }),
  Image: ({ CdnUri }) => (CdnUri ? { is: 'image', address: CdnUri } : null),
  Heading: ({ HeadingText, Details }) =>
    HeadingText || Details ? { is: 'heading', heading: HeadingText ?? '', html: Details ?? '' } : null,
};

/**
 * Any other code, or none, sets no alignment.
 */
const getAligment = (code?: number | null) => (code === 2 ? 'right' : code === 3 ? 'center' : undefined);

/** Null for a part that this version doesn't know or can't read: the rest of the survey can still be answered. */
export function readPart({ ComponentTypeName, SerializedComponentSettings }: SurveyComponent): Part | null {
  const isNamed = (name: string) => ComponentTypeName === `Vorlan.Online.Components.Client.${name}.${name}Component`;
  const read = Object.entries(READERS).find(([name]) => isNamed(name))?.[1];
  // An unknown type is passed over without a log entry, unlike the failures below.
  if (!read) return null;
  try {
    // The text "null" parses, but the reader then throws on taking it apart, so this has to stay
    // inside the try as well.
    const settings: Settings = JSON.parse(SerializedComponentSettings);
    const part = read(settings);
    return part && { ...part, align: getAligment(settings.Alignment) };
  } catch (error) {
    logFailure('Reading a part of a survey', error);
    return null;
  }
}
