import { useEffect, useState } from 'preact/hooks';
import type { OpenAllocation } from '../OpenAllocation';

/**
 * Leaves a page when nothing is left to do there. A change can bring that about behind the attendee's back: they had
 * gone on before its answer came, or none came although the platform made the change.
 */
export function useLeavingOnce(opened: OpenAllocation, isDone: boolean) {
  const [wasDone] = useState(isDone);
  useEffect(() => {
    if (isDone && !wasDone) opened.goBack();
  }, [isDone]);
}
