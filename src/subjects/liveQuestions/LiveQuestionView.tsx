/*
 * Shows the question form, the tabs and the list for one session or one presentation. The props
 * become a topic, the topic a LiveQuestionModel, and the form and rows work on that model. Its
 * `list` holds signals that the tabs, the refresh button and the empty text read, while scrolling
 * is reported back to it.
 */
import { useCallback, useEffect, useMemo } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { isOnline } from '../../core/offline/connection';
import type { LiveQuestionVote } from '../../data/records/live';
import { Icon } from '../../ui/Icon';
import { List } from '../../ui/list/List';
import { TabStrip } from '../../ui/tabs/TabStrip';
import type { QuestionList } from './data/QuestionList';
import type { Topic } from './data/QuestionTables';
import { TABS } from './data/tabs';
import { LiveQuestionModel } from './screen/LiveQuestionModel';
import { QuestionForm } from './screen/QuestionForm';
import { QuestionRow } from './screen/QuestionRow';
import './screen/liveQuestion.css';

export interface AskedSession {
  readonly Id: string;
  readonly SessionPin?: string | null;
}

/** `presentationId` is that of an exhibitor's live presentation, bare or as in its key: "…_id". */
type Props = { session: AskedSession } | { presentationId: string };

/** Asking, and voting for the questions of others. Fills the height that it is given; several can be open. */
export function LiveQuestionView(props: Props) {
  const topic = topicOf(props);
  // `topicOf` makes a new object at every render, so the memo compares its fields. With `topic`
  // itself as the dependency, each render would build a new model and dispose of the one before.
  const model = useMemo(() => new LiveQuestionModel(topic), [topic.id, topic.pin]);
  useEffect(() => () => void model.dispose(), [model]);
  const row = useCallback(({ item }: { item: LiveQuestionVote }) => <QuestionRow item={item} model={model} />, [model]);
  const { list } = model;

  return (
    <div class="liveQuestion">
      <QuestionForm model={model} />
      <Tabs list={list} />
      <div
        class="liveQuestionVotesList"
        onScrollCapture={({ target }) => {
          // Scroll events don't bubble, so the list's own scrolling is caught on the way down.
          // While this is true, QuestionList holds back relays that would move rows and raises
          // `isBehind` instead.
          list.isScrolled = target instanceof Element && target.scrollTop > 0;
        }}
      >
        <RefreshButton list={list} />
        <List
          source={list}
          row={row}
          class="liveQuestionVotes"
          label={getMessage('LiveQuestion', 'Live Question')}
          emptyText={emptyTextOf(list)}
        />
      </div>
    </div>
  );
}

function topicOf(props: Props): Topic {
  if ('session' in props) return { id: props.session.Id, pin: props.session.SessionPin };
  // "12_ab" gives "ab". A bare "ab" has no second part and is taken whole.
  return { id: props.presentationId.split('_')[1] ?? props.presentationId, isPresentation: true };
}

function Tabs({ list }: { list: QuestionList }) {
  // The tab of answers appears with the first answer. If the last one goes while that tab is open,
  // it stays, so that the active tab doesn't vanish.
  const answers = {
    hidden: list.answered.value.length === 0 && list.tab.value !== 'Answered',
    badge: list.newAnswers.value,
  };
  const tabs = TABS.map(({ key, text }) => ({
    id: key,
    title: getMessage(key, text),
    ...(key === 'Answered' && answers),
  }));
  return (
    <div class="vorlanTabPanel">
      <TabStrip tabs={tabs} active={list.tab} />
    </div>
  );
}

function RefreshButton({ list }: { list: QuestionList }) {
  // Raised by changes held back during scrolling and by a failed read.
  if (!list.isBehind.value) return null;
  return (
    <button type="button" class="refreshButton liveQuestion__refresh" onClick={() => list.refresh()}>
      <Icon css="fas fa-sync-alt" />
      {getMessage('Refresh', 'Refresh')}
    </button>
  );
}

/**
 * A loaded list is judged first, so it says that it is empty even when offline. After a failed
 * read online there is no text, but the refresh button stands above.
 */
function emptyTextOf({ state, tab }: QuestionList) {
  if (state.value === 'loaded') {
    if (tab.value === 'MyQuestions') return getMessage('NoOwnQuestions', 'What you ask will be here.');
    return tab.value === 'Answered' ? null : getMessage('NoOpenQuestions', 'No open questions. Yours could be next.');
  }
  if (!isOnline()) return getMessage('ListComesWhenOnline', 'This will be here as soon as you are online.');
  return state.value === 'loading' ? getMessage('Loading') : null;
}
