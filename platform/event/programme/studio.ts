/*
 * Assembles the online sessions from three sources: one that starts shortly after the platform,
 * one that is already due, and a table of streams in other formats. The helpers return them
 * without a place, which `studioSessions` adds to all of them at the end. The origin is handed
 * down to each helper because pictures, cards and the embedded page need absolute addresses. Times
 * stay relative here, and turning them into dates is left to the caller.
 */
import { exhibitorRecords } from '../companies/records';
import { idOf } from '../ids';
import { speakerCard } from '../people/speakerCard';
import type { ProgrammeItem } from './Slot';
import { WEBCAST } from './streams';

export const SOON_SESSION = 'Studio: A Street in a Weekend';
export const LATE_SESSION = 'Studio: Calling the Night Shift';

export interface StudioSession extends ProgrammeItem {
  /** Minutes from the start of the platform. */
  from: number;
  /**
   * Counted from the same moment as `from`, so it is an end and not a duration: from 2 to 47 lasts
   * 45 minutes.
   */
  to: number;
}

/** The online programme, which is on whenever the platform starts: a session for each way of streaming. */
export function studioSessions(origin: string): StudioSession[] {
  // These have been running for ten minutes at the start and go on for another 110. The settings
  // of the entry are spread last, so they win over the switch before them.
  const others = streamsFromElsewhere(origin).map(([name, speaker, overview, settings]) => ({
    from: -10,
    to: 110,
    name: `Studio: ${name}`,
    overview,
    speakers: [speaker],
    settings: { EnableLiveStreaming: true, ...settings },
  }));
  // The place is written after the spread, so it would also replace one that a session brought
  // along.
  return [soon(origin), late(origin), ...others].map((session) => ({ ...session, place: 'Online' }));
}

function soon(origin: string): Omit<StudioSession, 'place'> {
  // Matches parts of the organisation's name, so a longer name that contains either one counts
  // too. The records serve twice below, as sponsors and as the source of the logos, which keeps
  // both lists in the same order.
  const sponsors = exhibitorRecords(origin).filter(({ Organization }) => /Rootline|Long Bench/.test(Organization));
  // Affiliations is text that refers to the Number of the entries in AuthorAffiliations: "1, 2"
  // stands for both institutes. Renumbering those means changing these strings as well.
  const author = (name: Speaker, Affiliations: string) => ({ ...speakerCard(origin, name), Affiliations });
  return {
    from: 2,
    to: 47,
    name: SOON_SESSION,
    track: 'Streets for People',
    overview: 'Paint on Friday, benches on Saturday, a tree on Sunday. What stayed, and who complained.',
    details: '<p>Live from our studio, with captions and three interpreters. Raise your hand to join in.</p>',
    speakers: ['Kenji Fujita'],
    keywords: ['Case study'],
    sponsors: 'Rootline and Long Bench',
    handouts: [
      { format: 'Image', name: 'The street on Monday', content: 'pictures/posters/shade-at-three' },
      { format: 'Pdf', name: 'Trees that move in quickly', content: 'documents/twenty-four-trees.pdf' },
      {
        format: 'PlainText',
        name: 'Shopping list',
        content: 'Twelve pallets\nForty litres of paint\nCake for the neighbours',
      },
    ],
    paper: {
      CoAuthors: [author('Iker Ibarra', '1'), author('Haruka Nakamura', '1, 2')],
      AuthorAffiliations: [
        { Number: 1, Affiliation: 'The Weekend Street Collective' },
        { Number: 2, Affiliation: 'Institute for Street Play' },
      ],
    },
    settings: {
      ...WEBCAST,
      EnableLivePolling: true,
      EnableLiveQuestions: true,
      ExhibitorSponsors: sponsors,
      SponsorLogoUris: sponsors.map(({ Photo }) => Photo),
      SessionRoles: [{ Id: idOf('studio chair'), Role: 'Chair', SessionSpeakers: [speakerCard(origin, 'Maren Holt')] }],
    },
  };
}

/**
 * WEBCAST has to be spread first, as the later keys replace parts of it: no interpreters, and
 * still pictures before and after in place of videos. Keys that aren't replaced stay, such as
 * PreOpeningVideoIds, although the platform is now StaticImage.
 */
const late = (origin: string): Omit<StudioSession, 'place'> => ({
  from: -3,
  to: 117,
  name: LATE_SESSION,
  overview: 'Meera has been up all night and is running late. The stream begins when the organiser starts it.',
  speakers: ['Meera Nair'],
  settings: {
    ...WEBCAST,
    Translations: [],
    PreOpeningVideoPlatform: 'StaticImage',
    PreOpeningStaticImageUrl: `${origin}/pictures/stage`,
    PostClosingDisplayType: 'StaticImage',
    PostClosingStaticImageUrl: `${origin}/pictures/posters/shade-at-three`,
    ExhibitorSponsors: exhibitorRecords(origin).filter(({ Organization }) => Organization === 'Nightjar Lighting'),
  },
});

/**
 * Taken from the programme's own type, so a name that isn't a known speaker fails to compile.
 * NonNullable is needed because `speakers` is optional.
 */
type Speaker = NonNullable<ProgrammeItem['speakers']>[number];

/**
 * Each tuple holds the name without its "Studio: " prefix, the speaker, the overview and the
 * settings, in the order in which `studioSessions` takes them apart. The settings are typed as a
 * plain object, so the compiler doesn't check their keys, and a new entry has to spell them
 * exactly.
 */
const streamsFromElsewhere = (origin: string): [string, Speaker, string, object][] => [
  [
    'Live from a Cargo Bike',
    'Bram Dekker',
    'Sent to us from a camera on the handlebars.',
    { LiveStreamApiMode: 'RTMPLive', StreamName: 'cargo-bike', VideoType: 'YouTube', VideoId: 'stage' },
  ],
  [
    'The Monsoon Film',
    'Priya Deshpande',
    'We all watch together: whoever comes late has missed the beginning.',
    { LiveStreamApiMode: 'SynchronizedVideo', VideoType: 'Vimeo', VideoId: 'live-stage' },
  ],
  [
    'Pruning for Beginners',
    'Nils Sandberg',
    'A lesson to start, stop and repeat as you like.',
    { LiveStreamApiMode: 'OnDemand', VideoType: 'YouTube', VideoId: 'stage' },
  ],
  [
    'Shade Report from Recife',
    'Beatriz Azevedo',
    'On the channel of the city’s climate office.',
    { VideoType: 'Brightcove', VideoId: 'live-stage', VideoAccountId: '1234567' },
  ],
  [
    'The Worm Camera',
    'Camille Garnier',
    'A window into the soil, on the institute’s own page.',
    { VideoType: 'EmbedPlatform', VideoId: `${origin}/streams/event?id=stage` },
  ],
  [
    'Ask a Barrister',
    'Niamh Doyle',
    'A Zoom meeting, passed on to everybody who only wants to listen.',
    { LiveStreamApiMode: 'Webinar', Platform: 'Zoom', StreamZoomviaWebcast: true, StreamId: '5550100' },
  ],
];
