/*
 * Lists the sessions around the present time and opens a page for the one that is tapped. Whenever
 * the list comes into sight, it loads the store, applies the time filter and then looks for a
 * remembered session to open by itself. The remembered id lives in `localStorage` from the opening
 * of a session until its page is left.
 */
import type { ComponentChild } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getComponent } from '../../../core/event';
import * as MessageBox from '../../../core/MessageBox';
import { remember } from '../../../core/remember';
import { nowInSteps } from '../../../core/time/now';
import { tellFailure, underBriefMask } from '../../../core/waiting/underMask';
import type { LiveQuestion } from '../../../data/records/live';
import { pullRefresh, pullRefreshUpdateTexts } from '../../../data/stores/pullRefresh';
import type { StoreEntry } from '../../../data/stores/StoreEntry';
import type { Place } from '../../../navigation/Place';
import { List } from '../../../ui/list/List';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { isHeading, SessionRow } from './SessionFacts';
import { SessionStore } from './SessionStore';
import { isInProgress } from './timeWindows';

interface Props {
  place: Place;
  componentId: string;
  entry: StoreEntry<LiveQuestion>;
  /** The device remembers the open session under this key, and so does a link from a virtual event. */
  storageKey: 'liveQuestionSession' | 'livePollSession';
  /** The message key for a time without sessions. */
  noneKey: string;
  rowClass: string;
  /** The content of a session's page. */
  draw(session: LiveQuestion): ComponentChild;
}

/** The sessions that are on about now, each leading to a page. */
export function SessionsInProgress({ place, componentId, entry, storageKey, noneKey, rowClass, draw }: Props) {
  // Made once for the life of the component; a new store at each drawing would lose its records
  // and filter.
  const [store] = useState(() => new SessionStore(entry, componentId));
  const title = plainText(getComponent(componentId)?.Heading ?? '');
  // The page on top at the first drawing is taken as this list's own, to tell later whether
  // something lies over it.
  const [ownPage] = useState(place.stack.top);
  const isInSight = place.shown.value && place.stack.top === ownPage;

  function open(session: LiveQuestion) {
    if (isHeading(session)) return;
    remember(storageKey, session.Id);
    const forget = () => {
      // Otherwise `onShow` would find the id on the way back to the list and open the same session
      // again.
      localStorage.removeItem(storageKey);
      return true;
    };
    place.stack.push(() => (
      <Page title={title} mayLeave={forget}>
        {draw(session)}
      </Page>
    ));
  }

  async function onShow() {
    try {
      await underBriefMask(() => store.open());
    } catch (error) {
      return tellFailure({ what: `Loading ${entry.data}`, text: getMessage('UnableToLoadData') }, error);
    }
    // Loading takes time, and another page may have been opened meanwhile. It shouldn't be covered
    // by a remembered session or a message.
    if (place.stack.top !== ownPage) return;
    store.filter('time', (session) => isInProgress(session, nowInSteps()));
    const listed = store.groups.value.flatMap(({ items }) => items);
    // Searched among the listed sessions only, so one whose time is over isn't reopened; its id is
    // removed below.
    const remembered = listed.find(({ Id }) => Id === localStorage.getItem(storageKey));
    if (remembered) return open(remembered);
    localStorage.removeItem(storageKey);
    if (listed.length > 0) return;
    MessageBox.alert(getMessage('Sorry', 'Sorry'), getMessage(noneKey, 'There are currently no sessions in progress'));
  }

  useEffect(() => store.followDevice(), [store]);
  // Runs when the list comes into sight, not at every drawing. `void` keeps the promise from being
  // taken for a cleanup function.
  useEffect(() => void (isInSight && onShow()), [isInSight]);

  return (
    <Page title={title}>
      <List
        source={store}
        row={SessionRow}
        rowClass={rowClass}
        label={title}
        onTap={open}
        onRefresh={() => pullRefresh(store)}
        pullTexts={pullRefreshUpdateTexts(store.refreshed.value)}
      />
    </Page>
  );
}
