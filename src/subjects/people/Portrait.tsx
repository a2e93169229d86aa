import { useState } from 'preact/hooks';

interface Props {
  photo: string | null | undefined;
  /** In pixels, wide and high. */
  size: number;
  class: 'avatarIcon' | 'avatar' | 'centeredAvatar';
}

/** A person's or a company's picture. Its place stays empty where there is none, or none without a network. */
export function Portrait({ photo, size, class: css }: Props) {
  const [missing, setMissing] = useState<string | null>(null);
  if (!photo || photo === missing) return <span class={css} />;
  return <img class={css} src={`${photo}?width=${size}&height=${size}`} alt="" onError={() => setMissing(photo)} />;
}
