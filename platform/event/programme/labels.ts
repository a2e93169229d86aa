/** Chips of the programme. Words and grounds keep a contrast of at least 4.5 to 1. */
interface Label {
  text: string;
  ground: string;
}

export const TRACKS = {
  'Streets for People': { text: '#FFFFFF', ground: '#A63F22' },
  'Trees & Soil': { text: '#FFFFFF', ground: '#2C6B47' },
  'Rain & Heat': { text: '#FFFFFF', ground: '#1F5F7A' },
  'Money & Mandate': { text: '#FFFFFF', ground: '#6B4268' },
  'Long Conversation': { text: '#3A2700', ground: '#F2C76E' },
} satisfies Record<string, Label>;

export type TrackName = keyof typeof TRACKS;

/** A keyword without colours is drawn in those of its row. */
export const KEYWORDS = {
  Keynote: { text: '#FFFFFF', ground: '#17443A' },
  'Hands-on': { text: '#3A2700', ground: '#FBE8BF' },
  'Case study': undefined,
  'For beginners': { text: '#17443A', ground: '#D9EBD3' },
  Outdoors: { text: '#17443A', ground: '#D3E7EC' },
  Law: undefined,
  Data: undefined,
} satisfies Record<string, Label | undefined>;

export type KeywordName = keyof typeof KEYWORDS;
