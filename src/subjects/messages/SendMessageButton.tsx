/*
 * Draws a button that opens a page for writing to one contact. A press loads the conversation with
 * them under a mask, then pushes the message page, which reads from the same store. While that
 * page is open, the load is repeated through whenBehind and whenPushed.
 */
import { useEffect } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { getComponentsOf } from '../../core/event';
import { logFailure } from '../../core/log';
import type { MobileAppComponent } from '../../core/records';
import { endsInTime } from '../../core/waiting/patience';
import { underMask } from '../../core/waiting/underMask';
import { whenBehind } from '../../core/waiting/whenBehind';
import { RecordStore } from '../../data/stores/RecordStore';
import { Messages } from '../../data/stores/stores';
import type { Place } from '../../navigation/Place';
import { whenPushed } from '../../navigation/phone/notifications';
import { Icon } from '../../ui/Icon';
import type { PageEntry } from '../../ui/pages/PageStack';
import { usePageEntry } from '../../ui/pages/Pages';
import { nameOf } from '../people/appearance';
import { offersMessages } from './MessageHelper';
import { MessagePage } from './MessagePage';

interface Props {
  place: Place;
  /** The one whose page it stands on. */
  component: Pick<MobileAppComponent, 'Id' | 'Type'>;
  contactId: string;
  contact: { FirstName?: string | null; LastName?: string | null };
}

/** For the page of a sponsor or another contact. Draws nothing where the event lets nobody write to them. */
export function SendMessageButton(props: Props) {
  const page = usePageEntry();
  // This comes after the hook, which has to run on every render.
  if (!offersMessages(props.component.Type)) return null;
  const text = getMessage('SendMessage');
  return (
    <button
      type="button"
      class="nicButtonMinor showMessageForm"
      aria-label={text ?? 'Send Message'}
      onClick={() => ShowMessageForm(props, page)}
    >
      <Icon css="far fa-comment" />
      {text}
    </button>
  );
}

/** A conversation that is slow to come, or can't be had, keeps nobody from writing. */
async function ShowMessageForm({ place, component, contactId, contact }: Props, page: PageEntry | undefined) {
  const store = new RecordStore(Messages, component.Id);
  // Failures end here in the log, so the wait below goes on to the form even when the load fails.
  const load = () =>
    store.load({ otherContactId: contactId }).catch((error) => logFailure('Loading a conversation', error));
  await underMask(() => endsInTime(load()));
  // If the attendee went elsewhere during the wait, the form would land on top of a page it
  // doesn't belong to.
  if (place.stack.top !== page) return; // Back is never masked
  const address = { componentId: component.Id, recipientId: contactId };
  // The store is loaded for this contact alone, so no conversation in it needs to be told apart.
  const exchange = { conversations: store, isWithThem: () => true };
  function Form() {
    const [conversation] = store.records;
    // Without a conversation, because none exists or the load failed, the title is the contact's
    // own name.
    const title = conversation?.From ?? nameOf(contact);
    useEffect(() => whenBehind(load), []);
    useEffect(() => whenPushed(getComponentsOf('Messages')[0]?.Id ?? '', load), []);
    return <MessagePage {...address} {...{ place, title, conversation, exchange }} />;
  }
  place.stack.push(() => <Form />);
}
