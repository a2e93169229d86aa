/*
 * Draws a single question and passes what the attendee does back to its QuestionField. No answer
 * is kept here: the components read the field's signals while rendering, so a change to the field
 * redraws them. Question frames the text, the hint and the extra inputs, and hands the answer
 * itself to Options for a choice or to Typed for the rest.
 */
import { useId } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getFormattedDateString } from '../../../core/time/EventDates';
import { Markup } from '../../../ui/Markup';
import { isChoice } from './kinds';
import { LARGEST_NUMBER, type QuestionField } from './QuestionField';

interface Props {
  field: QuestionField;
  marksMissing: boolean;
  withInstructions?: boolean;
}

export function Question({ field, marksMissing, withInstructions }: Props) {
  const labelId = useId();
  const hintId = useId();
  const { Question: text, Instructions, ShowAdditionalFeedback } = field.question;
  // A failed check stays counted, so field.isMissing is read again here: the mark goes as soon as
  // an answer is given. SurveyFields finds the question to scroll to by the class that follows
  // from this.
  const isMissing = marksMissing && field.isMissing;
  // The hint is in the page only while the answer is missing, so its id is passed on only then.
  const describedBy = isMissing ? hintId : undefined;
  return (
    <fieldset class={isMissing ? 'surveyQuestion surveyQuestion--missing' : 'surveyQuestion'}>
      <legend id={labelId} dir="auto">
        <Markup as="span" html={text} />
        {field.isMandatory && <span class="requiredField">&nbsp;*</span>}
      </legend>
      {withInstructions && Instructions && <Markup class="surveyQuestion__instructions" html={Instructions} />}
      {isChoice(field.kind) ? (
        <Options field={field} describedBy={describedBy} />
      ) : (
        <Typed field={field} labelId={labelId} describedBy={describedBy} />
      )}
      {isMissing && (
        <p id={hintId} class="surveyQuestion__hint">
          {getMessage('AnswerRequired', 'This question needs an answer.')}
        </p>
      )}
      {ShowAdditionalFeedback && (
        <label class="surveyQuestion__feedback">
          {getMessage('AdditionalFeedback', 'Additional feedback')}
          <textarea
            rows={2}
            dir="auto"
            value={field.feedback.value}
            onInput={({ currentTarget }) => {
              field.feedback.value = currentTarget.value;
            }}
          />
        </label>
      )}
      {field.showsOther && (
        <input
          class="surveyQuestion__other"
          dir="auto"
          aria-label={getMessage('Other', 'Other')}
          placeholder={getMessage('Other', 'Other')}
          value={field.otherText.value}
          onInput={({ currentTarget }) => {
            field.otherText.value = currentTarget.value;
          }}
        />
      )}
    </fieldset>
  );
}

const FIRST_LETTER = 65;
const LETTERS = 26;
/**
 * Goes on past Z as the columns of a spreadsheet do: 0 gives A, 25 gives Z, and 26 gives AA, since
 * floor(26 / 26) - 1 is 0 and 26 % 26 is 0. Without the - 1 it would be BA.
 */
const letterOf = (index: number): string =>
  (index < LETTERS ? '' : letterOf(Math.floor(index / LETTERS) - 1)) +
  String.fromCharCode(FIRST_LETTER + (index % LETTERS));

interface AnswerProps {
  field: QuestionField;
  /** The id of the hint that an answer is missing. */
  describedBy: string | undefined;
}

/**
 * Listens for clicks, since a radio button that is already checked fires no change event, and
 * toggle() needs that second tap to take a choice back.
 */
function Options({ field, describedBy }: AnswerProps) {
  // Two forms with the same question can be open, and the browser would take their options for one group.
  const name = useId();
  return (
    <div class="surveyOptions">
      {field.options.map(({ value, label }, index) => (
        <label key={value} class="surveyOption">
          <input
            type={field.kind.input === 'one' ? 'radio' : 'checkbox'}
            name={name}
            value={value}
            checked={field.chosen.value.includes(value)}
            aria-describedby={describedBy}
            onClick={() => field.toggle(value)}
          />
          <span class="surveyOption__letter" aria-hidden="true">
            {letterOf(index)}
          </span>
          <Markup as="span" class="alphaLabel" html={label} />
        </label>
      ))}
    </div>
  );
}

function Typed({ field, labelId, describedBy }: AnswerProps & { labelId: string }) {
  const value = field.text.value;
  const shared = {
    name: field.question.QuestionId,
    value,
    'aria-labelledby': labelId,
    'aria-describedby': describedBy,
    'aria-required': field.isMandatory,
    // The field may store something other than what was typed: type() lowers a number that is too
    // large to LARGEST_NUMBER.
    onInput: ({ currentTarget }: { currentTarget: { value: string } }) => field.type(currentTarget.value),
  };
  switch (field.kind.input) {
    case 'lines':
      return <textarea {...shared} rows={4} dir="auto" />;
    case 'number':
      return <input {...shared} type="number" step="any" max={LARGEST_NUMBER} />;
    case 'date':
      return (
        <div class="surveyDate">
          <input {...shared} type="date" max="9999-12-31" />
          <span aria-hidden="true">{getFormattedDateString(value, null, 'MMMM D, YYYY')}</span>
        </div>
      );
    // Of the kinds, just 'line' ends up here, as Question sends both sorts of choice to Options.
    default:
      return <input {...shared} dir="auto" />;
  }
}
