import { COMPANIES, type CompanyName } from '../companies/companies';
import { exhibitionIdOf, logoOf } from '../companies/records';
import { agendaItemIdOf, contactIdOf, idOf } from '../ids';
import { portraitOf, splitName } from '../people/Person';
import { SPEAKERS, type SpeakerName } from '../people/speakers';
import type { AgendaItem } from '../programme/agenda';

/** The platform's numbers of the gallery's tabs. */
const GALLERY = { presenter: 0, onDemand: 1, poster: 2, exhibitor: 3 };

const POSTERS: {
  picture: string;
  title: string;
  author: SpeakerName;
  board: string;
  theme: string;
  keywords: string[];
}[] = [
  {
    picture: 'where-the-water-went',
    title: 'Where the Water Went',
    author: 'Priya Deshpande',
    board: 'P1',
    theme: 'Rain & Heat',
    keywords: ['Data'],
  },
  {
    picture: 'four-hundred-hours',
    title: 'Four Hundred Hours of Crossings',
    author: 'Elif Aydın',
    board: 'P2',
    theme: 'Streets for People',
    keywords: ['Case study'],
  },
  {
    picture: 'shade-at-three',
    title: 'Shade at Three O’Clock',
    author: 'Salma Benali',
    board: 'P3',
    theme: 'Rain & Heat',
    keywords: ['Case study'],
  },
  {
    picture: 'nine-minute-loop',
    title: 'The Nine-Minute Loop',
    author: 'Bram Dekker',
    board: 'P4',
    theme: 'Money & Mandate',
    keywords: ['Data'],
  },
  {
    picture: 'what-children-see',
    title: 'What Children See First',
    author: 'Haruka Nakamura',
    board: 'P5',
    theme: 'Streets for People',
    keywords: ['For beginners'],
  },
];

const RECORDED = ['Who Is the Street For?', 'Eight in Ten Walk'];

/** What the library's filter offers. */
export const LIBRARY_KEYWORDS = [...new Set(POSTERS.flatMap(({ keywords }) => keywords))];
export const LIBRARY_THEMES = [...new Set(POSTERS.map(({ theme }) => theme))];

export const libraryRecords = (origin: string, agenda: AgendaItem[]) => [
  ...posters(origin),
  ...agenda.flatMap((item) => handoutsOf(origin, item)),
  ...(Object.keys(COMPANIES) as CompanyName[]).flatMap((name) => brochuresOf(origin, name)),
  ...agenda.filter(({ Name }) => RECORDED.includes(Name)).map((item) => recordingOf(origin, item)),
];

const posters = (origin: string) =>
  POSTERS.map(({ picture, title, author, board, theme, keywords }) => ({
    Id: idOf(`poster ${title}`),
    DisplayName: title,
    GalleryType: GALLERY.poster,
    DocumentFormat: 'Image',
    DocumentUri: `${origin}/pictures/posters/${picture}`,
    DocumentId: idOf(`poster document ${title}`),
    PhotoUri: `${origin}/pictures/posters/${picture}`,
    SessionName: 'Poster wall, Market Hall',
    PosterBoard: board,
    Keywords: keywords,
    Theme: theme,
    Bio: SPEAKERS[author].biography,
    AuthorFirstNames: [splitName(author).FirstName],
    AuthorLastNames: [splitName(author).LastName],
    AuthorNames: author,
    Organizations: [SPEAKERS[author].organization],
    Affiliations: [{ Number: 1, Affiliation: `${SPEAKERS[author].organization}, ${SPEAKERS[author].country}` }],
    Authors: [
      {
        ContactId: contactIdOf(author),
        IsPresenter: true,
        ...splitName(author),
        DisplayName: author,
        Position: SPEAKERS[author].position,
        Organization: SPEAKERS[author].organization,
        PhotoUri: portraitOf(origin, author),
        Bio: SPEAKERS[author].biography,
        Affiliations: '1',
      },
    ],
  }));

function handoutsOf(origin: string, item: AgendaItem) {
  return item.SessionSpeakers.flatMap((speaker) =>
    speaker.PresentationAttachedDocuments.map((document) => {
      const isText = document.PresentationDocumentFormatType === 'PlainText';
      return {
        Id: idOf(`library ${document.Id}`),
        DisplayName: document.PresentationAttachedDocumentName,
        GalleryType: GALLERY.presenter,
        DocumentFormat: document.PresentationDocumentFormatType,
        DocumentUri: isText ? null : document.PresentationAttachedDocument,
        Link: isText ? null : document.PresentationAttachedDocument,
        PlainText: isText ? document.PresentationAttachedDocument : null,
        PhotoUri: portraitOf(origin, `${speaker.FirstName} ${speaker.LastName}`),
        ContactId: speaker.Id,
        FirstName: speaker.FirstName,
        LastName: speaker.LastName,
        Bio: speaker.Biography,
        Keywords: item.Keywords.map((keyword) => keyword.Name),
        Theme: item.TrackName,
        ...sessionMembers(item),
      };
    }),
  );
}

function brochuresOf(origin: string, name: CompanyName) {
  const company = COMPANIES[name];
  if (!('brochures' in company)) return [];
  return company.brochures.map(({ name: title, description, document }) => ({
    Id: idOf(`library ${title}`),
    DisplayName: title,
    Description: description,
    Profile: company.profile,
    GalleryType: GALLERY.exhibitor,
    BrochureType: 'Document',
    DocumentFormat: 'Pdf',
    DocumentUri: `${origin}/documents/${document}`,
    Organization: name,
    ExhibitionId: exhibitionIdOf(name),
    CompanyLogoUri: logoOf(origin, name),
  }));
}

const recordingOf = (origin: string, item: AgendaItem) => ({
  Id: idOf(`recording ${item.Name}`),
  DisplayName: item.Name,
  Overview: item.Overview,
  GalleryType: GALLERY.onDemand,
  DocumentFormat: 'Video',
  Link: `${origin}/pictures/stage`,
  PhotoUri: `${origin}/pictures/stage`,
  ...sessionMembers(item),
});

const sessionMembers = (item: AgendaItem) => ({
  SessionId: agendaItemIdOf(item.Name),
  SessionName: item.Name,
  Date: item.Date,
  StartTime: withColon(item.StartTime),
  EndTime: withColon(item.EndTime),
  StartDateTime: item.StartDateTimeUtc,
  EndDateTime: item.EndDateTimeUtc,
});

const withColon = (time: string) => `${time.slice(0, 2)}:${time.slice(2)}`;
