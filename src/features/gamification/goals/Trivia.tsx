/*
 * Puts a goal's question to the attendee and rewards the right answer. Submitting looks for an
 * earlier answer, then for a chosen option, notes the answer and only after that compares it. The
 * note is kept in two places, and finding either one is enough to count as answered.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { remember } from '../../../core/remember';
import { underMask } from '../../../core/waiting/underMask';
import { getHeldComponentData, storeComponentData } from '../../../data/ComponentDataHelper';
import type { Gamification } from '../../../data/records/gamification';
import type { QuestionComponent } from '../../../data/records/live';
import { rewardRightAnswer } from '../../../subjects/rewards/triviaPoints';
import { SurveyFields } from '../../../subjects/surveys/SurveyFields';
import { SurveyForm } from '../../../subjects/surveys/SurveyForm';
import type { GameProps } from '../GameFrame';

interface Props extends GameProps {
  goal: Gamification;
  question: QuestionComponent;
}

/** A question that each device may answer once. The right option carries the goal's id. */
export function Trivia({ model, goal, question }: Props) {
  // The function runs only for the first drawing, so the random order and what has been filled in
  // survive later ones.
  const [form] = useState(() => new SurveyForm([question], { randomize: true }));

  async function submit() {
    // Under the mask: a second tap would be told that the question is answered.
    if (await underMask(() => isAnswered(goal))) return leave('Error', 'AlreadyAnsweredGoal');
    const answer = form.answers().find(({ questionId }) => questionId === question.QuestionId);
    // Nothing is noted here and the page stays open, so the attendee can still choose. Every other
    // outcome goes back.
    if (!answer) return tell('Error', 'PleaseCompleteAllFields');

    // Comes before the comparison, so that a wrong answer uses up the attempt just as a right one
    // does.
    noteAnswer(goal);
    if (answer.value !== goal.Id) return leave('Sorry', 'IncorrectGoalAnswer');
    rewardRightAnswer(model.game.Id, goal, model);
    leave('Congratulations', 'CorrectGoalAnswer');
  }

  // Goes back right after raising the message, without waiting for it to be closed.
  function leave(title: string, text: string) {
    tell(title, text);
    model.card.stack.back();
  }

  return (
    <div class="trivia">
      <SurveyFields form={form} />
      <div class="surveyButtons">
        <button type="button" class="nicButtonMajor" onClick={submit}>
          {getMessage('Submit', 'Submit')}
        </button>
      </div>
    </div>
  );
}

/** A killed browser loses the last minute of the local storage, and another answer would count again. */
const noteOf = ({ Id }: Gamification) => `answered-${Id}`;

/**
 * Local storage is asked only when the held data has no note. The goal is open for an answer when
 * both give null.
 */
const isAnswered = async (goal: Gamification) =>
  (await getHeldComponentData(noteOf(goal))) !== null || localStorage.getItem(goal.Id) !== null;

function noteAnswer(goal: Gamification) {
  // The two notes have different keys: for a goal g1 they are "g1" here and "answered-g1" below.
  remember(goal.Id, 'yes');
  // A failure is only logged, and submitting goes on with the note made above.
  storeComponentData(noteOf(goal), '"yes"', { isShown: true }).catch((error) => logFailure('Noting an answer', error));
}

function tell(title: string, text: string) {
  MessageBox.alert(getMessage(title), getMessage(text));
}
