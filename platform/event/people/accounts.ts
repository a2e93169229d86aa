/*
 * Holds the people who can sign in and builds the full account of each. accountOf starts from the
 * shared person record, adds contact details, codes and consent, and works out from the agenda
 * which sessions the person may join. The caller supplies the contact data, which passes through
 * untouched. Ids come from names, so an account and its entry in the directory refer to the same
 * contact.
 */
import type { ShareFlags } from '../../../src/data/records/people';
import type { Account } from '../../EventContent';
import { contactTokenOf } from '../../secrets';
import { visibleComponentIds } from '../components';
import { agendaItemIdOf, idOf } from '../ids';
import type { AgendaItem } from '../programme/agenda';
import { contactIdentifierOf } from './directory';
import { type Person, personRecord, socialMediaOf } from './Person';

const PASSWORD = 'canopy';

/**
 * Spread into the details of every account, so a change here applies to all of them.
 */
const USUAL_SHARES: ShareFlags = {
  ShareFullName: true,
  SharePosition: true,
  ShareOrganization: true,
  SharePrimaryAddress: true,
  SharePrimaryEmail: true,
  ShareWorkPhone: false,
  ShareMobilePhone: false,
  SharePhoto: true,
  ShareSocialMedia: true,
};

/**
 * A person as in the other lists, plus what only somebody with an account needs.
 */
interface AccountHolder extends Person {
  email: string;
  /**
   * Passed on as it is to PreferredTimezone; the empty string means that no preference is
   * recorded.
   */
  preferredTimezone: '' | 'EventTimeZone';
  /** Sessions that the ticket doesn't include. */
  excluded: string[];
  /** Has yet to say how they want to appear, and is asked at the first sign-in. */
  isNew?: boolean;
}

/** People who can sign in. */
export const ACCOUNT_HOLDERS = {
  ida: {
    name: 'Ida Bruun',
    email: 'ida@example.com',
    position: 'Landscape Architect',
    organization: 'Studio Bruun',
    country: 'Denmark',
    category: 'Delegate',
    biography: 'Ida draws school yards and is looking for somebody who knows about hedges.',
    preferredTimezone: '',
    excluded: [],
  },
  mateo: {
    name: 'Mateo Romero',
    email: 'mateo@example.com',
    position: 'Cycling Coordinator',
    organization: 'City of Seville',
    country: 'Spain',
    category: 'Delegate',
    biography: 'Mateo came by train, with a folding bicycle and far too many oranges.',
    preferredTimezone: 'EventTimeZone',
    excluded: ['Build a Parklet Before Lunch', 'Open Studio: Bring a Street'],
  },
  greta: {
    name: 'Greta Lindqvist',
    email: 'greta@example.com',
    position: 'Nursery Manager',
    organization: 'Lindqvist & Daughters',
    country: 'Sweden',
    category: 'Exhibitor',
    biography: 'Greta is the eldest daughter. She can tell you the age of your tree over the telephone.',
    preferredTimezone: '',
    excluded: [],
  },
  noor: {
    name: 'Noor Haddad',
    email: 'noor@example.com',
    position: 'Tree Officer',
    organization: 'Greater Amman Municipality',
    country: 'Jordan',
    category: 'Delegate',
    withoutPhoto: true,
    preferredTimezone: '',
    excluded: [],
    isNew: true,
  },
} satisfies Record<string, AccountHolder>;

/**
 * Has no effects besides its result. The agenda must contain the streamed sessions, because the
 * list of sessions to join is drawn from it.
 */
export function accountOf(
  holder: AccountHolder,
  origin: string,
  agenda: AgendaItem[],
  contactData: Account['contactData'],
): Account {
  // Only holders that say so are new. For Noor this turns ConsentGiven off and both
  // ForceAppConsentOnLogin flags on; everybody else gets the opposite.
  const { name, email, excluded, preferredTimezone, biography, isNew = false } = holder;
  // Photo is taken out because the account's details call it PhotoUri. Left in the record, it
  // would appear under both names.
  const { Photo, ...record } = personRecord(origin, holder);
  // Decides the visible components, the Exhibitor flag and the coordinator id together. Greta, the
  // one exhibitor here, is her own group's coordinator; the others get null.
  const isExhibitor = holder.category === 'Exhibitor';
  // Used twice below, and both uses have to agree: the ids are left out of the sessions to join
  // and listed as denied. Mateo's two exclusions give two entries with AccessDenied, while Ida's
  // empty list gives none. Names are matched through their ids, so they have to be spelled exactly
  // as in the programme.
  const excludedIds = excluded.map(agendaItemIdOf);
  // The sessions to join are those that have an EnableLiveStreaming member at all; its value isn't
  // looked at, so false counts as well.
  const details = {
    ...record,
    Email: email,
    PhotoUri: Photo,
    Bio: biography,
    Mobile: '+45 70 00 02 00',
    City: record.Country === 'Denmark' ? 'Copenhagen' : null,
    SocialMedia: socialMediaOf(name),
    Token: idOf(`page token ${name}`),
    ContactToken: contactTokenOf(record.Id),
    ContactIdentifier: contactIdentifierOf(record.Id),
    QrCode: `${origin}/pictures/codes/${contactIdentifierOf(record.Id)},${record.Id}`,
    Barcode: `${origin}/pictures/bars/${contactIdentifierOf(record.Id)}`,
    ConsentGiven: !isNew,
    ForceAppConsentOnLogin: isNew,
    ForceAppConsentOnLoginNew: isNew,
    ...USUAL_SHARES,
    dnd: 0,
    PreferredTimezone: preferredTimezone,
    VisibleComponentIds: visibleComponentIds({ isExhibitor }),
    AllowedToJoinSessionIds: agenda
      .filter((item) => 'EnableLiveStreaming' in item)
      .map((item) => item.AgendaItemId)
      .filter((id) => !excludedIds.includes(id)),
    AgendaItemAcceses: excludedIds.map((AgendaItemId) => ({
      AgendaItemId,
      HasCheckedIn: false,
      HasCheckedOut: false,
      AccessDenied: true,
    })),
    NoLivePollAccessSessionIds: [],
    NoLiveQuestionAccessSessionIds: [],
    Exhibitor: isExhibitor,
    ExhibitorGroupCoordintatorId: isExhibitor ? record.Id : null,
    SurveySubmissions: '',
    Messages: 0,
  };
  // This token is made from another text than the page token in the details, so the two mustn't be
  // swapped.
  return { email, password: PASSWORD, token: idOf(`sign-in link ${name}`), details, contactData };
}
