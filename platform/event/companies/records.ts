/*
 * Turns the company catalogue into the records of the exhibition and of the sponsors. Both
 * builders spread the same shared members, such as contact, logo and brochures, and add what
 * differs: booth and topics for the one, rank and colours for the other. A larger hall is made by
 * copying finished exhibitor records under new names and ids. Ids are derived from names, so the
 * same names give the same ids on each call.
 */
import { contactIdOf, idOf, plainName } from '../ids';
import { COMPATRIOTS } from '../people/names';
import { personRecord, splitName } from '../people/Person';
import { COMPANIES, type CompanyName, companyNamed, PARTNERS, representativesOf, TOPICS } from './companies';

export const logoOf = (origin: string, name: string) => `${origin}/pictures/companies/${plainName(name)}`;
const webSiteOf = (name: string) => `${plainName(name)}.example.org`;
/**
 * Must be defined above FILTER_TAGS, which calls it while the module loads. The exhibitors'
 * MarketingIds come from it too, so they match the filter's ids.
 */
const topicIdOf = (topic: string) => idOf(`topic ${topic}`);

/** The tags that the exhibitor filter offers. */
export const FILTER_TAGS = TOPICS.map((topic) => ({ Id: topicIdOf(topic), Name: topic, Type: 'TagOnly', SubTags: [] }));

export const exhibitorRecords = (origin: string) =>
  (Object.keys(COMPANIES) as CompanyName[]).map((name) => {
    const { booth, topics } = COMPANIES[name];
    return {
      Id: exhibitionIdOf(name),
      ...companyMembers(origin, name),
      State: null,
      BoothNumber: booth,
      Rank: 1,
      RankHeading: null,
      Contacts: representativesOf(name).map((person) => personRecord(origin, person)),
      MarketingIds: topics.map(topicIdOf),
    };
  });

/** For a large hall: the same companies from other cities, until there are `count` stands. */
export function branchRecords(origin: string, count = 0) {
  const stands = exhibitorRecords(origin);
  const cities = COMPATRIOTS.flatMap((people) => people.cities.split(' '));
  // Three names for each city: Oslo gives Oslo, Oslo North and Oslo South. A city listed twice
  // would repeat ids.
  const districts = cities.flatMap((city) => [city, `${city} North`, `${city} South`]);
  const branches = districts.flatMap((city) =>
    stands.map((stand) => {
      const Organization = `${stand.Organization} ${city}`;
      // A shallow copy: contacts, brochures and booth number stay those of the original stand.
      return { ...stand, Id: idOf(`exhibition ${Organization}`), Organization, SortOrganization: Organization };
    }),
  );
  // `count` includes the original stands: with 10 of them and a count of 25, up to 15 branches are
  // kept. Without the lower limit of 0, a smaller count would give slice() a negative end, which
  // counts from the back and lets branches through.
  return branches.slice(0, Math.max(0, count - stands.length));
}

export const exhibitionIdOf = (name: CompanyName) => idOf(`exhibition ${name}`);

export const sponsorRecords = (origin: string) =>
  PARTNERS.flatMap(({ heading, text, ground, companies }, rank) =>
    companies.map((name) => ({
      Id: idOf(`sponsor ${name}`),
      ...companyMembers(origin, name),
      Rank: rank + 1,
      RankHeading: heading,
      RankTextColor: text,
      RankBackgroundColor: ground,
      RankIsBold: true,
      GroupMemberContactIds: companyNamed(name).people.slice(1).map(contactIdOf),
    })),
  );

/**
 * The first of `people` becomes the contact, so that list may not be empty; sponsorRecords() lists
 * the others as group members.
 */
function companyMembers(origin: string, name: Parameters<typeof companyNamed>[0]) {
  const { country, profile, people, ...company } = companyNamed(name);
  const brochures = 'brochures' in company ? company.brochures : [];
  const links = 'links' in company ? company.links : [];
  return {
    ContactId: contactIdOf(people[0]),
    ...splitName(people[0]),
    Organization: name,
    SortOrganization: name,
    Position: 'At the stand',
    Country: country,
    Photo: logoOf(origin, name),
    WebSite: webSiteOf(name),
    Profile: profile,
    Brochures: [
      ...brochures.map(({ name: title, description, document }) => ({
        Id: idOf(`brochure ${title}`),
        Name: title,
        Description: description,
        BrochureType: 'Document',
        DocumentFormat: 'Pdf',
        Document: `${origin}/documents/${document}`,
        Link: null,
      })),
      ...links.map(({ name: title, type, path }) => ({
        Id: idOf(`brochure ${title}`),
        Name: title,
        Description: null,
        BrochureType: type,
        DocumentFormat: null,
        Document: null,
        Link: `${origin}/${path}`,
      })),
    ],
    SocialMedia: [{ Font: 'fab fa-linkedin', Link: `https://${webSiteOf(name)}/social`, Color: '#0A66C2' }],
  };
}
