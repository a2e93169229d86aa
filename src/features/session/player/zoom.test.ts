/*
 * Builds a Zoom address from values full of reserved characters and parses it again, to see that
 * each one survives.
 */
import { expect, test } from 'vitest';
import { meetingUrlOf } from './zoom';

test('Zoom’s page gets each value whole, and never the attendee’s token', () => {
  const meeting = { Signature: 'a+b/c=', ApiKey: 'key', Password: 'x&userName=#' };
  const attendee = { Id: 'me', SessionId: 'secret', FirstName: 'Ida', LastName: 'Ø', Email: 'i+d@a.org' };
  // The token's name is in mixed case here, and the address ends in a bare '#'.
  const page = 'https://app.test/?id=1&AttendeeAppToken=secret&slug=a#';
  // The page doubles as the base, which lets a relative address be parsed too.
  const { searchParams } = new URL(meetingUrlOf(meeting, { Id: 's', StreamId: '5' }, attendee, page), page);
  expect([...searchParams]).toEqual([
    ['leaveUrl', 'https://app.test/?id=1&slug=a'],
    ['signature', 'a+b/c='],
    ['streamId', '5'],
    ['userName', 'Ida Ø'],
    ['apiKey', 'key'],
    ['userEmail', 'i+d@a.org'],
    ['password', 'x&userName=#'],
  ]);
});
