/*
 * Lays out the pictures, captions, reactions and breakout topics of one open session. Signals of
 * the session and of the page's entry are read on each render and boiled down to one look, which
 * becomes a class on the root element. The session's own picture and that of a translation channel
 * can show together, and then one of them is the inset that can be swapped with the other. Sound
 * is decided further down, in the two player components, each from its own Sound.
 */
import type { ComponentChildren } from 'preact';
import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import type { Translation } from '../../../data/records/agenda';
import { PollNews } from '../../../subjects/polls/PollNews';
import { MuteButton, needsMuteButton, PlayerView } from '../../../subjects/streams/PlayerView';
import { useSound } from '../../../subjects/streams/Sound';
import { channelSourceOf } from '../../../subjects/streams/sources';
import { returnFocus } from '../../../ui/focus';
import { Icon } from '../../../ui/Icon';
import type { PageEntry } from '../../../ui/pages/PageStack';
import { BreakoutNews, TopicList } from '../breakout/TopicList';
import { CaptionStrip } from '../interpretation/CaptionStrip';
import type { OpenSession } from '../OpenSession';
import { ReactionBar, ReactionWall } from '../reactions/ReactionViews';
import { hasLivePoll } from '../tools/getTools';
import { FloatingButtons } from './FloatingButtons';
import { PostSessionPlayer, PreSessionPlayer } from './Interludes';
import { useFullScreen } from './useFullScreen';
import { useRoomBeside } from './useRoomBeside';
import './PlayerArea.css';

/** All that stays in sight above or beside a session's page and its tools. It is never moved, only laid out anew. */
export function PlayerArea({ session, page }: { session: OpenSession; page: PageEntry }) {
  const { translation, place, reactions } = session;
  const channel = translation.channel.value;
  const hasPicture = session.hasPicture.value;
  const hasBoth = session.hasOwnPicture.value && translation.hasPicture;
  const hasTopics = session.breakoutRooms.areOpen.value;
  // Full screen needs a picture, no open topics and a session in sight. When one of these fails,
  // the hook also drops the wish for it, so the picture doesn't fill the screen again merely
  // because they hold once more.
  const [isFull, toggleFull] = useFullScreen(hasPicture && !hasTopics && session.isInSight.value);
  const fullScreenButton = useRef<HTMLButtonElement>(null);
  // What the picture hides can't keep the focus.
  useEffect(() => returnFocus(isFull ? fullScreenButton.current : null), [isFull]);
  const area = useRef<HTMLDivElement>(null);
  const hasRoomBeside = useRoomBeside(area);
  // True makes the translation the large picture and the session's own the inset; false is the
  // other way round.
  const [expandPlayer, setExpandPlayer] = useState(false);
  // Another channel, or none, starts again with the session's own picture as the large one.
  useEffect(() => setExpandPlayer(false), [channel?.LanguageId]);

  // A translation can be heard without any picture, and that counts as playing too.
  const plays = hasPicture || translation.speaks.value;
  useLayoutEffect(() => {
    // Set in a layout effect, so that the page's entry knows before the browser paints whether
    // something plays here.
    page.floats.value = plays;
  }, [page, plays]);

  const isFloating = session.isFloating.value;
  // A tool lies above when another page is on top of the place's stack. A page that is itself
  // leaving doesn't count, or its player would shrink on the way out.
  const isUnderTool = !isFull && !isFloating && !page.leaving.value && place.stack.top !== page;
  // Open topics claim the room beside the tools even when there is no picture.
  const isBeside = !isFull && !isFloating && hasRoomBeside && (hasPicture || hasTopics);
  const isSmall = isUnderTool && !isBeside;
  // The first match wins. With a tool on top and room beside it, isUnderTool and isBeside are both
  // true, so isSmall is false and the look is 'beside'. Without that room the same page gives
  // 'small'.
  const look = isFull ? 'full' : isFloating ? 'floating' : isBeside ? 'beside' : isSmall ? 'small' : 'large';
  // False unless both pictures show and the area isn't small, so in the small look neither of them
  // gets a button for swapping.
  const inset = hasBoth && !isSmall && (expandPlayer ? 'session' : 'translation');
  const swap = () => setExpandPlayer(!expandPlayer);
  const showsReactions = session.showsReactions.value;

  // Every look keeps the same elements and changes their class or their hidden attribute, because
  // an iframe that is taken out of the document loads anew when it returns. A channel that can't
  // publish video is likewise only hidden: its player stays mounted for the sound.
  return (
    <div ref={area} class={`playerArea playerArea--${look}`}>
      <BreakoutNews rooms={session.breakoutRooms} />
      {hasLivePoll(session.item.value) && <PollNews itemId={session.item.value.AgendaItemId} />}
      {hasTopics && <TopicList rooms={session.breakoutRooms} isInFront={session.isInSight.value && !isUnderTool} />}
      <div class="playerArea__pictures" hidden={!hasPicture}>
        {session.hasOwnPicture.value && (
          <Picture id="sessionPlayerContainer" coverId="sessionVideoCover" onEnlarge={inset === 'session' && swap}>
            <OwnPlayer session={session} isOverPage={!isFull && !isUnderTool} />
          </Picture>
        )}
        {channel && (
          <Picture
            id="translationPlayerContainer"
            coverId="translationVideoCover"
            hidden={!channel.CanPublishVideo}
            onEnlarge={inset === 'translation' && swap}
          >
            <ChannelPlayer session={session} channel={channel} />
          </Picture>
        )}
        {isSmall && !hasBoth && (
          <p class="playerArea__name">
            <span dir="auto">{session.item.value.Name}</span>
          </p>
        )}
        <button
          ref={fullScreenButton}
          type="button"
          class="videoButton playerArea__fullScreen"
          aria-label={getMessage('FullScreen', 'Full screen')}
          aria-pressed={isFull}
          onClick={toggleFull}
        >
          <Icon css={isFull ? 'fas fa-compress' : 'fas fa-expand'} />
        </button>
      </div>
      {isFloating && <FloatingButtons session={session} />}
      <div class="playerArea__foot">
        {translation.showsCaptions && <CaptionStrip captions={translation.captions} />}
        {showsReactions && isFull && <ReactionBar id="audienceReactionsFullScreenContainer" reactions={reactions} />}
      </div>
      {showsReactions && <ReactionWall reactions={reactions} />}
    </div>
  );
}

