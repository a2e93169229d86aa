/** The signs that the attendee has to find in the browser's own menus. */

const LINE = { fill: 'none', stroke: 'currentColor', 'stroke-width': 2.5, 'stroke-linecap': 'round' } as const;

/**
 * Hidden from screen readers, because the text beside it names the button. The default size equals
 * the viewBox; a line of text can pass a smaller one, such as 18 by 20.
 */
export function ShareIcon({ width = 41, height = 45 }) {
  return (
    <svg class="browserIcon" width={width} height={height} viewBox="0 0 41 45" aria-hidden="true" {...LINE}>
      <path d="M14 16H8v24h25V16h-6M20.5 28V5M13 12l7.5-7.5L28 12" stroke-linejoin="round" />
    </svg>
  );
}

/**
 * At its default size one viewBox unit is one pixel, so the lines are 2.5 pixels wide.
 */
export function AddToHomeScreenIcon({ width = 57, height = 56 }) {
  return (
    <svg class="browserIcon" width={width} height={height} viewBox="0 0 57 56" aria-hidden="true" {...LINE}>
      <rect x="11.5" y="11" width="34" height="34" rx="8" />
      <path d="M28.5 20v16M20.5 28h16" />
    </svg>
  );
}
