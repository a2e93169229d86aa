import type { EventDay } from '../EventCalendar';
import type { SpeakerName } from '../people/speakers';
import type { KeywordName, TrackName } from './labels';

/** One line of the programme as its editors write it. Names are unique. */
export interface ProgrammeItem {
  kind?: 'Session' | 'Function' | 'Heading' | 'BreakActivity' | 'Information';
  name: string;
  place: string;
  track?: TrackName;
  overview?: string;
  details?: string;
  speakers?: SpeakerName[];
  keywords?: KeywordName[];
  sponsors?: string;
  handouts?: Handout[];
  /** Further members of the speaker's record, such as co-authors. */
  paper?: Record<string, unknown>;
  /** Further members of the platform's record, as it spells them. */
  settings?: Record<string, unknown>;
}

export interface Slot extends ProgrammeItem {
  day: EventDay;
  /** Wall-clock times, "0930". */
  from: string;
  to: string;
}

export interface Handout {
  format: 'Pdf' | 'UploadedDocument' | 'Link' | 'Image' | 'PlainText';
  name: string;
  /** Where the document lies under the event's address, or the text itself. */
  content: string;
}