interface PictureProps {
  id: string;
  /**
   * The id of the swapping button, which exists only while onEnlarge is a function.
   */
  coverId: string;
  hidden?: boolean;
  /** Given to the small one of two. */
  onEnlarge: false | (() => void);
  children: ComponentChildren;
}

/**
 * The button comes after the children, so its coming and going leaves the player before it
 * mounted.
 */
function Picture({ id, coverId, hidden, onEnlarge, children }: PictureProps) {
  return (
    <div id={id} class={onEnlarge ? 'playerPicture playerPicture--inset' : 'playerPicture'} hidden={hidden}>
      {children}
      {onEnlarge && (
        <button
          type="button"
          id={coverId}
          class="playerPicture__cover"
          aria-label={getMessage('SwapPictures', 'Swap the pictures')}
          onClick={onEnlarge}
        />
      )}
    </div>
  );
}

function OwnPlayer({ session, isOverPage }: { session: OpenSession; isOverPage: boolean }) {
  const { media, webcastButtons } = session.screen.value;
  const { sound } = session;
  const source = session.source.value;
  // Called ahead of the early returns below, since hooks must run in the same order on each
  // render.
  const muted = useSound(sound, source !== null);
  // The interludes go before the source: one that is already known doesn't show until media has
  // changed.
  if (media === 'preSession') return <PreSessionPlayer session={session} />;
  if (media === 'postSession') return <PostSessionPlayer session={session} />;
  if (!source) return null;

  // With webcastButtons set, a player over its page leaves out its own mute button. In full screen
  // or under a tool isOverPage is false, and the button is back if the source needs it. A floating
  // player counts as over its page.
  const hasButtonBelow = webcastButtons && isOverPage;
  return (
    <>
      <PlayerView id="liveStreamVideoIFrame" source={source} muted={muted} onSoundRefused={() => sound.turnOff()} />
      {needsMuteButton(source) && !hasButtonBelow && (
        <MuteButton id="videoMuteButton" class="videoButton" muted={muted} onClick={() => sound.toggle()} />
      )}
    </>
  );
}

function ChannelPlayer({ session, channel }: { session: OpenSession; channel: Translation }) {
  const { item, translation, breakoutRooms } = session;
  const { sound } = translation;
  // The hook runs even while its answer goes unused. When the breakout rooms hear the stage, only
  // the sound's own off switch mutes the channel.
  const muted = useSound(sound, translation.speaks.value);
  return (
    <PlayerView
      id="translationVideoContainer"
      source={channelSourceOf(item.value, channel)}
      muted={breakoutRooms.hearsStage ? sound.isOff.value : muted}
      onSoundRefused={() => sound.turnOff()}
    />
  );
}
