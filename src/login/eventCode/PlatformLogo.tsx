/** A name badge on its lanyard. */
export function PlatformLogo({ label }: { label: string }) {
  // The role and the label make the drawing one named image for a screen reader. The evenodd rule
  // leaves the inner outlines of the last path open as holes, so the background shows through
  // them.
  return (
    <svg class="platformLogo" viewBox="0 0 96 112" fill="currentColor" role="img" aria-label={label}>
      <path d="M22 0h13l16 33h-9zM74 0H61L45 33h9z" opacity=".5" />
      <path d="M42 30h12v10H42z" />
      <path
        fill-rule="evenodd"
        d="M26 38h44a10 10 0 0 1 10 10v52a10 10 0 0 1-10 10H26a10 10 0 0 1-10-10V48a10 10 0 0 1 10-10zm15 6.5a3 3 0 0 0 0 6h14a3 3 0 0 0 0-6zM48 56a9.5 9.5 0 1 0 .01 0zM31 91.5c0-9 7-13.5 17-13.5s17 4.5 17 13.5a3 3 0 0 1-3 3H34a3 3 0 0 1-3-3z"
      />
    </svg>
  );
}

/** The platform's name in its own letters. */
export function PlatformTextLogo({ label }: { label: string }) {
  // The letters are strokes, not text, so they need no font and take the colour of the surrounding
  // text. The label is all that a screen reader gets of them.
  return (
    <svg class="platformTextLogo" viewBox="0 0 158 36" role="img" aria-label={label}>
      <path
        d="M4 10l10 22 10-22M44 10a11 11 0 1 0 .1 0M66 32V10M66 20q1-10 12-10M90 3v29M123 10v22M123 21a11 11 0 1 0-22 0 11 11 0 0 0 22 0M135 32V10M135 20a9.5 9.5 0 0 1 19 0v12"
        fill="none"
        stroke="currentColor"
        stroke-width="5"
        stroke-linecap="round"
        stroke-linejoin="round"
      />
    </svg>
  );
}
