/*
 * Joins live presentations to the rest of the platform. It builds Presenters from the rooms and
 * chats of other features, gives attendees access to the tables, takes their requests from a queue
 * and relays their messages over the hub. The desk's page gathers its data from Presenters and
 * from the live questions, and its form comes back through a table of buttons. Once started, a
 * regular round lets in those whose requests the queue has left in memory.
 */
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import { READ } from '../../storage/sharedAccess';
import { chatFeature } from '../chat/chatFeature';
import { press } from '../host/Desk';
import { liveQuestionsFeature } from '../liveQuestions/liveQuestionsFeature';
import { roomsFeature } from '../rooms/roomsFeature';
import { makeRounds, paceOf } from '../rooms/ushers';
import { demoRows } from './demoPresentations';
import { PresentationsSection } from './PresentationsSection';
import { PresenterDesk, TOOLS } from './PresenterDesk';
import { Presenters, TABLES } from './Presenters';

/**
 * The button on the desk says 20 seconds in words, so the two have to change together.
 */
const LATE_MS = 20_000;

/** Exhibitors present live, and somebody plays them. */
export const presentationsFeature: Feature<Presenters> = (event) => {
  const { hub, tokens, storage } = event;
  const rooms = event.stateOf(roomsFeature);
  const desk = event.stateOf(liveQuestionsFeature);
  const presenters = new Presenters(event, rooms, event.stateOf(chatFeature));
  const rows = demoRows(event);
  // The presentations among the starting rows, without the visitors, for the list that is drawn
  // while the storage is not running.
  const planned = rows.filter(({ prefix }) => prefix === TABLES.presentations).map(({ row }) => row);

  async function drawDesk(id: string) {
    // The three reads don't depend on each other. If the presentation is gone, `find` refuses and
    // no desk is drawn.
    const [presentation, people, questions] = await Promise.all([
      presenters.find(id),
      presenters.participants(id),
      desk.questionsIn(id),
    ]);
    return (
      <PresenterDesk
        presentation={presentation}
        hostName={presenters.hostOf(presentation).DisplayName}
        isComing={presenters.isComing(id)}
        pace={presenters.paceOf(id)}
        people={people}
        nameOf={({ RowKey }) => rooms.entrantOf(RowKey).name}
        questions={questions}
        isModerated={desk.isModerated(id)}
      />
    );
  }

  return {
    state: presenters,
    attendeeStorage: {
      ExhibitionTableStorageConfiguration: {
        ExhibitionPresentationAttendeeSasToken: tokens.table(TABLES.presentations, READ),
        // They count each other, so they read all rows: a room token in them is a `personalToken`.
        ExhibitionPresentationParticipantSasToken: tokens.shared(TABLES.participants, 'seats'),
        ExhibitionPresentationQuestionSasToken: tokens.table('lepq', READ),
        ExhibitionPresentationQuestionWriteSasToken: tokens.shared('lepq', 'questions'),
        ...tokens.ownQueue('ExhibitionPresentation', 'exhibition-presentations'),
      },
    },
    rows,
    queues: { 'exhibition-presentations': (asked, sender) => presenters.ask(asked, sender) },
    hubs: {
      [PORTAL_HUB]: {
        ...hub.relaying('exhibitionPresentationParticipantUpdated'),
        ...hub.relayingOwn('presentationParticipantHandRaised'),
      },
    },
    // The storage starts when somebody needs it; until then it is what stands in it from the beginning.
    section: async () => <PresentationsSection presentations={storage.running ? await presenters.all() : planned} />,
    pages: { presenter: drawDesk },
    forms: { presenter: (form) => press(form, buttonsOf(presenters, form)) },
    // Without these rounds late hosts would not arrive and requests would stay in memory; only
    // admitting by hand would work.
    start: () => makeRounds('Letting people into presentations', () => presenters.work()),
  };
};

/**
 * The keys are the names on the desk's buttons. Each value is a function, so building the table
 * does nothing yet.
 */
function buttonsOf(presenters: Presenters, form: URLSearchParams) {
  const field = (name: string) => form.get(name) ?? '';
  const [id, contactId] = [field('sessionId'), field('contactId')];
  return {
    come: () => presenters.come(id),
    comeLate: () => presenters.comeIn(id, LATE_MS),
    end: () => presenters.end(id),
    disappear: () => presenters.disappear(id),
    pace: () => presenters.setPace(id, paceOf(form)),
    // An empty field counts as 0 and sends all made-up visitors offline.
    seat: () => presenters.seat(id, Number(field('visitors'))),
    admit: () => presenters.admitByHand(id, contactId),
    remove: () => presenters.remove(id, contactId),
    lowerHand: () => presenters.lowerHands(id, [contactId]),
    mute: () => presenters.mute(id, contactId),
    // The field is tested as text, so an empty one keeps the times while "0" moves the beginning
    // to now.
    change: () => presenters.change(id, changesIn(form), field('begins') ? Number(field('begins')) : undefined),
    withdraw: () => presenters.withdraw(id),
    say: () => presenters.say(id, field('text')),
  };
}

/**
 * Browsers leave unticked boxes out of a form, so presence is what counts, and a cleared box is
 * written as false instead of being skipped.
 */
const changesIn = (form: URLSearchParams) => ({
  Topic: form.get('topic'),
  Format: form.has('webinar') ? 1 : 2,
  ...Object.fromEntries(TOOLS.map(([name]) => [name, form.has(name)])),
});
