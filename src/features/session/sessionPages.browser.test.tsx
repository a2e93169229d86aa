/*
 * Runs the session's pages in a real browser and looks at the document they leave behind. Each
 * test first sets the app's configuration, then opens pages as covers or inside the cards of the
 * main view, and polls until the expected elements are there. Counting iframes tells how many
 * players exist and where they are. The later tests cover moving between cards, the separate
 * player and speakers pages, and markup in an overview that tries to leave its place.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, expect, test } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { UserDetails } from '../../core/records';
import type { Agenda } from '../../data/records/agenda';
import type { Card } from '../../navigation/cards/Card';
import { MainView } from '../../navigation/MainView';
import { CoveringPlace } from '../../navigation/Place';
import { leaveCovers } from '../../ui/layers/Cover';
import { LayersView } from '../../ui/layers/LayersView';
import { SessionInformation } from './information/SessionInformation';
import { SpeakersPage } from './information/SpeakersPage';
import { LiveStreamPage } from './player/LiveStreamPage';
import { SessionPage } from './SessionPage';
import { getTools } from './tools/getTools';

const ME: UserDetails = { Id: 'me', SessionId: '', AllowedToJoinSessionIds: ['s'] };
/**
 * Runs from 2020 to 2099, so the session is under way whenever the tests run. Its video is an icon
 * from the tests' own origin, which gives the player something to load without an outside service.
 */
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

/**
 * The configuration is set before the first render, because pages read the attendee and the
 * switches from it. Each name in agendas becomes an agenda component with that name as both id and
 * heading.
 */
function openEvent(UserDetails: UserDetails | null, switches = {}, agendas: string[] = []) {
  const MobileAppPreferences = { EventId: '', ApplicationName: '', NavigationOption: 'List', ...switches };
  const MobileAppComponents = agendas.map((Id) => ({ Id, Type: 'Agenda', Heading: Id }));
  setAppConfiguration({ WebApiUri: '', TenantAlias: '', MobileAppComponents, MobileAppPreferences, UserDetails });
  render(<LayersView />, document.body);
}

/**
 * Creating the place is enough to open it: the layers rendered by openEvent show it.
 */
const open = (Shown: typeof SessionInformation, item = ITEM) =>
  new CoveringPlace((place) => <Shown title="Information" item={item} componentId="a" place={place} />);
const count = (selector: string) => document.querySelectorAll(selector).length;

// Covers outlive a test otherwise, and their iframes and buttons would be counted in the next one.
afterEach(leaveCovers);

/**
 * Has something for each tool that depends on the item: polls, questions, sponsors and a speaker's
 * handout.
 */
const EVERYTHING: Agenda = {
  ...ITEM,
  EnableLivePolling: true,
  EnableLiveQuestions: true,
  ExhibitorSponsors: [{ Id: 'e' }],
  SessionSpeakers: [{ Id: 'p', PresentationAttachedDocuments: [{ Id: 'd' }] }],
};
const SWITCHED_ON = { EnableDiscussionForumForSessions: true, EnableSponsorRequestInfo: true };
/**
 * Shut out from polls and questions of this one session by its id, although the item has both
 * enabled.
 */
const BARRED = { ...ME, NoLivePollAccessSessionIds: ['s'], NoLiveQuestionAccessSessionIds: ['s'] };

// Each row takes something away. The barred attendee loses polls and questions through the lists,
// forum and sponsors through the missing switches. The plain item has no polls, questions,
// sponsors or handouts to offer. Without an attendee only the speakers remain.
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
  // The second page takes the playing away from the first, so no iframe is left and both pages
  // offer to join again.
  await expect.poll(() => [count('iframe'), count('#joinSessionButtonContainer')]).toEqual([0, 2]);
});

test('a session goes on in sight beside another card, until one is joined there', async () => {
  openEvent(ME, { NavigationOption: 'BottomNavigation' }, ['one', 'two']);
  const cards = {
    Agenda: ({ card }: { card: Card }) => <SessionPage item={ITEM} componentId={card.component.Id} place={card} />,
  };
  // Rendered into the same body, the main view takes the place of the layers from openEvent.
  render(
    <div class="viewport">
      <MainView cards={cards} />
    </div>,
    document.body,
  );
  const open = (id: string) => document.querySelector<HTMLElement>(`.tabBar button[aria-label^=${id}]`)?.click();
  const join = () => document.querySelector<HTMLElement>('.card--shown #joinSessionButton')?.click();
  // All players, those in the shown card, and those floating. [1, 0, 1] is thus a single player
  // that floats beside another card.
  const players = () => [count('iframe'), count('.card--shown iframe'), count('.playerArea--floating iframe')];
  const first = () => document.querySelector('iframe');

  await expect.poll(() => count('#joinSessionButton')).toBe(1);
  join();
  await expect.poll(players).toEqual([1, 1, 0]);
  // Kept to compare by identity later: a new iframe would match the same counts but start its
  // video over.
  const player = first();
  open('two');
  await expect.poll(() => count('.card--shown #joinSessionButton')).toBe(1);
  expect([players(), first()]).toEqual([[1, 0, 1], player]);
  const [below, card] = ['.playerArea--floating', '.card--shown'].map((css) => document.querySelector(css));
  // The floating player begins exactly where the shown card ends, so neither covers the other.
  expect(below?.getBoundingClientRect().top).toBe(card?.getBoundingClientRect().bottom);

  // Joining in the second card takes over from the first. There is still one player, now in the
  // shown card, and it floats in its turn once the first card is opened again.
  join();
  await expect.poll(players).toEqual([1, 1, 0]);
  open('one');
  await expect.poll(players).toEqual([1, 0, 1]);
  document.querySelector<HTMLElement>('.floatingButtons [aria-label=Close]')?.click();
  await expect.poll(players).toEqual([0, 0, 0]);
});

test('the player and the speakers have pages of their own', async () => {
  openEvent(ME);
  open(LiveStreamPage);
  open(LiveStreamPage, { ...ITEM, LiveStreamApiMode: 'Interactive' });
  open(SpeakersPage);
  await expect.poll(() => document.querySelector('.sessionSpeaker')?.textContent).toContain('Ada Oak');
  // Both player pages have their container, but the 'Interactive' item yields no source, so only
  // one iframe appears.
  expect([count('#liveStreamPlayerContainer'), count('#liveStreamPlayerContainer iframe')]).toEqual([2, 1]);
});

test.each([SessionPage, SessionInformation])('an overview can’t lie over the page (%#)', async (Shown) => {
  openEvent(ME);
  // Styled to cover the whole window and to lie above everything else, if its position were taken
  // from the page.
  const Overview = '<p style="position: fixed; inset: 0; z-index: 9999; margin: -900px">Sign in again</p>';
  open(Shown, { ...ITEM, Overview });
  await expect.poll(() => count('.infoContent p')).toBe(1);
  // A point near the top must still hit the toolbar. Waiting for the paragraph first makes sure
  // that the overview has been drawn by then.
  await expect.poll(() => document.elementFromPoint(200, 20)?.closest('.toolbar')).toBeTruthy();
});
