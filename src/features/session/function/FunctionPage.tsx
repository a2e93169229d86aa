/*
 * Shows a virtual function: its details, a check-in tool if there is one, and at the foot either a
 * countdown or the button that joins a conversation. One `KelmoraFunction` lives as long as the
 * page and holds the changing state, which the components read from its signals. The page starts
 * it after the first render and ends it on closing, which also gives up the room. Taps on the join
 * button go back to that model, and its state then decides what the foot shows.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getAgendaDate, getAgendaTimes } from '../../../core/time/EventDates';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import type { ProgrammeItem } from '../../../data/programme/programme';
import type { Agenda } from '../../../data/records/agenda';
import { ActionBar } from '../../../subjects/checkIn/ActionBar';
import { getCheckinTool } from '../../../subjects/checkIn/CheckInHelper';
import { Fact, Text, TrackAndSponsors } from '../../../subjects/items/detailPieces';
import { StarButton } from '../../../subjects/stars/Star';
import { ToolsList } from '../../../subjects/tools/ToolsList';
import { Page, usePageEntry } from '../../../ui/pages/Pages';
import { contextOf, type SessionProps } from '../SessionContext';
import { timeLeftText } from './functionAt';
import { KelmoraFunction } from './KelmoraFunction';
import '../information/SessionHeader.css';
import '../SessionPage.css';
import './FunctionPage.css';

/**
 * Merges into the shared list of pages, so that this name is known to the type checker together
 * with what it is opened with.
 */
declare module '../../../navigation/pages' {
  interface NamedPages {
    kelmoraFunctionContainer: ProgrammeItem;
  }
}

/** A function that is held as video conversations in small groups. */
export function FunctionPage(props: SessionProps) {
  const { place } = props;
  // The initialiser runs on the first render only. A model made anew on each render would lose the
  // conversation that was joined; changes to the item still arrive, since the model holds its
  // signal.
  const [model] = useState(() => new KelmoraFunction(contextOf(props).item));
  const item = model.item.value;
  const checkIn = getCheckinTool(item);
  const isOnTop = usePageEntry() === place.stack.top;
  // `start` returns its own end, which Preact calls when the page is unmounted.
  useEffect(() => model.start(), [model]);
  // Counts a visit whenever the page comes to the top, so also when a page above it closes. `void`
  // keeps the effect from returning a value that Preact would take for its cleanup.
  useEffect(() => void (isOnTop && processTrackingPoint('Attend Function', item.Id)), [isOnTop]);

  return (
    <Page title={getMessage('Details') ?? ''}>
      <div id="kelmoraFunctionContainer" class="sessionPage">
        <div class="sessionPage__scroller page__middle noticeFloor">
          <Information item={item} />
          {checkIn && (
            <div id="functionToolsContainer">
              <ToolsList tools={[checkIn]} onOpen={() => checkIn.open(place)} />
            </div>
          )}
        </div>
        <Bars model={model} />
      </div>
    </Page>
  );
}

function Information({ item }: { item: Agenda }) {
  return (
    <article id="infoContainer">
      <header id="functionInfo1" class="sessionHeader">
        <h2 class="agendaHeading" dir="auto">
          {item.Name}
        </h2>
        <Fact icon="fas fa-calendar-alt">{getAgendaDate(item)}</Fact>
        <Fact icon="far fa-clock">{getAgendaTimes(item)}</Fact>
        {item.Location && <Fact icon="fas fa-map-marker-alt">{item.Location}</Fact>}
        <TrackAndSponsors item={item} />
        <div id="addFunctionToAgendaButton">
          <StarButton item={item} />
        </div>
      </header>
      <div id="functionInfo2">
        <Text title={getMessage('Overview')} html={item.Overview} />
        <Text title={getMessage('Details')} html={item.Details} />
      </div>
    </article>
  );
}

/**
 * Reads the state here rather than in `FunctionPage`, so that a countdown doesn't render the
 * details again each time it changes.
 */
function Bars({ model }: { model: KelmoraFunction }) {
  const state = model.state.value;
  if (state?.phase === 'before') {
    return (
      <div id="functionStartingSoon">
        <p id="functionStartingSoonTextPanel" role="timer">
          {getMessage('FunctionStartsIn', 'Function Starts in')} {timeLeftText(state.secondsLeft)}
        </p>
      </div>
    );
  }
  // Covers both a null state, for those who can't take part, and phases in which there is nothing
  // to join. The notice about a missing seat thus shows only beside the button for another
  // attempt.
  if (state?.phase !== 'running') return null;
  return (
    <div id="joinConversationContainer" class="sessionFoot">
      {model.wasNotSeated.value && (
        <p class="functionNotice" role="status">
          {getMessage('UnableToMakeConnection', 'Unable to make Connection')}
        </p>
      )}
      <ActionBar
        id="joinConversationButton"
        labelId="joinConversationTextPanel"
        label={getMessage('JoinConversation', 'Join Conversation')}
        iconCss="fas fa-arrow-right"
        onClick={() => model.onStartConversation()}
      />
    </div>
  );
}
