import { useEffect, useRef } from 'preact/hooks';
import { moveFocus } from '../../ui/focus';
import { Markup } from '../../ui/Markup';
import type { Decoration } from './form/parts';
import { Question } from './form/Question';
import type { SurveyForm } from './SurveyForm';
import './form/form.css';

interface Props {
  form: SurveyForm;
  /** Somebody else's answers, or a question that has been closed. */
  readOnly?: boolean;
  withInstructions?: boolean;
}

/** The one way to draw questions. The buttons under them are the caller's. */
export function SurveyFields({ form, readOnly, withInstructions }: Props) {
  const element = useRef<HTMLFieldSetElement>(null);
  const failedChecks = form.failedChecks.value;

  useEffect(() => {
    const missing = element.current?.querySelector('.surveyQuestion--missing');
    missing?.scrollIntoView(); // from its top: on a low screen it may not fit
    moveFocus(missing?.querySelector<HTMLElement>('input, textarea'));
  }, [failedChecks]);

  return (
    <fieldset ref={element} class="surveyQuestionDetails" disabled={readOnly}>
      {form.parts.map((part) => (
        <div key={part} style={{ textAlign: part.align }}>
          {part.is === 'question' ? (
            <Question field={part.field} marksMissing={failedChecks > 0} withInstructions={withInstructions} />
          ) : (
            <Between part={part} />
          )}
        </div>
      ))}
    </fieldset>
  );
}

function Between({ part }: { part: Decoration }) {
  if (part.is === 'image') return <img src={part.address} alt="" />;
  return (
    <>
      {part.is === 'heading' && part.heading && <Markup as="h2" class="surveyHeading" html={part.heading} />}
      <Markup class="infoContent" html={part.html} />
    </>
  );
}
