/*
 * Draws the attendee's points and goals as circles, the place in the ranking and the list of
 * leaders. The figures come from signals of the model and its standing, so each part follows them
 * when they are read anew. Points, place and leaders can each be null, and each has its own way of
 * drawing that.
 */
import { getMessage } from '../../../core/app';
import type { Attendee } from '../../../data/records/people';
import { offlineText } from '../../../subjects/lists/ListCard';
import { LeaderRow } from '../../../subjects/people/LeaderRow';
import { PersonRow } from '../../../subjects/people/Person';
import { type GameProps, PulledTab } from '../GameFrame';
import { ProgressBar } from '../progress/ProgressBar';
import { ProgressCircle } from '../progress/ProgressCircle';
import type { Leaders } from '../standing/leaders';
import { goalsProgress, pointsProgress } from '../standing/progress';
import type { Place } from '../standing/ranking';
import './PointsTab.css';

export function PointsTab({ model }: GameProps) {
  // Circles and ranking are keyed with the model's count for this tab, so a raised count builds
  // them again and they grow anew. The leaders stand outside that key and stay as they are.
  const { standing } = model;
  return (
    <PulledTab model={model}>
      <div class="pointsTab">
        <div key={model.redraws.value.Points} class="myScore">
          <Circles model={model} />
          {standing.hasRanking && <Ranking place={standing.place.value} />}
        </div>
        <TopTen leaders={standing.leaders.value} />
      </div>
    </PulledTab>
  );
}

function Circles({ model }: GameProps) {
  const { currentPoints, currentLeader, leaders } = model.standing;
  // Compared with null because 0 points is a result of its own. Without points the goals circle
  // gets no progress either, so the two fill together.
  const points = currentPoints.value === null ? null : pointsProgress(currentPoints.value, currentLeader.value);
  const goals = points && goalsProgress(model.currentGoals.value, model.shownGoals.length);
  // The distance to the leader waits until the leaders are known. With a maximum of 120 and a
  // value of 45 it reads "75 to #1".
  return (
    <div class="myScore__circles">
      <div>
        <ProgressCircle id="pointsProgress" progress={points} label={getMessage('PointsCaps')} colour="#3B8883" />
        <p id="pointsFromLeader" class="progressBottomLabel">
          {points && leaders.value && `${points.maximum - points.value} to #1`}
        </p>
      </div>
      <div>
        <ProgressCircle id="goalsProgress" progress={goals} label={getMessage('GoalsCaps')} colour="#61C2CD" />
        <p id="goalsProgressLabel" class="progressBottomLabel">
          {getMessage('GoalsCompletedCaps')}
        </p>
      </div>
    </div>
  );
}

/**
 * A missing rank and 0 both give an empty text; 3 gives "#3".
 */
const numbered = (rank?: number) => (rank ? `#${rank}` : '');

/**
 * There are three cases: no place leaves the bar and the texts empty, a place without a rank says
 * that there is no current ranking, and a rank of 4 is written as "#4" after the label in
 * capitals.
 */
function Ranking({ place }: { place: Place | null }) {
  const myRank = getMessage('MyRank', 'MY RANK').toUpperCase();
  return (
    <div class="ranking">
      <span id="nextRank" class="progressBottomLabel">
        {numbered(place?.nextRank)}
      </span>
      <ProgressBar id="ranking" class="ranking__bar" fraction={place?.fraction ?? 0} />
      <span id="previousRank" class="progressBottomLabel">
        {numbered(place?.previousRank)}
      </span>
      <p id="rank" class="progressBottomLabel ranking__mine">
        {place && (place.rank ? `${myRank} #${place.rank}` : getMessage('NoCurrentRanking'))}
      </p>
    </div>
  );
}

/**
 * Null means that no leaders are at hand and gives the offline text, while an empty list says that
 * there are none. Places are counted from the position in the list, so its order decides and equal
 * points still get different places. The list isn't cut here.
 */
function TopTen({ leaders }: { leaders: Leaders | null }) {
  return (
    <section class="topTen">
      <h2 id="top10GamificationLabel" class="sectionTitle">
        {getMessage('Top10', 'Top 10')}
      </h2>
      {leaders?.attendees.length ? (
        <ol>
          {leaders.attendees.map((leader, index) => (
            <Leader key={leader.Id ?? index} leader={leader} place={index + 1} />
          ))}
        </ol>
      ) : (
        <p class="list__empty">{leaders ? getMessage('NoLeaders') : offlineText()}</p>
      )}
    </section>
  );
}

function Leader({ leader, place }: { leader: Attendee; place: number }) {
  // A missing count is shown as 0. The space that doesn't break keeps the number and its unit on
  // one line.
  const points = (
    <>
      {leader.Count ?? 0}
      <small class="gameCaption">{'\u00a0POINTS'}</small>
    </>
  );
  return (
    <li class="gamificationLeaders">
      <LeaderRow place={place} points={points}>
        <PersonRow person={leader} lines={['Name']} chips={false} />
      </LeaderRow>
    </li>
  );
}
