/*
 * Turns two fixed lists, news articles and short alerts, into records whose times are counted back
 * from the moment passed in. Since the lists store ages and not dates, the messages keep the same
 * age whenever the records are built. Both functions give the time twice, as text from utcText and
 * as the plain number of milliseconds.
 */
import { utcText } from '../EventCalendar';
import { idOf } from '../ids';

const HOUR = 3_600_000;

interface Article {
  headline: string;
  /**
   * Fractions are allowed: 1.5 puts the article 90 minutes before now.
   */
  hoursAgo: number;
  /**
   * The bare name of a story picture. Without it the record's Image is null.
   */
  picture?: string;
  /**
   * HTML, passed on as it stands.
   */
  body: string;
}

/**
 * Listed from newest to oldest. Nothing sorts the records later, so a new article has to be put in
 * its place by hand. Words such as "tomorrow" in a body are fixed text and have to suit the
 * article's age.
 */
const NEWS: Article[] = [
  {
    headline: 'The last tree finds its place',
    hoursAgo: 1.5,
    picture: 'last-tree',
    body: '<p>It is a lime, it is four metres tall, and it will stand where a van used to. Tomorrow at 14:30 we plant it together on the quay.</p><p>Nils Sandberg asks everybody to bring a handful of earth from home. Customs officers have been surprisingly kind about it.</p>',
  },
  {
    headline: 'Twelve green lights before breakfast',
    hoursAgo: 6,
    picture: 'green-wave',
    body: '<p>Sixty-one people crossed the city this morning without touching a brake. The sixty-second stopped for a duck.</p><p>There are still bicycles for tomorrow. Ask at the gate.</p>',
  },
  {
    headline: 'Dinner under palms: last seats',
    hoursAgo: 20,
    picture: 'long-table',
    body: '<p>Eight seats are left for the Canopy Dinner in the Botanical Garden. The Foyer desk sells them from 09:00, one to a person.</p>',
  },
  {
    headline: 'Rain is part of the programme',
    hoursAgo: 28,
    picture: 'rain',
    body: '<p>Showers are likely on the second afternoon. Priya Deshpande is delighted and will lead an extra walk to the best puddles at 17:15. Umbrellas stand at gate A.</p>',
  },
  {
    headline: 'Welcome to Kerb & Canopy',
    hoursAgo: 40,
    body: '<p>Four hundred and twelve people from 31 countries are on their way to a grain store in Copenhagen. Pack a scarf, a question and comfortable shoes.</p>',
  },
];

/**
 * Unlike the news, the message is plain text without markup. The bus times are repeated from the
 * delegate page in information.ts.
 */
const ALERTS = [
  {
    headline: 'Loft lift is back',
    hoursAgo: 0.4,
    from: 'Foyer Desk',
    message: 'The lift to the Loft works again. Thank you for your patience, and for carrying the cello.',
  },
  {
    headline: 'Bus 14 leaves earlier',
    hoursAgo: 3,
    from: 'Evening Team',
    message:
      'The bus to the Canopy Dinner leaves from the crane at 18:30, not at 18:45. Please have your ticket ready; you will find it in My Agenda.',
  },
  {
    headline: 'Shade Before Signs is full',
    hoursAgo: 25,
    from: 'Programme Team',
    message: 'The Silo has no free seats left for Salma Benali. We show the talk on the screen in the Foyer.',
  },
];

export const newsRecords = (origin: string, now: number) =>
  NEWS.map(({ headline, hoursAgo, picture, body }) => {
    // Both time fields come from this one value, so they name the same moment.
    const posted = now - hoursAgo * HOUR;
    return {
      Id: idOf(`news ${headline}`),
      HeadLine: headline,
      Image: picture ? `${origin}/pictures/stories/${picture}` : null,
      HtmlBody: body,
      PostedDateTime: utcText(posted),
      EventTimeZonePublish: posted,
    };
  });

export const alertRecords = (now: number) =>
  ALERTS.map(({ headline, hoursAgo, from, message }) => {
    // An age of 0.4 hours is 1,440,000 milliseconds, so the first alert was posted 24 minutes
    // before now.
    const posted = now - hoursAgo * HOUR;
    return {
      Id: idOf(`alert ${headline}`),
      HeadLine: headline,
      Message: message,
      From: from,
      Posted: utcText(posted),
      EventTimeZonePublish: posted,
    };
  });
