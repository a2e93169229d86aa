/*
 * Joins each speaker's card with their social media and the agenda items they appear in. The card
 * comes first because its `Id` decides which items match; `presentationOf` then reduces each match
 * to that speaker's part in it. Speakers keep the key order of `SPEAKERS`, while their
 * presentations are sorted by start.
 */
import { idOf } from '../ids';
import type { AgendaItem } from '../programme/agenda';
import { socialMediaOf } from './Person';
import { speakerCard } from './speakerCard';
import { SPEAKERS, type SpeakerName } from './speakers';

/** The speakers with what they present, in the order of the programme. */
export function speakerRecords(origin: string, agenda: AgendaItem[]) {
  return (Object.keys(SPEAKERS) as SpeakerName[]).map((name) => {
    const card = speakerCard(origin, name);
    return {
      ...card,
      SocialMedia: socialMediaOf(name),
      Presentations: agenda
        .filter((item) => item.SessionSpeakers.some((speaker) => speaker.Id === card.Id))
        .sort((one, other) => one.EventTimeZoneStartDate - other.EventTimeZoneStartDate)
        .map((item) => presentationOf(item, card.Id)),
    };
  });
}

/**
 * The id is built from item and speaker together, so that two people on one item are told apart.
 */
function presentationOf(item: AgendaItem, speakerId: string) {
  const talk = item.SessionSpeakers.find(({ Id }) => Id === speakerId);
  return {
    Id: idOf(`presentation ${item.AgendaItemId} ${speakerId}`),
    AgendaItemId: item.AgendaItemId,
    Date: item.Date,
    DateString: item.DateString,
    StartTime: item.StartTime,
    EndTime: item.EndTime,
    Name: item.Name,
    Location: item.Location,
    Title: talk?.PaperTitle === item.Name ? null : talk?.PaperTitle,
    PresentationAttachedDocuments: talk?.PresentationAttachedDocuments ?? [],
  };
}
