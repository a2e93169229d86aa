import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, expect, test } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { UserDetails } from '../../core/records';
import type { Agenda } from '../../data/records/agenda';
import { CoveringPlace } from '../../navigation/Place';
import { leaveCovers } from '../../ui/layers/Cover';
import { LayersView } from '../../ui/layers/LayersView';
import { SpeakersPage } from './information/SpeakersPage';
import { LiveStreamPage } from './player/LiveStreamPage';
import { SessionPage } from './SessionPage';
import { getTools } from './tools/getTools';

const ME: UserDetails = { Id: 'me', SessionId: '', AllowedToJoinSessionIds: ['s'] };
const ITEM: Agenda = {
  Id: 's',
  AgendaItemId: 's',
  StartDateTimeUtc: '2020-01-01T00:00:00+00:00',
  EndDateTimeUtc: '2099-01-01T00:00:00+00:00',
  LiveStreamApiMode: 'LiveBroadcast',
  VideoType: 'EmbedPlatform',
  VideoId: `${location.origin}/resources/appIcons/icon.svg`,
  SessionSpeakers: [{ Id: 'p', FirstName: 'Ada', LastName: 'Oak' }],
};

function openEvent(UserDetails: UserDetails | null, switches = {}) {
  const MobileAppPreferences = { EventId: '', ApplicationName: '', NavigationOption: 'List', ...switches };
  setAppConfiguration({ WebApiUri: '', TenantAlias: '', MobileAppComponents: [], MobileAppPreferences, UserDetails });
  render(<LayersView />, document.body);
}

const open = (Shown: typeof SpeakersPage, item = ITEM) =>
  new CoveringPlace((place) => <Shown item={item} componentId="a" place={place} />);
const count = (selector: string) => document.querySelectorAll(selector).length;

afterEach(leaveCovers);

const EVERYTHING: Agenda = {
  ...ITEM,
  EnableLivePolling: true,
  EnableLiveQuestions: true,
  ExhibitorSponsors: [{ Id: 'e' }],
  SessionSpeakers: [{ Id: 'p', PresentationAttachedDocuments: [{ Id: 'd' }] }],
};
const SWITCHED_ON = { EnableDiscussionForumForSessions: true, EnableSponsorRequestInfo: true };
const BARRED = { ...ME, NoLivePollAccessSessionIds: ['s'], NoLiveQuestionAccessSessionIds: ['s'] };

test.each([
  [ME, SWITCHED_ON, EVERYTHING, 'LivePoll LiveQuestion DiscussionForum ContactSponsors SessionNotes Handouts Speakers'],
  [BARRED, {}, EVERYTHING, 'SessionNotes Handouts Speakers'],
  [ME, SWITCHED_ON, ITEM, 'DiscussionForum SessionNotes Speakers'],
  [null, SWITCHED_ON, EVERYTHING, 'Speakers'],
])('the tools follow attendee, event and item (%#)', (attendee, switches, item, types) => {
  openEvent(attendee, switches);
  expect(getTools(item, 'a').map(({ type }) => type)).toEqual(types.split(' '));
});

test('only the newest page of a session plays', async () => {
  openEvent(ME);
  open(SessionPage);
  await expect.poll(() => count('#joinSessionButtonContainer')).toBe(1);
  document.querySelector<HTMLElement>('#joinSessionButtonContainer button')?.click();
  await expect.poll(() => count('#sessionPlayerContainer iframe')).toBe(1);
  open(SessionPage);
  await expect.poll(() => [count('iframe'), count('#joinSessionButtonContainer')]).toEqual([0, 2]);
});

test('the player and the speakers have pages of their own', async () => {
  openEvent(ME);
  open(LiveStreamPage);
  open(LiveStreamPage, { ...ITEM, LiveStreamApiMode: 'Interactive' });
  open(SpeakersPage);
  await expect.poll(() => document.querySelector('.sessionSpeaker')?.textContent).toContain('Ada Oak');
  expect([count('#liveStreamPlayerContainer'), count('#liveStreamPlayerContainer iframe')]).toEqual([2, 1]);
});
