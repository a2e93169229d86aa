import { useEffect, useState } from 'preact/hooks';
import { whenBackOnline } from './connection';

/**
 * For a picture from the network: `picture && <img {...picture} />`. It is null while the picture is out of reach, and
 * asked for again when the network is back.
 */
export function useReachable(src: string | null | undefined | false) {
  const [missing, setMissing] = useState<string | null>(null);
  useEffect(() => (missing === null ? undefined : whenBackOnline(() => setMissing(null))), [missing]);
  return src && src !== missing ? { src, onError: () => setMissing(src) } : null;
}
