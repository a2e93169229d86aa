/*
 * Draws one slot of the diary as a row: the status mark and the times, then the content, then the
 * buttons for requests. Which parts appear depends on the record, on the component's settings and
 * on whether the model says the diary is the attendee's own. The parts keep no state themselves;
 * accepting, declining, rating and requesting are handed to the model.
 */
import { useComputed } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { shorten } from '../../../core/shorten';
import { currentTimeIsAfter } from '../../../core/time/DateHelper';
import { getFormattedTime } from '../../../core/time/EventDates';
import type { Meeting } from '../../../data/records/meetings';
import { notebook } from '../../../subjects/notes/MeetingNotesHelper';
import { asShown, nameOf } from '../../../subjects/people/appearance';
import { Icon } from '../../../ui/Icon';
import { meetingTypeText, nameText, preScheduledText } from '../labels';
import { isBusy } from '../MeetingHelper';
import type { MeetingsModel } from '../MeetingsModel';
import { Stars } from '../Stars';
import { statusColour } from './statusColour';
import './MeetingRow.css';

const NOTE_LENGTH = 40;

/**
 * The row hands both on unchanged to its content and its request buttons, which therefore share
 * these props.
 */
interface Props {
  item: Meeting;
  model: MeetingsModel;
}

/** One slot of the diary: a meeting, or free or blocked time. */
export function MeetingRow({ item: meeting, model }: Props) {
  const { IsMeeting, StartTime, EndTime } = meeting;
  // The colour alone tells a screen reader nothing, so this text labels the mark. Where it is
  // empty the mark is hidden from screen readers instead.
  const status = statusText(meeting);
  return (
    <div class="meetingRow">
      <span
        class="meetingRow__status"
        style={{ background: statusColour(meeting) }}
        role="img"
        aria-label={status}
        aria-hidden={!status}
      />
      <p class="meetingRow__times">
        {StartTime && <strong>{getFormattedTime(StartTime)}</strong>}
        {EndTime && <span class="greyFont">{getFormattedTime(EndTime)}</span>}
      </p>
      <span class="meetingRow__divider" />
      <Content item={meeting} model={model} />
      {model.isOwn && model.card.component.EnableMeetingRequests && <Requests item={meeting} model={model} />}
      {IsMeeting && <Icon css="fas fa-angle-right rightArrow" />}
    </div>
  );
}

/** What the colour tells beyond the name of the slot. */
function statusText({ NoShow, MeetingStatus, Blocked }: Meeting) {
  // Tested first, as in `statusColour`, so that a confirmed meeting with `NoShow` set is both
  // coloured and read out as a no-show.
  if (NoShow) return getMessage('NoShow', 'No Show');
  // A status from the record wins over `Blocked`. A slot with neither gives an empty text: its
  // name already stands in the row.
  return MeetingStatus || (Blocked && nameText('Blocked')) || '';
}

function Content({ item: meeting, model }: Props) {
  // Nearly every field is optional and leaves no empty element behind when missing. `Rating` is
  // tested for being a number rather than for being truthy, so a rating of 0 still shows the
  // stars, while null or undefined leaves them out.
  const { GapName, Name, Details, CoExhibitors, Stand, TableName, MeetingType, Rating, MeetingId } = meeting;
  // Notes are looked up by `MeetingId`, not by the `Id` that keys the row in the list.
  const notes = notebook.textOf(MeetingId ?? '');
  return (
    <div class="meetingRow__content">
      {GapName && <p class="meetingRow__gap">{GapName}</p>}
      <h3 class="agendaHeading" aria-level={2} dir="auto">
        {/* The row takes taps anywhere; keyboards and screen readers need a button. */}
        {meeting.IsMeeting ? (
          <button type="button" data-part="open">
            {nameText(Name)}
          </button>
        ) : (
          nameText(Name)
        )}
      </h3>
      {Details && <p dir="auto">{Details}</p>}
      {meeting.SharedMeetingNames?.map(asShown).map((person, index) => (
        <p key={index}>
          <strong>{nameOf(person)}</strong>
          <br />
          {person.Organization}
        </p>
      ))}
      {CoExhibitors && <p>{CoExhibitors}</p>}
      <p class="meetingRow__labels">
        {Stand && <span class="standBadge">{Stand}</span>}
        {TableName && <span>{TableName}</span>}
        {MeetingType && <span class="greyFont">{meetingTypeText(MeetingType)}</span>}
        {meeting.PreScheduledMeeting && <span class="greyFont">{preScheduledText()}</span>}
      </p>
      {model.isOwn && model.card.component.EnableStarRatings && typeof Rating === 'number' && (
        <Stars rating={Rating} onRate={(stars) => model.rate(meeting, stars)} />
      )}
      {notes && (
        <p class="horizontalGrid">
          <Icon css="fas fa-edit bodyIcon" />
          <span dir="auto">{shorten(notes, NOTE_LENGTH)}</span>
        </p>
      )}
    </div>
  );
}

/** What the attendee can answer to a request, and how they ask for a meeting themselves. */
function Requests({ item: meeting, model }: Props) {
  const { Name, RequestedMeeting, MeetingStatus } = meeting;
  // Accept, decline and request all go by the same check, so while it holds for this slot none of
  // them can be pressed.
  const disabled = isBusy(meeting);
  // Both conditions are needed: a slot with status 'Requested' and `RequestedMeeting` set shows
  // neither accept nor decline, and a confirmed one has nothing left to answer.
  const isAsked = !RequestedMeeting && MeetingStatus === 'Requested';
  return (
    <span class="meetingRow__requests">
      {isAsked && (
        <IconButton
          icon="fas fa-check meetingRow__accept"
          label={getMessage('AcceptMeeting', 'Accept Meeting')}
          disabled={disabled}
          onClick={() => model.accept(meeting)}
        />
      )}
      {isAsked && (
        <IconButton
          icon="fas fa-times meetingRow__decline"
          label={getMessage('DeclineMeeting', 'Decline Meeting')}
          disabled={disabled}
          onClick={() => model.decline(meeting)}
        />
      )}
      {Name === 'Free' && model.card.component.PortalSiteUrl && <RequestButton item={meeting} model={model} />}
    </span>
  );
}

/** Until the slot is over. */
function RequestButton({ item: meeting, model }: Props) {
  // The computed passes on only the answer, so a change in what it reads draws the button again
  // only when that answer flips. It compares the UTC end, which the shift to the attendee's time
  // in the list must leave meaning the same instant.
  const isOver = useComputed(() => currentTimeIsAfter(meeting.EndDateTimeUtc));
  if (isOver.value) return null;
  return (
    <IconButton
      icon="far fa-calendar-plus"
      label={getMessage('RequestMeeting', 'Request Meeting')}
      disabled={isBusy(meeting)}
      onClick={() => model.request(meeting)}
    />
  );
}

/**
 * What `IconButton` needs beyond a plain button: it shows no words, so `label` is the only name
 * that assistive technology can read out.
 */
interface IconButtonProps {
  /**
   * CSS classes, not only the icon's own: accept and decline add one of the row's classes here.
   */
  icon: string;
  label: string;
  disabled: boolean;
  /**
   * The result is ignored, so a handler may return anything, a promise included.
   */
  onClick(): unknown;
}

/**
 * The rest of the props, `disabled` and `onClick`, go straight to the button element.
 */
const IconButton = ({ icon, label, ...button }: IconButtonProps) => (
  <button type="button" aria-label={label} {...button}>
    <Icon css={icon} />
  </button>
);
