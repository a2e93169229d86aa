/** An icon of the icon font, by its style classes. It is decoration: whoever shows it gives the name. */
export function Icon({ css, color }: { css?: string | null; color?: string }) {
  return css ? <i class={css} style={{ color }} aria-hidden="true" /> : null;
}
