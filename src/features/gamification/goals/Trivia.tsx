import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import { remember } from '../../../core/remember';
import type { Gamification } from '../../../data/records/gamification';
import type { QuestionComponent } from '../../../data/records/live';
import { processAutoReward } from '../../../subjects/rewards/engine';
import { SurveyFields } from '../../../subjects/surveys/SurveyFields';
import { SurveyForm } from '../../../subjects/surveys/SurveyForm';
import type { GameProps } from '../GameFrame';

interface Props extends GameProps {
  goal: Gamification;
  question: QuestionComponent;
}

/** A question that each device may answer once. The right option carries the goal's id. */
export function Trivia({ model, goal, question }: Props) {
  const [form] = useState(() => new SurveyForm([question], { randomize: true }));

  function submit() {
    if (localStorage.getItem(goal.Id)) return leave('Error', 'AlreadyAnsweredGoal');
    const answer = form.answers().find(({ questionId }) => questionId === question.QuestionId);
    if (!answer) return tell('Error', 'PleaseCompleteAllFields');

    remember(goal.Id, 'yes');
    if (answer.value !== goal.Id) return leave('Sorry', 'IncorrectGoalAnswer');
    leave('Congratulations', 'CorrectGoalAnswer');
    processAutoReward({ game: model.game, goal }, model);
  }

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

function tell(title: string, text: string) {
  MessageBox.alert(getMessage(title), getMessage(text));
}
