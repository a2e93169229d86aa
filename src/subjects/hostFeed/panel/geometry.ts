export type PanelSize = 'minimized' | 'normal' | 'maximized';

export interface Area {
  width: number;
  height: number;
}

export interface Point {
  x: number;
  y: number;
}

const TOOLBAR_HEIGHT = 30;
const SHARES: Record<PanelSize, number> = { minimized: 0.3, normal: 0.8, maximized: 1 };
/** On a wide window the same shares would hide the app. */
const WIDEST_SHARED = 600;

/** Never higher than the window. */
export function areaOf(size: PanelSize, window: Area): Area {
  const widest = Math.min(window.width, (Math.max(0, window.height - TOOLBAR_HEIGHT) * 16) / 9);
  const width = SHARES[size] * (size === 'maximized' ? widest : Math.min(widest, WIDEST_SHARED));
  return { width, height: (width * 9) / 16 + TOOLBAR_HEIGHT };
}

/** How far the panel can go. */
function playOf(size: PanelSize, window: Area): Point {
  const { width, height } = areaOf(size, window);
  return { x: Math.max(0, window.width - width), y: Math.max(0, window.height - height) };
}

export function clamped({ x, y }: Point, size: PanelSize, window: Area): Point {
  const play = playOf(size, window);
  return { x: Math.max(0, Math.min(x, play.x)), y: Math.max(0, Math.min(y, play.y)) };
}

/** A panel in a corner is in the same corner when the phone has been turned. */
export function carriedOver(point: Point, size: PanelSize, before: Area, after: Area): Point {
  const { x, y } = clamped(point, size, before);
  const [from, to] = [playOf(size, before), playOf(size, after)];
  return { x: from.x && (x / from.x) * to.x, y: from.y && (y / from.y) * to.y };
}
