/*
 * Turns the editors' programme into the platform's agenda records. Items reach agendaItem by three
 * roads that differ in how their times arise: the timetable has a day and a clock time, the studio
 * counts minutes from now, and the relay is a chain of equal legs laid around now. The calendar
 * turns each pair of moments into a span. The result is joined road by road and is not sorted by
 * time.
 */
import type { EventCalendar } from '../EventCalendar';
import { agendaItemIdOf, EVENT_ID, idOf, SESSION_SURVEY_ID } from '../ids';
import { speakerCard } from '../people/speakerCard';
import { DAY_ONE } from './dayOne';
import { DAY_THREE } from './dayThree';
import { DAY_TWO } from './dayTwo';
import { VIRTUAL_FUNCTIONS } from './functions';
import { KEYWORDS, type KeywordName, TRACKS, type TrackName } from './labels';
import { lightningTalks } from './lightningTalks';
import { LONG_CONVERSATION } from './longConversation';
import type { Handout, ProgrammeItem } from './Slot';
import { USUAL_STREAM } from './streams';
import { studioSessions } from './studio';

/**
 * In milliseconds, like the moments of the calendar.
 */
const MINUTE = 60_000;
const RELAY_LEG = 45 * MINUTE;
/**
 * How many talks of the relay are already over; the one after them is running.
 */
const LEGS_BEFORE_NOW = 2;
/**
 * The next change of speakers is at most this far ahead.
 */
const LATEST_HANDOVER = 10 * MINUTE;

/** Names and row colours of each kind of item. */
const KINDS = {
  Session: { name: 'Session', text: '', ground: '' },
  Function: { name: 'Outings and evenings', text: '', ground: '#FDF3DC' },
  Heading: { name: 'Heading', text: '#FFF8EA', ground: '#17443A' },
  BreakActivity: { name: 'Break', text: '', ground: '#EEF4EA' },
  Information: { name: 'Information', text: '', ground: '#EEF4EA' },
};

/**
 * Derived from the function, so a member added there appears in the type by itself.
 */
export type AgendaItem = ReturnType<typeof agendaItem>;

/** The programme in the platform's records, filled up to `count` items when that is more. */
export function agendaOf(origin: string, calendar: EventCalendar, count = 0): AgendaItem[] {
  const editorial = [...DAY_ONE, ...DAY_TWO, ...DAY_THREE];
  // Here from and to are numbers of minutes relative to now, negative for the past, unlike the
  // clock times of a slot.
  const studio = [...studioSessions(origin), ...VIRTUAL_FUNCTIONS].map(({ from, to, ...session }) =>
    agendaItem(origin, session, calendar.span(calendar.now + from * MINUTE, calendar.now + to * MINUTE)),
  );
  // Made after the other lists because it fills what they leave open. With the default count of 0
  // the number falls below zero, so lightningTalks has to accept that.
  const filling = lightningTalks(count - editorial.length - LONG_CONVERSATION.length - studio.length);
  const timetable = [...editorial, ...filling].map((slot) =>
    agendaItem(origin, slot, calendar.span(calendar.moment(slot.day, slot.from), calendar.moment(slot.day, slot.to))),
  );
  return [...timetable, ...relay(origin, calendar), ...studio];
}

/** Somebody is always on stage now, and the next pair begins within minutes. */
function relay(origin: string, calendar: EventCalendar): AgendaItem[] {
  // Rounds down to a full five minutes, which puts the change more than 5 and at most 10 minutes
  // ahead. At 14:03 the sum is 14:13 and the handover 14:10.
  const handover = Math.floor((calendar.now + LATEST_HANDOVER) / (5 * MINUTE)) * 5 * MINUTE;
  // Counts back the finished legs and the running one. From 14:10 that is three times 45 minutes,
  // so the first talk starts at 11:55 and the third, from 13:25 to 14:10, is on stage at 14:03.
  const firstStart = handover - (LEGS_BEFORE_NOW + 1) * RELAY_LEG;
  return LONG_CONVERSATION.map((talk, leg) => {
    const start = firstStart + leg * RELAY_LEG;
    return agendaItem(origin, talk, calendar.span(start, start + RELAY_LEG));
  });
}

