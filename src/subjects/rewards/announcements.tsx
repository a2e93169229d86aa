/*
 * Tells the attendee how a goal went: a box that waits for an answer explains a refusal, and a
 * sheet that slides in and out tells of a reward. A push carries only an item id and a message, so
 * its goal is first looked up among all games and then shown by the same toast. After that a
 * shared counter rises, which an open page can watch.
 */
import { signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import * as IconHelper from '../../core/theme/IconHelper';
import type { Gamification } from '../../data/records/gamification';
import { Icon } from '../../ui/Icon';
import { showBox } from '../../ui/layers/boxes';
import { Sheet } from '../../ui/layers/Sheet';
import { Markup } from '../../ui/Markup';
import { GoalIcon } from './GoalIcon';
import { allGames, firstGame } from './game';
import { getGoals } from './goals';
import './announcements.css';

const SLIDE_MS = 2000;
const TOAST_MS = 5000;
const TROPHY = { IconCss: 'fas fa-trophy-alt', IconColor: '#FFD700' };

/** Says why a goal has earned nothing. */
export function alert(goal: Gamification, message: string | null) {
  // Without a game the title is empty. Escape gives the same answer as the only button.
  showBox({
    title: firstGame()?.Heading ?? '',
    icon: <GameTile />,
    content: () => (
      <>
        <GoalIcon goal={goal} />
        <b dir="auto">{goal.Name}</b>
        <Markup html={message} />
      </>
    ),
    buttons: [{ id: 'ok', text: getMessage('Ok', 'Ok'), bold: true, hasFocus: true }],
    css: 'notificationPopup goalMessage',
    escapeButton: 'ok',
  });
}

function GameTile() {
  const game = firstGame();
  return (
    <span class="goalMessage__tile" style={{ '--tile': game?.IconBackgroundColor }}>
      <Icon css={IconHelper.getIconCss(game?.Icon)} color={game?.IconColor} />
    </span>
  );
}

/** Tells of a reward, and goes away by itself. `message` is markup, and stands in place of the goal's own words. */
export function toast(goal?: Gamification, message?: string, itemId?: string) {
  // The tap handler inside `draw` may refer to `sheet`, because it runs only after the constant
  // has been set.
  const sheet = new Sheet({
    css: 'toast-window rewardToast',
    label: getMessage('Points', 'Points'),
    slideInMs: SLIDE_MS,
    slideOutMs: SLIDE_MS,
    // A non-empty `message` wins over the goal's name and points. The item id `custom` brings the
    // trophy even if a goal is given.
    draw: () => (
      <button type="button" class="rewardToast__content" onClick={() => sheet.hide()}>
        <GoalIcon goal={itemId === 'custom' ? TROPHY : goal} />
        <span class="rewardToast__text" role="alert" dir="auto">
          {message ? <Markup as="span" html={message} /> : goal && <Earned goal={goal} />}
        </span>
        <Icon css="fas fa-times-circle rewardToast__close" />
      </button>
    ),
  });
  sheet.show();
  // The time runs from the start of the slide, so of the 5000 ms about 3000 remain for standing
  // still. A tap doesn't stop this timer, so `hide` can be called twice.
  setTimeout(() => sheet.hide(), TOAST_MS);
}

/**
 * A goal without points reads "+ 0", and one with 15 reads "+ 15", before the translated word.
 */
function Earned({ goal }: { goal: Gamification }) {
  return (
    <>
      <b class="defaultColor">{goal.Name}</b>
      <small>{`+ ${goal.Points ?? 0} ${getMessage('PointsCaps') ?? ''}`}</small>
    </>
  );
}

/** Counts the rewards that came by push, so that the game's open page can follow. */
export const pushedRewards = signal(0);

export async function onRewardPushed(itemId: string, message: string) {
  const goals = await Promise.all(allGames().map(getGoals));
  const goal = goals.flat().find(({ Id }) => Id === itemId);
  // A known goal is shown in its own words and the pushed message is dropped; the message is used
  // only when no game has the id.
  if (goal) toast(goal);
  else toast(undefined, message, itemId);
  // A count changes with each push, even when the same goal is rewarded twice in a row, so
  // watchers are told both times.
  pushedRewards.value += 1;
}
