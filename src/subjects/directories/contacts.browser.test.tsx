/*
 * Runs a whole directory page in the browser: stored records go through a `DirectoryStore`, a
 * model narrows them, and the test reads the lines that the list draws. Before each test the
 * configuration and the records are stored, and only then is the card rendered. Who is online
 * comes from a mocked cloud table, which answers when the test calls `tellOnline`. Since the list
 * follows its data with a delay, expectations poll.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { storeComponentData } from '../../data/ComponentDataHelper';
import { CloudTable } from '../../data/cloud/CloudTable';
import type { MeetingHubContact } from '../../data/records/meetings';
import { contactsBy } from '../../data/stores/peopleBy';
import { storeOfEach } from '../../data/stores/storeOfEach';
import { MeetingHubContacts } from '../../data/stores/stores';
import { Card } from '../../navigation/cards/Card';
import { useModel } from '../../navigation/cards/useModel';
import { DirectorySearch } from '../lists/DirectorySearch';
import { ListCard } from '../lists/ListCard';
import { PersonRow } from '../people/Person';
import { getOnlineIds } from '../presence/StayOnlineHelper';
import { usePresence } from '../presence/usePresence';
import { DirectoryModel } from './DirectoryModel';
import { DirectoryStore } from './DirectoryStore';

/** The smallest page of the meeting hub's contacts: their store, a model and a row. */
const contactsOf = storeOfEach((id) => new DirectoryStore(MeetingHubContacts, id));

class ContactsModel extends DirectoryModel<MeetingHubContact> {
  constructor(card: Card) {
    super(card, contactsOf(card.component.Id));
    // Each filter has a name of its own, so the ones set later narrow the list further and leave
    // this one in force.
    this.store.filter('others', ({ Id }) => Id !== 'me');
  }

  showOnline(only: boolean) {
    // Null lifts the filter of that name. The ids are looked up for each contact when the filter
    // runs, not when it is set.
    this.store.filter('online', only ? ({ Id }) => getOnlineIds().has(Id) : null);
  }

  showFound(ids: ReadonlySet<string> | null) {
    this.store.filter('found', ids && (({ Id }) => ids.has(Id)));
  }
}

const ContactRow = ({ item }: { item: MeetingHubContact }) => <PersonRow person={item} presence="contacts" arrow />;

/**
 * Set while the card renders, so that the test can reach the model that the page uses.
 */
let model: ContactsModel;
function ContactsCard({ card }: { card: Card }) {
  model = useModel(card, () => new ContactsModel(card));
  usePresence(card);
  return (
    <ListCard model={model} row={ContactRow}>
      <DirectorySearch placeholder="Search Attendees" store={model.store} />
    </ListCard>
  );
}

const contact = (Id: string, FirstName: string, LastName: string, Organization: string | null, more?: object) => {
  // `de Adler` gets the sort key `Adler` and is listed under A, though the row shows the full
  // name.
  const keys = { SortFirstName: FirstName, SortLastName: LastName.replace('de ', ''), SortOrganization: Organization };
  return { Id, FirstName, LastName, Organization, ...keys, ...more };
};

const CONTACTS = [
  contact('me', 'Ida', 'Bruun', 'Studio'),
  contact('1', 'Zoe', 'de Adler', 'Moss'),
  contact('2', 'Wulandari', '', null),
  // The records hold more than these two share.
  contact('3', 'Mateo', 'Romero', 'Canopy', { ShareOrganization: false }),
  contact('4', 'Greta', 'Lindqvist', 'Kerb', { ConsentGiven: false }),
];

/**
 * A person with a shared organization reads `Zoe de Adler/Moss`, a heading just `A`.
 */
const lines = () =>
  Array.from(document.querySelectorAll('.list__line'), (line) =>
    Array.from(line.querySelectorAll('h2, bdi'), (part) => part.textContent).join('/'),
  );

let tellOnline: (ids: string[]) => void;

beforeEach(async () => {
  // Stays pending until the test names the ids, which lets it look at the list before anybody is
  // known to be online.
  const online = new Promise<string[]>((resolve) => {
    tellOnline = resolve;
  });
  vi.spyOn(CloudTable.prototype, 'pages').mockImplementation(async function* () {
    yield (await online).map((RowKey) => ({ PartitionKey: 'portal', RowKey }));
  });
  const component = { Id: 'hub', Type: 'ScanContacts', Heading: 'Meet' };
  const StayOnlineConfiguration = { TableStorageUri: 'tables', TableName: 'online', SasToken: '', WriteSasToken: '' };
  setAppConfiguration({
    MobileAppComponents: [component],
    MobileAppPreferences: { Id: 'portal' },
    UserDetails: { Id: 'me', StayOnlineConfiguration },
  } as unknown as MobileAppConfiguration);
  await storeComponentData('MeetingHubContacts-hub', JSON.stringify(CONTACTS));
  const card = new Card({ id: 'card', component }, ContactsCard);
  // No stack holds this card, so the test itself marks it as shown.
  card.shown.value = true;
  render(
    <div class="page">
      <ContactsCard card={card} />
    </div>,
    document.body,
  );
});
afterEach(() => render(null, document.body));

it('lists the other contacts by what they share, in each order, and narrows them in every way', async () => {
  // Wulandari has no last name and comes first, without a letter. Greta hasn't consented and is
  // cut to `Greta L`, and neither she nor Mateo shows an organization.
  await expect.poll(lines).toEqual(['Wulandari', 'A', 'Zoe de Adler/Moss', 'L', 'Greta L', 'R', 'Mateo Romero']);
  model.store.arrange(contactsBy.FirstName);
  await expect.poll(lines).toEqual(['G', 'Greta L', 'M', 'Mateo Romero', 'W', 'Wulandari', 'Z', 'Zoe de Adler/Moss']);
  model.store.arrange(contactsBy.Organization);
  // Kerb and Canopy are kept back, so they make no letters K or C either: their people stand with
  // Wulandari, ahead of the first heading.
  await expect.poll(lines).toEqual(['Wulandari', 'Greta L', 'Mateo Romero', 'M', 'Zoe de Adler/Moss']);

  model.showOnline(true);
  await expect.poll(lines).toEqual([]);
  tellOnline(['me', '1', '3']);
  // Contact `me` is online too, but the filter `others` still leaves it out.
  await expect.poll(lines).toEqual(['Mateo Romero', 'M', 'Zoe de Adler/Moss']);
  model.showFound(new Set(['3', '4']));
  // Filters add up: 1 and 3 are online, 3 and 4 are found, so only 3 is left.
  await expect.poll(lines).toEqual(['Mateo Romero']);
  model.showOnline(false);
  await page.getByRole('searchbox').fill('gre');
  // With `online` lifted, 3 and 4 are left by `found`, and the typed text picks Greta from them.
  await expect.poll(lines).toEqual(['Greta L']);
});
