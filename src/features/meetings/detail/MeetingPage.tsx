import { getMessage } from '../../../core/app';
import { getFormattedDateString, getFormattedTime } from '../../../core/time/EventDates';
import type { Meeting } from '../../../data/records/meetings';
import { Fact } from '../../../subjects/items/detailPieces';
import { useLatest } from '../../../subjects/lists/useLatest';
import { isAgreed } from '../../../subjects/meetings/diary';
import { MeetingParty } from '../../../subjects/meetings/MeetingParty';
import { CancelledMeeting, JoinMeetingButton } from '../../../subjects/meetings/MeetingStart';
import { mayTakeNotes } from '../../../subjects/notes/MeetingNotesHelper';
import { asShown } from '../../../subjects/people/appearance';
import { PersonRow } from '../../../subjects/people/Person';
import { ToolsList } from '../../../subjects/tools/ToolsList';
import { Page } from '../../../ui/pages/Pages';
import { meetingTypeText, nameText, preScheduledText } from '../labels';
import { isBusy, type NoShow } from '../MeetingHelper';
import type { MeetingsModel } from '../MeetingsModel';
import { Stars } from '../Stars';
import { MoreAboutParty } from './MoreAboutParty';
import './MeetingPage.css';

interface Props {
  meeting: Meeting;
  model: MeetingsModel;
}

/** A meeting of the diary. It follows what becomes of it. */
export function MeetingPage({ opened, model }: Pick<Props, 'model'> & { opened: Meeting }) {
  const meeting = useLatest(opened, model.find(opened.Id));
  const isCancelled = model.diary.value.lacks(opened.Id);
  const { component } = model.card;
  return (
    <Page title={getMessage('Details', 'Details')}>
      <article class="meetingPage">
        <Parties meeting={meeting} />
        <Occasion meeting={meeting} />
        {isCancelled && <CancelledMeeting />}
        {!isCancelled && isAgreed(meeting) && <JoinMeetingButton meeting={meeting} place={meeting.TableName} />}
        <Notes meeting={meeting} model={model} />
        {!isCancelled && <Verdict meeting={meeting} model={model} />}
        <MoreAboutParty party={meeting} component={component} />
      </article>
    </Page>
  );
}

function Parties({ meeting }: Pick<Props, 'meeting'>) {
  const { Name, CoExhibitors, Exhibitor, Position, Country } = meeting;
  return (
    <>
      <MeetingParty party={{ ...meeting, Name: nameText(Name) }}>
        {CoExhibitors && <p>{CoExhibitors}</p>}
        {Exhibitor === false && Position && <p>{Position}</p>}
        {Exhibitor === false && Country && <p>{Country}</p>}
      </MeetingParty>
      {meeting.SharedMeetingNames?.map(asShown).map((person, index) => (
        <PersonRow key={index} person={person} lines={['Name', 'Organization', 'Position']} size={70}>
          {person.Country && <span class="font14 greyFont">{person.Country}</span>}
        </PersonRow>
      ))}
    </>
  );
}

function Occasion({ meeting }: Pick<Props, 'meeting'>) {
  const { Stand, DateString, StartTime, EndTime, TableName, MeetingType, PreScheduledMeeting } = meeting;
  const times = [StartTime, EndTime].filter(Boolean).map((time) => getFormattedTime(time));
  return (
    <>
      {Stand && <span class="standBadge">{Stand}</span>}
      <Fact icon="fas fa-calendar-alt">{getFormattedDateString(DateString ?? '')}</Fact>
      {StartTime && <Fact icon="far fa-clock">{times.join(' - ')}</Fact>}
      {TableName && <Fact icon="fas fa-map-marker-alt">{TableName}</Fact>}
      {MeetingType && <p class="meetingType">{meetingTypeText(MeetingType)}</p>}
      {PreScheduledMeeting && <p class="meetingType">{preScheduledText()}</p>}
    </>
  );
}

const NOTES = { iconCssClass: 'far fa-sticky-note', container: 'meetingNotes', type: 'Notes' };

function Notes({ meeting, model }: Props) {
  if (!model.isOwn || !meeting.MeetingId || !mayTakeNotes()) return null;
  const tool = { ...NOTES, name: getMessage('Notes', 'Notes') };
  return <ToolsList tools={[tool]} onOpen={() => model.showNotes(meeting)} />;
}

/** What the attendee says about the meeting afterwards. */
function Verdict({ meeting, model }: Props) {
  return (
    <>
      {model.isOwn && model.card.component.EnableStarRatings && (
        <section>
          <h3 class="sectionTitle">{getMessage('RateMeeting', 'Rate Meeting')}</h3>
          <Stars rating={meeting.Rating} onRate={(stars) => model.rate(meeting, stars)} />
        </section>
      )}
      {model.isExhibitor ? (
        model.isOwn && <NoShowButton mark="NoShow" meeting={meeting} model={model} />
      ) : (
        <NoShowButton mark="ExhibitorNoShow" meeting={meeting} model={model} />
      )}
    </>
  );
}

/** Says whether the other party came. */
function NoShowButton({ mark, meeting, model }: Props & { mark: NoShow }) {
  return (
    <button
      type="button"
      class="nicButtonMinor"
      disabled={isBusy(meeting)}
      onClick={() => model.toggleNoShow(meeting, mark)}
    >
      {meeting[mark] ? getMessage('UndoNoShow', 'Undo No Show') : getMessage('MarkAsNoShow', 'Mark as No Show')}
    </button>
  );
}
