/*
 * Draws the contacts page as five tabs around one ContactsModel. The lists of attendees, invites
 * and connections all read from that model, so a change to its signals or store shows in each of
 * them, while scanning and exporting need only the card. The open tab is kept in the model too,
 * and decides whether the page has a filter button.
 */
import { getMessage } from '../../../core/app';
import type { MeetingHubContact } from '../../../data/records/meetings';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { FilterButton } from '../../../subjects/filters/FilterButton';
import { DirectorySearch } from '../../../subjects/lists/DirectorySearch';
import { ListPanel } from '../../../subjects/lists/ListCard';
import { PersonRow } from '../../../subjects/people/Person';
import { usePresence } from '../../../subjects/presence/usePresence';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { ScrollableTabPanel } from '../../../ui/tabs/ScrollableTabPanel';
import { ContactExport } from './ContactExport';
import { ContactsModel } from './ContactsModel';
import { ConnectedList } from './connected/ConnectedList';
import { ScanTab } from './scan/ScanTab';
import { scanAndConnect } from './scan/scanAndConnect';
import './ContactsCard.css';

/** Where attendees find each other. */
export function ContactsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new ContactsModel(card));
  usePresence(card);
  const heading = plainText(card.component.Heading);
  // The id "attendees" is also the model's first tab and the one the filter button looks for, so
  // these must change together. Each text serves as message key and as default.
  const tabs = [
    { id: 'attendees', text: 'Attendees', draw: () => <Attendees model={model} /> },
    {
      id: 'invites',
      text: 'Invites',
      badge: model.unanswered.value,
      // The name has to be a key of model.lists. The badge counts only those who wait for the
      // attendee's answer, not the invitations sent from here.
      draw: () => <ConnectedList model={model} list="Invites" />,
    },
    { id: 'connections', text: 'Connections', draw: () => <ConnectedList model={model} list="Connections" /> },
    {
      id: 'scan',
      text: 'Scan',
      draw: () => <ScanTab card={card} onScan={scanAndConnect} />,
    },
    { id: 'export', text: 'Export', draw: () => <ContactExport card={card} /> },
  ].map((tab) => ({ ...tab, title: getMessage(tab.text, tab.text) }));
  // On the other tabs this is false, and no button is drawn.
  const filterButton = model.tab.value === 'attendees' && (
    <FilterButton isFiltered={model.filter.isApplied} onClick={() => model.filter.showFilter()} />
  );
  return (
    <Page title={heading} buttons={filterButton}>
      <ScrollableTabPanel tabs={tabs} active={model.tab} label={heading} />
    </Page>
  );
}

const ContactRow = ({ item }: { item: MeetingHubContact }) => <PersonRow person={item} presence="contacts" arrow />;

/**
 * The search and the switch narrow the same store, so a person has to pass both. The switch shows
 * the model's signal, which showOnline sets together with the filter.
 */
const Attendees = ({ model }: { model: ContactsModel }) => (
  <ListPanel model={model} row={ContactRow} class="meetingHubContacts">
    <div class="contactSearchContainer">
      <DirectorySearch
        id="contactSearch"
        placeholder={getMessage('SearchAttendees', 'Search Attendees')}
        store={model.store}
      />
      <label class="onlineNow">
        <input
          id="onlineNowToggle"
          type="checkbox"
          role="switch"
          aria-checked={model.onlineContactsOnly.value}
          checked={model.onlineContactsOnly.value}
          onChange={({ currentTarget }) => model.showOnline(currentTarget.checked)}
        />
        {getMessage('OnlineNow', 'Online Now')}
      </label>
    </div>
  </ListPanel>
);
