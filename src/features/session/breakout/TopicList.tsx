/*
 * Draws the list of topics from which an attendee asks for a breakout room, and speaks the opening
 * and closing of the rooms to screen readers. The state comes from signals of the helper that is
 * passed in: a click goes to its choose(), and its current visit decides under which topic the
 * waiting notice stands. When that visit is 'ready' and the page is in front, the list opens the
 * room without another click.
 */
import { useEffect, useLayoutEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { lendFocus } from '../../../ui/focus';
import { Icon } from '../../../ui/Icon';
import type { BreakoutRoomsHelper } from './BreakoutRoomsHelper';
import './TopicList.css';

interface Props {
  rooms: BreakoutRoomsHelper;
  /** Nothing lies over the session's page: a room that comes late may open by itself. */
  isInFront: boolean;
}

/** Takes the place of the main stage while the breakout rooms are open. */
export function TopicList({ rooms, isInFront }: Props) {
  const list = useRef<HTMLElement>(null);
  const isAuto = rooms.autoTopic.value;
  const heading = isAuto
    ? getMessage('BreakoutRoomActive', 'Breakout Room Active')
    : getMessage('BreakoutRoomTopics', 'Breakout Room Topics');
  const visit = rooms.visit.value;
  const phase = visit?.phase.value;
  // A seat found while something covers the page is kept: the phase stays 'ready', and the effect
  // runs again once isInFront turns true.
  useEffect(() => void (phase === 'ready' && isInFront && visit?.showRoom()), [phase, isInFront]);
  // Focus is taken once, on mounting, and handed back on unmounting; tabIndex -1 lets the section
  // receive it from script.
  useLayoutEffect(() => {
    const giveBack = list.current && lendFocus(list.current, true);
    return () => void giveBack?.();
  }, []);

  return (
    <section ref={list} id="sessionPlayerContainer" class="breakoutRoomsActive" aria-label={heading} tabIndex={-1}>
      <h2 class="breakoutTopics__heading">{heading}</h2>
      <ul class="breakoutTopics">
        {rooms.topics.value.map((topic) => (
          <li key={topic}>
            <button type="button" class="breakoutTopic" onClick={() => rooms.choose(topic)}>
              <span>{isAuto ? getMessage('JoinBreakoutRoom', 'Join Breakout Room') : <JoinText topic={topic} />}</span>
              <Icon css="fas fa-arrow-right unstyledIcon" />
            </button>
            {visit?.topic === topic && phase !== 'inRoom' && <Waiting rooms={rooms} isReady={phase === 'ready'} />}
          </li>
        ))}
      </ul>
    </section>
  );
}

/** Picture and sound go when the rooms open, and come back when they close. */
export function BreakoutNews({ rooms }: { rooms: BreakoutRoomsHelper }) {
  const areOpen = rooms.areOpen.value;
  const wereOpen = useRef(false);
  // Stays true after the first opening, so "closed" isn't announced to somebody who arrives before
  // the rooms have opened. With areOpen going false, true, false, the alert holds nothing, then
  // "open", then "closed".
  wereOpen.current ||= areOpen;
  return (
    <p class="onlyReadAloud" role="alert">
      {areOpen && getMessage('BreakoutRoomsAreOpen', 'The breakout rooms are open')}
      {!areOpen && wereOpen.current && getMessage('BreakoutRoomsAreClosed', 'The breakout rooms are closed')}
    </p>
  );
}

/**
 * The bdi element keeps a topic in right-to-left script from rearranging the words around it.
 */
const JoinText = ({ topic }: { topic: string }) => (
  <>
    {getMessage('Join', 'Join')} <bdi>{topic}</bdi>
  </>
);

function Waiting({ rooms, isReady }: { rooms: BreakoutRoomsHelper; isReady: boolean }) {
  return (
    <div class="breakoutWaiting">
      <p role="status">
        <Icon css={isReady ? 'fas fa-check' : 'fas fa-circle-notch fa-spin'} />
        {isReady
          ? getMessage('YourRoomIsReady', 'Your room is ready')
          : getMessage('WaitingForARoom', 'Waiting for a room')}
      </p>
      <button type="button" onClick={() => rooms.backToRooms()}>
        {getMessage('Cancel', 'Cancel')}
      </button>
    </div>
  );
}
