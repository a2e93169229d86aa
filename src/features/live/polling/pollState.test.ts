/*
 * Checks `nextState` by playing short courses of events from `WAITING` and comparing the stage
 * they end in, above all for repeated, late and mismatched events.
 */
import { expect, it } from 'vitest';
import { nextState, type PollEvent, type PollState, WAITING } from './pollState';

const EVENTS: Record<string, PollEvent> = {
  start: 'startQuestionPoll',
  warn: 'timeWarnQuestionPoll',
  end: 'endQuestionPoll',
  close: 'closeQuestionSubmission',
  remove: 'questionClosed',
  submit: 'submitted',
};

it.each<[string, PollState['stage']]>([
  ['start 1, warn 1, start 1', 'warned'],
  ['start 1, warn 2, end 2, close 2', 'open'],
  ['start 1, end 1, start 1, warn 1', 'closed'],
  ['start 1, close 1, start 1', 'closed'],
  ['start 1, submit 1, warn 1, end 1, close 1', 'sent'],
  ['start 1, end 1, submit 1', 'sent'],
  ['start 1, submit 1, start 2', 'open'],
  ['start 1, remove 2, submit 1, start 2', 'waiting'],
])('%s → %s', (course, stage) => {
  // A step such as "warn 2" gives an event and a poll id. In "start 1, warn 2" the id isn't the
  // current one, so the stage stays "open".
  const state = course.split(', ').reduce((before, step) => {
    const [name = '', id = ''] = step.split(' ');
    return nextState(before, EVENTS[name] as PollEvent, id);
  }, WAITING);
  expect(state.stage).toBe(stage);
});
