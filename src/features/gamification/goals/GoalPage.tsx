/*
 * Draws the page of one goal, and the label for its points that the list of goals uses too. The
 * page keeps the goal it was given and doesn't look it up again in the model. A trivia goal also
 * gets its question, whose form handles the answer and the reward.
 */
import { getMessage } from '../../../core/app';
import { loggedIn } from '../../../core/attendee';
import type { Gamification } from '../../../data/records/gamification';
import { Portrait } from '../../../subjects/people/Portrait';
import { Icon } from '../../../ui/Icon';
import { Markup } from '../../../ui/Markup';
import { Description, GameFrame, type GameProps } from '../GameFrame';
import { Trivia } from './Trivia';

export function GoalPage({ model, goal }: GameProps & { goal: Gamification }) {
  // Falsy for other types of goal and for a trivia goal without a question. Attendees who aren't
  // signed in see the goal, but not the form.
  const question = goal.GoalType === 'TriviaQuestion' && goal.TriviaQuestionSurveyQuestion;
  return (
    <GameFrame model={model}>
      <article class="gamificationInfo">
        <header class="gamificationHeader">
          <h2 class="gameDetail__name" dir="auto">
            {goal.Name}
          </h2>
          <GoalPoints goal={goal} />
        </header>
        <div class="gameDetail">
          <div class="gamificationInfo__picture">
            {goal.IconCss ? (
              <Icon css={goal.IconCss} color={goal.IconColor ?? undefined} />
            ) : (
              <Portrait class="gamificationInfoImage" photo={goal.CustomIconCdnUri} size={75} />
            )}
          </div>
          <Description text={goal.Description} />
          {goal.Instructions && <Markup class="infoContent greyFont" html={goal.Instructions} />}
          {question && loggedIn() && <Trivia model={model} goal={goal} question={question} />}
        </div>
      </article>
    </GameFrame>
  );
}

/**
 * One icon is drawn for each entry; the numbers serve only as keys.
 */
const MYSTERY_MARKS = [1, 2, 3];

export function GoalPoints({ goal }: { goal: Gamification }) {
  // The number is hidden only when the flag is exactly true. Missing points are shown as "0
  // POINTS". The icons form one image with one label, so a screen reader doesn't meet them singly.
  if (goal.DisplayAsMysteryPoints !== true) return <>{`${goal.Points ?? 0} POINTS`}</>;
  return (
    <>
      <span class="mysteryPoints" role="img" aria-label={getMessage('Mystery', 'Mystery')}>
        {MYSTERY_MARKS.map((mark) => (
          <Icon key={mark} css="fas fa-question-circle bodyIcon" />
        ))}
      </span>
      {' POINTS'}
    </>
  );
}
