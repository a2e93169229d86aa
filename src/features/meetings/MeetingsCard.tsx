import { getMessage } from '../../core/app';
import type { Card } from '../../navigation/cards/Card';
import { useModel } from '../../navigation/cards/useModel';
import { ListCard, offlineText, RefreshButton } from '../../subjects/lists/ListCard';
import { currentGroup } from '../../subjects/meetings/diary';
import { DaySelector } from '../../subjects/selectors/DaySelector';
import { Selector, SelectorField, Selectors } from '../../subjects/selectors/Selector';
import { MeetingRow } from './list/MeetingRow';
import { MeetingsModel } from './MeetingsModel';

/** The diary of meetings that the organiser has arranged. */
export function MeetingsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new MeetingsModel(card));
  return (
    <ListCard
      model={model}
      row={MeetingRow}
      rowClass="meeting"
      hasButtons
      buttons={<RefreshButton model={model} />}
      emptyText={model.diary.value.isOpen ? getMessage('NoMeetings', 'There are no meetings yet.') : offlineText()}
    >
      <GroupSelector model={model} />
      <Selectors>
        <DaySelector choice={model.list.day} />
        <DiarySelector model={model} />
      </Selectors>
    </ListCard>
  );
}

function GroupSelector({ model }: { model: MeetingsModel }) {
  const members = model.members.value;
  if (members.length === 0) return null;
  return (
    <SelectorField
      name="groupFilter"
      label={getMessage('GroupMember', 'Group member')}
      options={members.map(({ Id, Name }) => ({ value: Id, text: Name }))}
      chosen={currentGroup}
      onChosen={() => model.changeGroupOption()}
    />
  );
}

function DiarySelector({ model: { list } }: { model: MeetingsModel }) {
  const diaries = list.diaries.value;
  if (diaries.length === 0) return null;
  return (
    <Selector
      name="diaryFilter"
      label={getMessage('Diary', 'Diary')}
      options={diaries.map((name) => ({ value: name, text: name }))}
      chosen={list.chosenDiary}
    />
  );
}
