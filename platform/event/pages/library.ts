/*
 * Gathers the documents of a library from four sources: handouts of the speakers, brochures and
 * links of the companies, recordings of sessions, and posters. Each source has a function that
 * turns its entries into records, and GalleryType says which tab a record belongs to. Members
 * shared by several kinds come from sessionMembers and exhibitorMembers, so session and company
 * fields are the same wherever they appear. The posters are made last, because their number
 * depends on how many other documents there are.
 */
import { COMPANIES, type CompanyName } from '../companies/companies';
import { exhibitionIdOf, logoOf } from '../companies/records';
import type { EventCalendar } from '../EventCalendar';
import { agendaItemIdOf, idOf } from '../ids';
import { portraitOf } from '../people/Person';
import type { AgendaItem } from '../programme/agenda';
import { posterRecords } from './posterWall';

/** The platform's numbers of the gallery's tabs. */
const GALLERY = { presenter: 0, onDemand: 1, poster: 2, exhibitor: 3 };

/** Recordings lie on two video sites. The end of each link names its still. */
const RECORDINGS: Record<string, string> = {
  'Who Is the Street For?': 'youtube/watch?v=long-table',
  'What the Flood Taught Us About Kerbs': 'vimeo/rain',
  'Eight in Ten Walk': 'youtube/embed/green-wave',
  'The Courier Has Been Circling for Nine Minutes': 'vimeo/cargo-bike',
};

/** More posters fill the library up to `count` documents. */
export function libraryRecords(origin: string, calendar: EventCalendar, agenda: AgendaItem[], count = 0) {
  // A recording is found by the exact name of its session. If a session is renamed in the agenda
  // but not in RECORDINGS, its recording drops out without an error.
  const others = [
    ...agenda.flatMap((item) => handoutsOf(origin, item)),
    ...(Object.keys(COMPANIES) as CompanyName[]).flatMap((name) => brochuresOf(origin, name)),
    ...(Object.keys(COMPANIES) as CompanyName[]).flatMap((name) => linksOf(origin, name)),
    ...agenda.filter(({ Name }) => Name in RECORDINGS).map((item) => recordingOf(origin, item)),
  ];
  // The difference may be negative, and posterRecords then still returns its full basic set of
  // six. With 40 other documents, a count of 100 asks for 60 posters and gives 100 records; a
  // count of 0 asks for -40 and gives 46.
  const posters = posterRecords(origin, calendar, count - others.length);
  return [...posters.map((poster) => ({ GalleryType: GALLERY.poster, ...poster })), ...others];
}

/**
 * One record for each document of each speaker, so a session without speakers or attachments adds
 * nothing.
 */
function handoutsOf(origin: string, item: AgendaItem) {
  return item.SessionSpeakers.flatMap((speaker) =>
    speaker.PresentationAttachedDocuments.map((document) => {
      // The same source field holds either the text itself or an address. The format decides: text
      // goes to PlainText and leaves both address fields null, anything else does the reverse.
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
        Organization: speaker.Organization,
        Bio: speaker.Biography,
        Keywords: item.Keywords.map((keyword) => keyword.Name),
        Theme: item.TrackName,
        ...sessionMembers(item),
      };
    }),
  );
}

const exhibitorMembers = (origin: string, name: CompanyName) => ({
  GalleryType: GALLERY.exhibitor,
  Profile: COMPANIES[name].profile,
  Organization: name,
  ExhibitionId: exhibitionIdOf(name),
  CompanyLogoUri: logoOf(origin, name),
});

/**
 * Keyed by a link's type; a further type in COMPANIES needs an entry here to get a DocumentFormat.
 */
const FORMATS = { VideoUrl: 'Video', Link: 'Link' };

function linksOf(origin: string, name: CompanyName) {
  const company = COMPANIES[name];
  // Not every company has links, and the check also narrows the type so that company.links can be
  // read below.
  if (!('links' in company)) return [];
  return company.links.map(({ name: title, type, path }) => ({
    Id: idOf(`library ${title}`),
    DisplayName: title,
    BrochureType: type,
    DocumentFormat: FORMATS[type],
    Link: `${origin}/${path}`,
    ...exhibitorMembers(origin, name),
  }));
}

/**
 * The Id is made from the title with the same prefix as in linksOf, so titles have to differ
 * between brochures and links, and between companies.
 */
function brochuresOf(origin: string, name: CompanyName) {
  const company = COMPANIES[name];
  if (!('brochures' in company)) return [];
  return company.brochures.map(({ name: title, description, document }) => ({
    Id: idOf(`library ${title}`),
    DisplayName: title,
    Description: description,
    BrochureType: 'Document',
    DocumentFormat: 'Pdf',
    DocumentUri: `${origin}/documents/${document}`,
    ...exhibitorMembers(origin, name),
  }));
}

/**
 * Relies on the filter in libraryRecords: a session that has no entry in RECORDINGS would get a
 * link ending in "undefined".
 */
const recordingOf = (origin: string, item: AgendaItem) => ({
  Id: idOf(`recording ${item.Name}`),
  DisplayName: item.Name,
  Overview: item.Overview,
  GalleryType: GALLERY.onDemand,
  DocumentFormat: 'Video',
  Link: `${origin}/videoSites/${RECORDINGS[item.Name]}`,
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

/**
 * Expects four digits without a colon: "0930" becomes "09:30".
 */
const withColon = (time: string) => `${time.slice(0, 2)}:${time.slice(2)}`;
