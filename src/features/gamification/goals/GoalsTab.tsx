/*
 * Lists the goals that are displayed now and opens the page of the one that is tapped. Source,
 * refresh and pull texts all come from the model, and the tab keeps no state. A row combines the
 * goal's texts and points with its next change in time and a mark for whether it has been
 * rewarded.
 */
import { getMessage } from '../../../core/app';
import { shorten } from '../../../core/shorten';
import { getFancyFormattedDateString } from '../../../core/time/EventDates';
import { nowInSteps } from '../../../core/time/now';
import type { Gamification } from '../../../data/records/gamification';
import { GoalIcon } from '../../../subjects/rewards/GoalIcon';
import { nextChange } from '../../../subjects/rewards/windows';
import { Icon } from '../../../ui/Icon';
import { List } from '../../../ui/list/List';
import { plainText } from '../../../ui/Markup';
import type { GameProps } from '../GameFrame';
import { GoalPage, GoalPoints } from './GoalPage';
import './goals.css';

/**
 * Applied after the markup is taken out, so tags neither use up the length nor get cut in the
 * middle.
 */
const DESCRIPTION_LENGTH = 40;

export function GoalsTab({ model }: GameProps) {
  // While the goals aren't open yet the empty text is null, so the list doesn't say that there are
  // no goals before it can know.
  return (
    <List
      class="gamifications"
      rowClass="gamification"
      source={model.goalList}
      row={GamificationListDisplay}
      label={getMessage('Goals', 'Goals')}
      emptyText={model.isOpen ? getMessage('NoGoalAvailable') : null}
      onTap={(goal) => model.card.stack.push(() => <GoalPage model={model} goal={goal} />)}
      onRefresh={model.onRefresh}
      pullTexts={model.pullTexts}
    />
  );
}

function GamificationListDisplay({ item: goal }: { item: Gamification }) {
  // Without a coming change the line with the clock is left out. PointsRewarded is tested for
  // truth, so 0 or a missing value gives the pale mark. Only the mark of a rewarded goal has a
  // label for screen readers.
  const change = nextChange(goal, nowInSteps());
  return (
    <>
      <GoalIcon goal={goal} />
      <div class="gamification__text">
        <p class="attendeeHeading defaultColor" dir="auto">
          {goal.Name}
        </p>
        <p class="greyFont" dir="auto">
          {shorten(plainText(goal.Description ?? ''), DESCRIPTION_LENGTH)}
        </p>
        <p class="gameCaption">
          <GoalPoints goal={goal} />
        </p>
        {change && (
          <p class="horizontalGrid">
            <Icon css="far fa-clock bodyIcon defaultColor" />
            {`${change.word} ${getFancyFormattedDateString(new Date(change.at))}`}
          </p>
        )}
      </div>
      {goal.PointsRewarded ? (
        <span class="gamification__check" role="img" aria-label={getMessage('Completed', 'Completed')}>
          <Icon css="far fa-check-circle unstyledIcon greenColor" />
        </span>
      ) : (
        <Icon css="far fa-check-circle unstyledIcon lightGreyColor3 gamification__check" />
      )}
      <Icon css="fas fa-angle-right rightArrow" />
    </>
  );
}
