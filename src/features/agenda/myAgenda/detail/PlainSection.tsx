interface Props {
  title: string | null;
  text: string | null | undefined;
}

/** A section whose text is no markup. */
export function PlainSection({ title, text }: Props) {
  if (!text) return null;
  return (
    <section>
      <h3 class="sectionTitle">{title}</h3>
      <p class="font14">{text}</p>
    </section>
  );
}
