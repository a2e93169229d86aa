/*
 * Shows the form for a session's survey and carries its answers through sending. The form is
 * filled from a draft kept outside the component, so answers survive closing and reopening, even
 * during delivery. Answers recorded on this device end the survey through `onSubmitSuccess`; those
 * that the platform already has bring up a message instead.
 */
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { SurveyFields } from './SurveyFields';
import { SurveyForm } from './SurveyForm';
import { draftOf, isBeingSent, submitSurvey } from './submission/submitSurvey';
import { surveyOf } from './submission/surveyOf';
import { isArrived, isSubmitted, type SurveyedItem } from './submissions';

interface Props {
  item: SurveyedItem;
  withInstructions?: boolean;
  /** The answers are sent, or wait on the device. */
  onSubmitSuccess: () => void;
  /** They are not, and are there again at the next opening. */
  onSubmitFailure?: () => void;
  /** Offers "Not Now". */
  onSkip?: () => void;
}

/** The survey about a session, with its buttons. */
export function SessionSurvey({ item, withInstructions, onSubmitSuccess, onSubmitFailure, onSkip }: Props) {
  // Bound to the id, so a new object for the same session doesn't discard the form.
  const form = useMemo(() => formOf(item), [item.Id]);
  const [isSending, setSending] = useState(() => isBeingSent(item));
  useLayoutEffect(() => form?.follow(draftOf(item)), [form]);
  const isOpen = useRef(true);
  useLayoutEffect(() => {
    if (form && isBeingSent(item)) submit(form); // Whoever comes back meanwhile sees what becomes of it.
    return () => {
      isOpen.current = false;
    };
  }, []);
  const isAnsweredHere = isSubmitted(item) && !isArrived(item);
  useEffect(() => {
    // While sending, `submit` reports the success itself; without this check it would be reported
    // twice.
    if (isAnsweredHere && !isSending) onSubmitSuccess();
  }, [isAnsweredHere]);
  if (!form) return null;
  // Stands after the hooks, whose order must not change between renders. While sending, the form
  // stays, as the answers that arrive may be its own.
  if (isArrived(item) && !isSending) return <Answered onSkip={onSkip} />;

  async function submit(answers: SurveyForm) {
    setSending(true);
    const outcome = await submitSurvey(item, answers);
    if (!isOpen.current) return;
    // `isSending` stays true, so nothing can be sent again before the caller closes the survey.
    if (outcome === 'done') return onSubmitSuccess();
    setSending(false);
    // Any other outcome just unlocks the form for another try.
    if (outcome === 'failed') onSubmitFailure?.();
  }

  return (
    <>
      <SurveyFields form={form} readOnly={isSending} withInstructions={withInstructions} />
      <div class="surveyButtons">
        {onSkip && (
          <button type="button" class="nicButtonMinor skipButton" onClick={onSkip}>
            {getMessage('NotNow', 'Not Now')}
          </button>
        )}
        <button type="button" class="nicButtonMajor submitButton" disabled={isSending} onClick={() => submit(form)}>
          {isSending ? getMessage('Processing') : getMessage('Submit', 'Submit')}
        </button>
      </div>
    </>
  );
}

/** On another device. */
const Answered = ({ onSkip }: Pick<Props, 'onSkip'>) => (
  <>
    <p role="alert">{getMessage('SurveyHasBeenAnswered', 'Your answers have been sent.')}</p>
    {onSkip && (
      <div class="surveyButtons">
        <button type="button" class="nicButtonMajor" onClick={onSkip}>
          {getMessage('Ok', 'OK')}
        </button>
      </div>
    )}
  </>
);

function formOf(item: SurveyedItem) {
  const survey = surveyOf(item);
  return survey && new SurveyForm(survey);
}
