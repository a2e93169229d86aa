import type { Agenda } from '../../../data/records/agenda';

/** What fills the player before a session and after it. */

export interface Interlude {
  image: string | null;
  platform: string | null;
  ids: string[];
}

export const preSessionOf = (item: Agenda) =>
  interludeOf(item.PreOpeningVideoPlatform, item.PreOpeningVideoIds, item.PreOpeningStaticImageUrl);

export const postSessionOf = (item: Agenda) =>
  interludeOf(item.PostClosingDisplayType, item.PostClosingVideoIds, item.PostClosingStaticImageUrl);

function interludeOf(platform?: string | null, ids?: string | null, image?: string | null): Interlude {
  if (platform === 'YouTube' || platform === 'Vimeo') {
    return { image: null, platform, ids: (ids ?? '').replace(/\s/g, '').split(',').filter(Boolean) };
  }
  return { image: (platform === 'StaticImage' && image) || null, platform: null, ids: [] };
}

const FADE_MS = 3000;

export type Step = 'countdown' | 'loading' | 'appearing' | 'playing' | 'leaving';

/** How long each step takes. A video plays until it says that it has ended. */
export const STEP_MS: Record<Step, number | null> = {
  countdown: 2 * FADE_MS,
  loading: FADE_MS,
  appearing: FADE_MS,
  playing: null,
  leaving: FADE_MS,
};

export const BEFORE_SESSION: Step[] = ['countdown', 'loading', 'appearing', 'playing', 'leaving'];
export const AFTER_SESSION: Step[] = ['appearing', 'playing', 'leaving'];

/** Where a playlist that loops for ever stands after so many steps. */
export function positionAfter(stepsTaken: number, steps: Step[], ids: string[]) {
  const round = Math.floor(stepsTaken / steps.length);
  let id = ids[0];
  for (let played = 0; played < round; played++) id = ids[ids.indexOf(id ?? '') + 1] ?? ids[0];
  return { round, id, step: steps[stepsTaken % steps.length] ?? 'countdown' };
}
