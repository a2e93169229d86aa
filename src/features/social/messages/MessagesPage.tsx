/*
 * Shows the conversations kept in one RecordStore and opens them or a new message to the
 * organiser. While the page is shown and online, an effect loads the store at once, then
 * repeatedly and on pushes; every successful load clears the menu badge through `onLoaded`. A tap
 * on a row and the compose button both end in `open`, which hands the same store to the
 * MessagePage it pushes, and sending there runs `load` again.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getComponent } from '../../../core/event';
import { logFailure } from '../../../core/log';
import { isOnline } from '../../../core/offline/connection';
import { shorten } from '../../../core/shorten';
import { getFancyFormattedDateString } from '../../../core/time/EventDates';
import { everyFewMinutes } from '../../../core/waiting/whenBehind';
import type { Message } from '../../../data/records/social';
import { pullRefresh, pullRefreshUpdateTexts } from '../../../data/stores/pullRefresh';
import { RecordStore } from '../../../data/stores/RecordStore';
import { Messages } from '../../../data/stores/stores';
import { updateBadge } from '../../../navigation/MenuHelper';
import type { Place } from '../../../navigation/Place';
import { whenPushed } from '../../../navigation/phone/notifications';
import { subjectOf } from '../../../subjects/messages/MessageHelper';
import { MessagePage } from '../../../subjects/messages/MessagePage';
import { Portrait } from '../../../subjects/people/Portrait';
import { Icon } from '../../../ui/Icon';
import { List } from '../../../ui/list/List';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import './MessagesPage.css';

declare module '../../../navigation/pages' {
  interface NamedPages {
    messageContainer: { componentId: string };
  }
}

/** The attendee's conversations, and the way to write to the organiser. */
export function MessagesPage({ place, componentId }: { place: Place; componentId: string }) {
  // The spread copies the entry so that only this store gets the page's own `loaded` hook. That
  // hook replaces the shared one, which is why `onLoaded` has to call `Messages.loaded` itself.
  const [store] = useState(() => new RecordStore({ ...Messages, loaded: onLoaded }, componentId));
  const load = () => store.load().catch((error) => logFailure('Loading messages', error));
  const isCurrent = place.shown.value && isOnline();
  useEffect(() => {
    // When the page is hidden or the connection goes, the cleanup of the previous run has already
    // ended the timer and the push listener, so nothing loads until both conditions hold again.
    if (!isCurrent) return;
    load();
    const endings = [everyFewMinutes(load), whenPushed(componentId, load)];
    return () => {
      for (const end of endings) end();
    };
  }, [isCurrent]);
  const heading = plainText(getComponent(componentId)?.Heading ?? '');

  function onLoaded(messages: readonly Message[]) {
    Messages.loaded?.(messages);
    updateBadge(componentId, '');
  }

  function open(conversation?: Message) {
    const title = (conversation ? conversation.From : getMessage('MessageOrganizer')) ?? '';
    const recipientId = conversation?.Id ?? '';
    // With recipient 'a' only messages whose Id is 'a' belong to the exchange. Without a recipient
    // it is the organiser's: messages that have no Id or come from 'Organizer'.
    const isWithThem = ({ Id, From }: Message) => (recipientId ? Id === recipientId : !Id || From === 'Organizer');
    const exchange = { conversations: store, isWithThem };
    const props = { place, title, componentId, recipientId, exchange };
    // The stack gets a function, so `store.latest` is asked whenever the page is drawn and not
    // just once at the tap.
    place.stack.push(() => (
      <MessagePage {...props} conversation={conversation && store.latest(conversation)} onSent={load} />
    ));
  }

  const compose = (
    <button type="button" aria-label={getMessage('MessageOrganizer', 'Message Organizer')} onClick={() => open()}>
      <Icon css="far fa-edit" />
    </button>
  );
  return (
    <Page title={heading} buttons={compose}>
      <List
        class="messages"
        source={store}
        row={ConversationRow}
        label={heading}
        onTap={(conversation) => open(conversation)}
        onRefresh={() => pullRefresh(store)}
        pullTexts={pullRefreshUpdateTexts(store.refreshed.value)}
      />
    </Page>
  );
}

const LONGEST_MESSAGE = 20;

/**
 * 'Organizer' is a fixed value in the data, so it is compared as it stands and replaced by the
 * translated word for display.
 */
function ConversationRow({ item }: { item: Message }) {
  const subject = subjectOf(item);
  return (
    <div class="conversationRow">
      <Portrait class="avatarIcon" size={45} photo={item.Photo} initials="" />
      <div class="conversationRow__text">
        <h2 class="attendeeHeading">{item.From === 'Organizer' ? getMessage('Organizer') : item.From}</h2>
        {subject && <p class="font14">{subject}</p>}
        <p class="font14 greyFont">{shorten(item.Message ?? '', LONGEST_MESSAGE)}</p>
        <p class="conversationRow__date">{getFancyFormattedDateString(item.Posted)}</p>
      </div>
      <Icon css="fas fa-angle-right rightArrow" />
    </div>
  );
}
