/*
 * Puts the page of one session together and ties the session's life to it. A single OpenSession is
 * built during the first render and handed to the parts, which read its signals. It is started
 * only in an effect, which also pins the player to the page entry; the cleanup disposes of the
 * session and resets the banners. Header, tools and buttons scroll, while the foot stays outside
 * the scroller.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import type { ProgrammeItem } from '../../data/programme/programme';
import { useLivePoll } from '../../subjects/polls/LivePollHelper';
import { ToolsList } from '../../subjects/tools/ToolsList';
import { Page, usePageEntry } from '../../ui/pages/Pages';
import { SessionHeader, SessionName } from './information/SessionHeader';
import { OpenSession } from './OpenSession';
import { PlayerArea } from './player/PlayerArea';
import { SessionFoot, SurveyButton, WebcastButtons } from './SessionBars';
import { contextOf, type SessionProps } from './SessionContext';
import { getTools, hasLivePoll } from './tools/getTools';
import './SessionPage.css';

declare module '../../navigation/pages' {
  interface NamedPages {
    agendaSessionContainer: ProgrammeItem;
  }
}

/** A session, from its waiting room to its recording. */
export function SessionPage(props: SessionProps) {
  const session = useOpenSession(props);
  const { place, exitSurvey } = session;
  // One of the three is enough to shrink the header to the name. Signals after the first true one
  // are not read, which does no harm: they cannot change the result until that one turns false and
  // the page renders again.
  const isWatching =
    session.hasPicture.value || session.breakoutRooms.areOpen.value || session.translation.showsCaptions;
  return (
    <Page title={getMessage('Session', 'Session')} mayLeave={() => exitSurvey.mayLeave(place.stack)}>
      <div id="agendaSessionMainContainer" class="sessionPage">
        <div class="sessionPage__scroller page__middle noticeFloor">
          {isWatching ? <SessionName session={session} /> : <SessionHeader session={session} />}
          {session.screen.value.webcastButtons && <WebcastButtons session={session} />}
          <Tools session={session} />
          {!session.screen.value.isOver && <SurveyButton session={session} />}
        </div>
        <SessionFoot session={session} />
      </div>
    </Page>
  );
}

function Tools({ session }: { session: OpenSession }) {
  const item = session.item.value;
  // A hook may not be skipped, so an item without a live poll passes null instead.
  const poll = useLivePoll(hasLivePoll(item) ? item.AgendaItemId : null);
  const tools = getTools(item, session.componentId, poll?.isLive.value);
  return (
    <div id="sessionToolsContainer">
      <ToolsList tools={tools} onOpen={(tool) => tool.open(session.place)} />
    </div>
  );
}

function useOpenSession(props: SessionProps) {
  // The initialiser runs once per mount, so later props do not reach the session; changes to the
  // item come through the signal that contextOf makes.
  const [session] = useState(() => new OpenSession(contextOf(props)));
  const page = usePageEntry();

  // Only after the header has been painted: none of this may delay the answer to the tap.
  useEffect(() => {
    // Without a page entry no player is pinned, but the session starts all the same.
    if (page) page.pinned.value = () => <PlayerArea session={session} page={page} />;
    session.place.setBanners(false, false);
    session.start();
    return () => {
      session.dispose();
      session.place.setBanners();
    };
  }, [session, page]);

  return session;
}
