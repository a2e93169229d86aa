/*
 * Draws the desk at which somebody plays the host of a presentation: the host's presence, the
 * audience, the settings and the questions. It fetches nothing itself; the feature reads the rows
 * and passes them in as props. The forms go out under the action "presenter", and the name on the
 * pressed button selects the call on Presenters. A new button therefore needs an entry of the same
 * name in the feature's table of buttons.
 */
import { textOf } from '../../../src/core/outsideData';
import type { TableRow } from '../../storage/EventStorage';
import { Desk, Do } from '../host/Desk';
import { HostForm } from '../host/HostForm';
import type { QuestionRow } from '../liveQuestions/QuestionDesk';
import { QuestionsSection } from '../liveQuestions/QuestionsSection';
import { DropIn, type Pace, PaceChoice } from '../rooms/ushers';
import { startText } from './PresentationsSection';
import { roomNameOf } from './Presenters';

type Row = TableRow['row'];

interface Props {
  presentation: Row;
  hostName: string;
  /**
   * True between the order to come late and the arrival.
   */
  isComing: boolean;
  pace: Pace;
  /**
   * Those present now, the host included, whether admitted or still waiting.
   */
  people: Row[];
  /**
   * Participant rows hold no name, so it is looked up by the row's id.
   */
  nameOf(row: Row): string;
  questions: QuestionRow[];
  isModerated: boolean;
}

/** Where somebody plays the host of one presentation. */
export function PresenterDesk({ questions, isModerated, ...props }: Props) {
  // The questions and their moderation are taken out above, so what is spread into the parts is
  // just what PartProps allows.
  const { presentation } = props;
  return (
    <Desk title={textOf(presentation.Topic)}>
      <div>
        <Presence {...props} />
        <Audience {...props} />
      </div>
      <div>
        <Settings {...props} />
        <QuestionsSection
          sessionId={presentation.RowKey}
          desk="presenter"
          questions={questions}
          isModerated={isModerated}
        />
      </div>
    </Desk>
  );
}

type PartProps = Omit<Props, 'questions' | 'isModerated'>;

/**
 * Spread into each form of the desk. The presentation's id travels as sessionId, the field from
 * which the feature reads it.
 */
const formOf = ({ RowKey }: Row) => ({ action: 'presenter', sessionId: RowKey, desk: 'presenter' }) as const;

function Presence({ presentation, hostName, isComing, pace, people }: PartProps) {
  // The people have already been sifted by their last ping, so a host who has fallen silent for a
  // minute counts as gone and can be asked to come again.
  const isThere = people.some(({ IsHost }) => IsHost);
  return (
    <section id="presenter" data-live>
      <h2>{hostName}</h2>
      <p>
        {isThere ? <mark>at the stand</mark> : 'not there'}
        {isComing && ', on the way'} · {startText(presentation.StartDateTime)}
      </p>
      <HostForm {...formOf(presentation)}>
        {!isThere && <Do what="come">Come</Do>}
        {!isThere && !isComing && (
          <Do what="comeLate" isMinor>
            Come in 20 seconds
          </Do>
        )}
        {isThere && <Do what="end">End</Do>}
        {isThere && (
          <Do what="disappear" isMinor>
            Close the laptop
          </Do>
        )}
        <PaceChoice chosen={pace} never="when I admit them" />
        <Do what="pace" isMinor>
          Change
        </Do>
      </HostForm>
      {isThere && (
        <p>
          <DropIn roomName={roomNameOf(presentation.RowKey)} as={hostName} isPresenter>
            Stand before the camera
          </DropIn>
        </p>
      )}
    </section>
  );
}

/** Made-up visitors bring no card. */
const isReal = ({ AttendeeData }: Row) => Boolean(AttendeeData);

/**
 * Real visitors get a line each with their own buttons, while made-up ones appear as a number that
 * can be changed. With 38 made-up visitors and one real one the heading says 39 of 40, and the
 * field holds 38.
 */
function Audience({ presentation, people, nameOf }: PartProps) {
  // The host takes none of the seats.
  const audience = people.filter(({ IsHost }) => !IsHost);
  const real = audience.filter(isReal);
  const isHostThere = people.some(({ IsHost }) => IsHost);
  return (
    <section id="audience" data-live>
      <h2>{audience.length} of 40 seats taken</h2>
      {real.map((row) => (
        <Visitor key={row.RowKey} presentation={presentation} row={row} name={nameOf(row)} isHostThere={isHostThere} />
      ))}
      <HostForm {...formOf(presentation)}>
        <label>
          Made-up visitors
          <input name="visitors" type="number" min={0} value={audience.length - real.length} />
        </label>
        <Do what="seat" isMinor>
          Seat them
        </Do>
      </HostForm>
    </section>
  );
}

interface VisitorProps {
  presentation: Row;
  row: Row;
  name: string;
  isHostThere: boolean;
}

function Visitor({ presentation, row, name, isHostThere }: VisitorProps) {
  // Admitting somebody writes a room token into their row, so a row without one belongs to
  // somebody who still waits.
  const isWaiting = !row.RoomToken;
  // The visitor's id goes along, because the buttons for admitting, lowering, muting and removing
  // act on one person.
  return (
    <HostForm {...formOf(presentation)} fields={{ contactId: row.RowKey }}>
      <span>
        {name} {isWaiting && <small>waiting</small>} {row.IsHandRaised === true && <mark>hand raised</mark>}
      </span>
      {isWaiting && isHostThere && <Do what="admit">Admit</Do>}
      {row.IsHandRaised === true && <Do what="lowerHand">Lower hand</Do>}
      {!isWaiting && (
        <Do what="mute" isMinor>
          Mute
        </Do>
      )}
      <Do what="remove" isMinor>
        Send out
      </Do>
    </HostForm>
  );
}

/**
 * Each name is a column of the presentation, the name of a checkbox and a key that the feature
 * reads back from the form. An entry added here is therefore both drawn and saved.
 */
export const TOOLS = [
  ['EnableRaiseHand', 'Raise a hand'],
  ['EnableLiveQuestion', 'Ask questions'],
  ['EnableForumAndChat', 'Write in the forum'],
] as const;

/**
 * Three forms, so that writing in the forum or deleting does not send the settings along. An empty
 * beginning leaves the times as they are; the other settings are all written on each publishing,
 * whether changed or not.
 */
function Settings({ presentation }: PartProps) {
  return (
    <section>
      <h2>The presentation</h2>
      <HostForm {...formOf(presentation)}>
        <label>
          Topic
          <input name="topic" value={textOf(presentation.Topic)} required />
        </label>
        <label>
          Begins in so many minutes
          <input name="begins" type="number" placeholder="as planned" />
        </label>
        <label>
          <input name="webinar" type="checkbox" checked={presentation.Format === 1} /> Only the presenters are seen
        </label>
        {TOOLS.map(([name, text]) => (
          <label key={name}>
            <input name={name} type="checkbox" checked={presentation[name] === true} /> {text}
          </label>
        ))}
        <Do what="change">Publish</Do>
      </HostForm>
      <HostForm {...formOf(presentation)}>
        <input name="text" aria-label="Write in the forum" placeholder="Write in the forum" />
        <Do what="say">Write</Do>
      </HostForm>
      <HostForm {...formOf(presentation)} fields={{ page: '' }}>
        <Do what="withdraw" isMinor>
          Delete the presentation
        </Do>
      </HostForm>
    </section>
  );
}
