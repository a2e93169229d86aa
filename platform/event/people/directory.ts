import { profileAnswersOf } from '../pages/surveys';
import { type Person, personRecord, socialMediaOf } from './Person';

/** The people of the event in each of the lists that name them. */
export function directories(origin: string, people: Person[]) {
  const cards = people.map((person) => ({ person, card: personRecord(origin, person) }));
  return {
    browsed: cards.map(directoryRecord),
    taggable: cards.map(tagRecord),
    meetingHub: cards.map(meetingHubRecord),
    contacts: cards.map(contactRecord),
  };
}

/** `card` is spread last in each record below: adding members behind it takes ten times as long. */
interface Card {
  person: Person;
  card: ReturnType<typeof personRecord>;
}

const directoryRecord = ({ person, card }: Card) => ({
  Department: null,
  SocialMedia: person.category === 'Speaker' ? socialMediaOf(person.name) : [],
  bio: person.biography ?? null,
  ...card,
});

/** No more than the wall's list of tags shows: every phone downloads and decrypts it beside the directory. */
const tagRecord = ({ card: { Id, FirstName, LastName, Organization, Photo } }: Card) => ({
  Id,
  FirstName,
  LastName,
  Organization,
  Photo,
});

const meetingHubRecord = ({ person, card }: Card, position: number) => ({
  Department: null,
  SocialMedia: [],
  ProfileAnswers: profileAnswersOf(position),
  Bio: person.biography ?? null,
  ContactIdentifier: contactIdentifierOf(card.Id),
  SortFirstName: card.FirstName,
  SortLastName: card.LastName,
  SortOrganization: card.Organization,
  ...card,
});

/** From this list the app takes faces and names wherever it knows only a contact id. */
const contactRecord = ({ person, card: { Id, Photo, ...card } }: Card) => ({
  ContactId: Id,
  ContactIdentifier: contactIdentifierOf(Id),
  DisplayName: person.name,
  Initials: card.FirstName.charAt(0) + card.LastName.charAt(0),
  PhotoUri: Photo,
  RegistrationTypeGroupIds: card.RegistrationTypeGroups.map((group) => group.RegistrationTypeGroupId),
  ...card,
});

/** The number on the badge. */
export const contactIdentifierOf = (contactId: string) => contactId.slice(0, 8).toUpperCase();
