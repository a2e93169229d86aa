/*
 * Draws one question with its asker, age, answer and thumbs, and a menu button where the question
 * is the attendee's own. The row holds no state: taps go to the model, which changes the list or
 * its `voting` map, and the thumbs are drawn again from there. A vote on its way takes precedence
 * over the stored one.
 */
import { getMessage } from '../../../core/app';
import { getMobileAppPreferences } from '../../../core/event';
import { timeSince } from '../../../core/time/EventDates';
import { writerOf } from '../../../data/cloud/writerOf';
import type { LiveQuestionVote } from '../../../data/records/live';
import { Icon } from '../../../ui/Icon';
import { underOwnName } from '../../contacts/underOwnName';
import { initialsOf, nameOf } from '../../people/appearance';
import { Portrait } from '../../people/Portrait';
import { isMine } from '../data/ownKeys';
import { recounted, voteOf } from '../data/questions';
import type { LiveQuestionModel } from './LiveQuestionModel';

interface Props {
  item: LiveQuestionVote;
  model: LiveQuestionModel;
}

export function QuestionRow({ item, model }: Props) {
  const { Details, Question, Answer, Approved } = item;
  const anonymous = getMessage('Anonymous', 'Anonymous');
  // Who asks anonymously stays so, whatever the key tells.
  const asker = Details && underOwnName({ Id: writerOf(item), ...Details, Photo: Details.PhotoUri });
  // Without `Details` there is no asker, and the initials come from the word for anonymous, so the
  // portrait gives away no more than the name does.
  const initials = initialsOf(asker ?? { FirstName: anonymous });
  return (
    <article class="question">
      <Portrait class="avatarIcon" size={45} photo={asker?.Photo} initials={initials} />
      <div class="question__body">
        <p class="question__text" dir="auto">
          {Question}
        </p>
        <div class="question__actions">
          <p class="question__asker">
            <bdi>{asker ? nameOf(asker) : anonymous}</bdi>
            <span>{Approved ? <Age item={item} /> : getMessage('AwaitingApproval', 'Awaiting approval')}</span>
          </p>
          <Thumb thumb="up" item={item} model={model} />
          {getMobileAppPreferences()?.LiveQuestionEnableThumbsDown && <Thumb thumb="down" item={item} model={model} />}
        </div>
        {Answer && (
          <p class="question__answer" dir="auto">
            {Answer}
          </p>
        )}
      </div>
      {isMine(item) && (
        <button
          type="button"
          class="question__edit"
          aria-label={getMessage('EditOrDeleteQuestion', 'Edit or delete')}
          onClick={() => model.offerChanges(item)}
        >
          <Icon css="fas fa-chevron-down" />
        </button>
      )}
    </article>
  );
}

/** A component of its own, so that a tick of the clock draws nothing else. */
const Age = ({ item }: Pick<Props, 'item'>) => <time dateTime={item.Date}>{timeSince(item.Date)}</time>;

function Thumb({ thumb, item, model }: Props & { thumb: 'up' | 'down' }) {
  const stored = voteOf(item.MyThumbsUp, item.MyThumbsDown);
  // Reading the signal here subscribes the thumb alone, so a vote doesn't redraw the question
  // around it.
  const onItsWay = model.voting.value.get(item.RowKey);
  // Undefined means that no vote is on its way, null that one is being withdrawn. `??` would
  // confuse the two and show the old vote until the withdrawal is stored.
  const vote = onItsWay === undefined ? stored : onItsWay;
  // The count is worked out from the stored vote and the shown one, so it moves together with the
  // pressed state before the table has answered.
  const count = recounted(item, stored, vote)[thumb === 'up' ? 'ThumbsUp' : 'ThumbsDown'];
  const label = thumb === 'up' ? getMessage('VoteUp', 'Vote up') : getMessage('VoteDown', 'Vote down');
  return (
    <button
      type="button"
      class="question__thumb"
      aria-label={`${label}: ${count}`}
      aria-pressed={vote === thumb}
      onClick={() => model.rateQuestion(item, thumb)}
    >
      <Icon css={`far fa-thumbs-${thumb}`} />
      {count}
    </button>
  );
}
