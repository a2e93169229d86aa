/*
 * Ties the doors of the sessions and the entrance to the platform: requests, queue jobs and the
 * organiser's forms all end in the same two objects, and section and detailsOf read from them. The
 * phones feature must be there, since Entrance pushes its confirmations through it. What start
 * returns is the function that clears the confirmation timers.
 */
import type { Feature } from '../../Feature';
import { phonesFeature } from '../phones/phonesFeature';
import { CheckInSection } from './CheckInSection';
import { CHECK_IN_GROUP, CHECK_IN_JOB, Doors, type Passage } from './Doors';
import { Entrance, type EntranceAnswer } from './Entrance';

export const checkInFeature: Feature<{ doors: Doors; entrance: Entrance }> = (event) => {
  const doors = new Doors(event);
  const entrance = new Entrance(event, event.stateOf(phonesFeature));
  return {
    state: { doors, entrance },
    rest: {
      'GET Component/AutoEventCheckIn': ({ account, parameters }) =>
        entrance.checkIn(account, parameters.get('barcode')),
      'GET Component/GetAllowedToJoinSessionIds': ({ account }) => ({
        AllowedToJoinSessionIds: account.details.AllowedToJoinSessionIds ?? [],
        AgendaItemAcceses: doors.accessesOf(account),
      }),
    },
    personalGroups: [CHECK_IN_GROUP],
    attendeeStorage: {
      KelmoraAppServiceSettings: {
        CheckInAttendeeJobType: CHECK_IN_JOB,
        ...event.tokens.ownQueue('ExpressBackgroundJob', 'background-jobs'),
      },
    },
    queues: { 'background-jobs': (job, sender) => doors.receive(job, sender) },
    detailsOf: (account) => ({ AgendaItemAcceses: doors.accessesOf(account), CheckInDate: entrance.dateOf(account) }),
    section: () => <CheckInSection content={event.content} doors={doors} entrance={entrance} />,
    forms: {
      scanAttendee: (form) => doors.record(scannedPassage(form)),
      entranceAnswers(form) {
        for (const [contactId, answer] of form) entrance.answers.set(contactId, answer as EntranceAnswer);
      },
    },
    start: () => entrance.open(),
  };
};

/** The scanner at a session's door. */
function scannedPassage(form: URLSearchParams): Passage {
  const text = (name: string) => form.get(name) ?? '';
  // The pattern is there for its length, 16, which cuts seconds and the final Z: a time of
  // 07:08:09.123Z becomes 07:08+00:00. The fixed offset is right because toISOString gives UTC.
  const now = `${new Date().toISOString().slice(0, 'YYYY-MM-DDTHH:mm'.length)}+00:00`;
  return { ContactId: text('ContactId'), AgendaId: text('AgendaId'), Date: now, Action: text('Action') };
}
