/** An icon of the icon font, by its style classes. Screen readers skip it: its button needs a text or a label. */
export function Icon({ css, color }: { css?: string | null; color?: string }) {
  return css ? <i class={css} style={{ color }} aria-hidden="true" /> : null;
}
