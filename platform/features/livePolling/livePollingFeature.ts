/*
 * Connects the polling hub and the host's forms to one `Rounds` object: the hub methods pass the
 * whole call on, while the forms are first taken apart into plain values.
 */
import type { Feature } from '../../Feature';
import { POLLING_HUB, Rounds } from './Rounds';

export const livePollingFeature: Feature<Rounds> = (event) => {
  const rounds = new Rounds(event);
  const sessionOf = (form: URLSearchParams) => form.get('sessionId') ?? '';
  return {
    state: rounds,
    hubs: {
      [POLLING_HUB]: {
        fetchLiveFeedbackStatus: (call) => rounds.greet(call),
        submitQuestionPoll: (call) => rounds.takeAnswer(call),
        postLiveFeedback: (call) => rounds.takeFeedback(call),
      },
    },
    forms: {
      // The pattern matches from the first visible character of a line to its end. "Many", an
      // empty line and an indented "One" therefore give two options, Many and One.
      startRound: (form) =>
        rounds.start(sessionOf(form), form.get('question') ?? '', form.get('options')?.match(/\S.*/g) ?? []),
      stepRound: (form) => rounds.step(sessionOf(form), form.get('do') ?? ''),
      allowFeedback: (form) => rounds.allowFeedback(sessionOf(form), form.get('do') === 'on'),
    },
  };
};
