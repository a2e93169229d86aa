/*
 * Connects the diaries with the apps and the organiser's desk: REST actions read and change
 * meetings, forms start and end them, and the portal has its own area. Diaries holds the meetings
 * and roomsFeature the video rooms, which are named by the meeting's id. Actions of attendees that
 * change a meeting go through changing, which finds it and checks whose it is. What the organiser
 * does is followed by a reconnect, so that the devices concerned read their diary again.
 */
import { jsonOf, membersOf, textOf } from '../../../src/core/outsideData';
import { MINUTE_MS } from '../../../src/core/time/wallClock';
import type { Feature } from '../../Feature';
import type { SignedInAction, SignedInCall } from '../../rest/actions';
import { Refusal } from '../../webServer';
import { roomsFeature } from '../rooms/roomsFeature';
import { type Arranged, isOn } from './Arranged';
import { Diaries } from './Diaries';
import { MeetingsSection } from './MeetingsSection';
import { missedMeetingsOf } from './missedMeetings';
import { answerPortal } from './portal';

/** Meetings that the organiser arranges: the attendees' diaries, and the video rooms of those without a table. */
export const meetingsFeature: Feature<Diaries> = (event) => {
  const { content, publication, hub } = event;
  const diaries = new Diaries(event);
  const rooms = event.stateOf(roomsFeature);

  // Wraps a list so that the caller gets one page of it. With start 20 and limit 10 these are the
  // entries 20 to 29; without a limit it is everything from start on.
  const listing =
    (listOf: (call: SignedInCall) => object[]): SignedInAction =>
    (call) => {
      const { parameters } = call;
      const start = Number(parameters.get('start'));
      const page = listOf(call).slice(start, start + Number(parameters.get('limit') ?? Number.POSITIVE_INFINITY));
      return publication.replyFor(parameters.get('componentId') ?? '', page);
    };

  /** Changes a meeting of the caller's. What `change` answers is the reply. */
  const changing =
    (change: (meeting: Arranged, call: SignedInCall) => unknown): SignedInAction =>
    (call) =>
      change(diaries.findOwn(call.parameters.get('meetingId'), call.account), call);

  // The first party is the one who asked, and can't answer their own request.
  function checkIsAsked({ parties }: Arranged, { account }: SignedInCall) {
    if (parties[0] === account.details.Id) throw new Refusal(403, 'The other one has to answer.');
  }

  /** Nothing tells devices of a changed diary: they read it whenever they connect. */
  function reconnect({ parties }: Arranged) {
    const { EventId } = content.configuration.MobileAppPreferences;
    // Only devices of the two parties are dropped; everybody else at the event stays connected.
    for (const device of hub.members(EventId)) if (parties.includes(device.contactId)) device.drop();
  }

  function end(meeting: Arranged) {
    // The end has to be set before the devices reconnect, or they would read a diary in which the
    // meeting still goes on. From this moment isOn is false, as it wants now to be less than end.
    meeting.end = Date.now();
    hub.send(meeting.id, 'prescheduledMeetingEndedAttendeeApp', { MeetingId: meeting.id });
    rooms.switchboard.end(meeting.id);
    reconnect(meeting);
  }

  return {
    state: diaries,
    rest: {
      'GET Component/GetGroupMembers': ({ account }) =>
        diaries.groupOf(account).map(({ ContactId, DisplayName }) => ({ Id: ContactId, Name: DisplayName })),
      'GET Component/GetMeetings': listing(({ account, parameters }) =>
        diaries.diaryFor(account, parameters.get('groupContactId')),
      ),
      'GET Component/GetMissedMeetings': listing(({ account }) => missedMeetingsOf(content, account)),
      'GET Component/MarkNoShow': changing((meeting) => {
        // Each call turns the mark round, so a second one takes it back. The reply is the new
        // state.
        meeting.noShow = !meeting.noShow;
        return meeting.noShow;
      }),
      'GET Component/MarkExhibitorNoShow': changing((meeting) => {
        meeting.exhibitorNoShow = !meeting.exhibitorNoShow;
        return meeting.exhibitorNoShow;
      }),
      'GET Component/RateMeeting': changing((meeting, { account, parameters }) => {
        // One rating for each person: a later one replaces the earlier, and that of the other
        // party stays.
        meeting.ratings = { ...meeting.ratings, [account.details.Id]: Number(parameters.get('rating')) };
      }),
      'GET Component/AcceptMeeting': changing((meeting, call) => {
        checkIsAsked(meeting, call);
        meeting.status = 'Confirmed';
      }),
      'GET Component/DeclineMeeting': changing((meeting, call) => {
        checkIsAsked(meeting, call);
        // A declined request isn't kept with another status but leaves the list, which frees its
        // time in both diaries.
        diaries.remove(meeting);
      }),
      /** Also for those whom somebody inside has invited. */
      'GET Component/GetPreScheduledMeetingRoomToken'({ account, parameters }) {
        const id = textOf(membersOf(jsonOf(parameters.get('json'))).meetingId);
        const meeting = diaries.arranged.find((other) => other.id === id);
        // This applies to known meetings alone; an id without a meeting goes on to the rooms,
        // which decide about it.
        if (meeting && !isOn(meeting)) throw new Refusal(403, 'This meeting is not on.');
        // The parties are admitted before the token is asked for. Others aren't admitted here and
        // depend on what the rooms answer.
        if (meeting?.parties.includes(account.details.Id)) rooms.admit(id, account.details.Id);
        return { token: rooms.tokenOnRequest(id, account) };
      },
    },
    areas: { 'meeting-portal': (request) => answerPortal(event, diaries, request) },
    section: () => <MeetingsSection event={event} diaries={diaries} rooms={rooms} />,
    forms: {
      startMeeting(form) {
        const parties = [form.get('attendee') ?? '', form.get('partner') ?? ''] as const;
        // Two missing fields both become empty text, so they are refused here too.
        if (parties[0] === parties[1]) throw new Refusal(400, 'It takes two to meet.');
        // The start is rounded down and the meeting is therefore on at once, while the end counts
        // from the exact time. Ten minutes begun at 14:03:40 run from 14:03:00 to 14:13:40.
        const start = Math.floor(Date.now() / MINUTE_MS) * MINUTE_MS;
        reconnect(diaries.arrange({ parties, start, end: Date.now() + Number(form.get('minutes')) * MINUTE_MS }));
      },
      runMeeting(form) {
        // Whatever is pressed other than "end" marks the exhibitor as a no-show. The mark is set,
        // not turned round, so pressing again changes nothing.
        const meeting = diaries.find(form.get('meeting'));
        if (form.get('do') === 'end') return end(meeting);
        meeting.exhibitorNoShow = true;
        reconnect(meeting);
      },
    },
  };
};