/**
 * The id comes from the name, so two items with one name would share it. The order of the spreads
 * matters: settings stand last and override any member, the usual stream included, and paper
 * overrides the members of each speaker's record. Handouts travel with the first speaker, so an
 * item needs a speaker for them to appear.
 */
function agendaItem(origin: string, item: ProgrammeItem, span: ReturnType<EventCalendar['span']>) {
  const { kind = 'Session', name, place, settings = {} } = item;
  const { StartTime, EndTime } = span;
  const handouts = (item.handouts ?? []).map((handout) => attachedDocument(origin, handout));
  return {
    Id: agendaItemIdOf(name),
    AgendaItemId: agendaItemIdOf(name),
    EventId: EVENT_ID,
    AgendaType: kind,
    AgendaTypeName: KINDS[kind].name,
    Name: name,
    ...span,
    ShowTimes: null,
    Location: place,
    LocationId: idOf(`place ${place}`),
    ...trackMembers(item.track),
    Keywords: (item.keywords ?? []).map(keyword),
    AgendaTextColor: KINDS[kind].text,
    AgendaBackgroundColor: KINDS[kind].ground,
    Overview: item.overview ?? '',
    Details: item.details ?? '',
    Sponsors: item.sponsors ?? null,
    SessionSpeakers: (item.speakers ?? []).map((speaker, index) => ({
      ...speakerCard(origin, speaker),
      PaperTitle: name,
      StartTime,
      EndTime,
      PresentationAttachedDocuments: index === 0 ? handouts : [],
      CoAuthors: [],
      ...item.paper,
    })),
    SessionRoles: [],
    AllowAddToAgenda: true,
    SessionSurveyId: kind === 'Session' ? SESSION_SURVEY_ID : null,
    CheckInMethod: 'None',
    CheckOutMethod: 'None',
    ...(settings.EnableLiveStreaming ? USUAL_STREAM : {}),
    ...settings,
  };
}

/**
 * The number of a track is its position in TRACKS, counted from 1, so reordering that list
 * renumbers the tracks. Without a track there are no headings at all, not an empty list.
 */
function trackMembers(name: TrackName | undefined) {
  if (!name) return { Track: null, TrackName: null };
  const { text, ground } = TRACKS[name];
  const track = Object.keys(TRACKS).indexOf(name) + 1;
  const heading = { Track: track, Name: name, TextColor: text, BackgroundColor: ground, Bold: false };
  return { Track: track, TrackName: name, TrackHeadings: [heading] };
}

function keyword(name: KeywordName) {
  // May be undefined for a keyword without colours; colour coding is then switched off and both
  // colours are left empty.
  const label = KEYWORDS[name];
  return {
    Id: idOf(`keyword ${name}`),
    Name: name,
    ColorCoding: {
      EnableColorCoding: label !== undefined,
      Bold: false,
      TextColor: label?.text ?? '',
      BackgroundColor: label?.ground ?? '',
    },
  };
}

/**
 * Plain text travels in the record itself and has no file name. Other formats get an address under
 * origin, and the file name is what follows the last slash: "papers/shade.pdf" gives "shade.pdf".
 * Without a slash, lastIndexOf gives -1 and the whole content is kept.
 */
const attachedDocument = (origin: string, { format, name, content }: Handout) => ({
  Id: idOf(`handout ${name}`),
  PresentationDocumentFormatType: format,
  PresentationAttachedDocument: format === 'PlainText' ? content : `${origin}/${content}`,
  PresentationAttachedDocumentName: name,
  OriginalFileName: format === 'PlainText' ? null : content.slice(content.lastIndexOf('/') + 1),
});
