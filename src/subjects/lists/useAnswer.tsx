import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { everyFewMinutes, whenBehind } from '../../core/waiting/whenBehind';
import { offlineText } from './ListCard';

interface Asked<Answer> {
  /** Undefined while it is on its way, null when it didn't come. */
  answer: Answer | null | undefined;
  askAgain(): void;
}

interface Options {
  /** Others may change the answer while the page is open. */
  isRenewed?: boolean;
}

/** For a page that asks the platform for something when it opens. Asks again when the network returns. */
export function useAnswer<Answer extends object>(
  what: string,
  ask: () => Promise<Answer>,
  { isRenewed = false }: Options = {},
): Asked<Answer> {
  const [answer, setAnswer] = useState<Answer | null>();
  const [tries, setTries] = useState(0);
  const online = isOnline();
  useEffect(() => {
    if (answer) return;
    setAnswer(undefined);
    ask().then(
      (given) => setAnswer((known) => known ?? given),
      (error) => {
        logFailure(what, error);
        setAnswer((known) => known ?? null);
      },
    );
  }, [online, tries]);
  const hasAnswer = Boolean(answer);
  useEffect(() => {
    if (!isRenewed) return;
    const renew = () => ask().then(setAnswer, (error) => logFailure(what, error));
    // Without one, the effect above asks when the network returns.
    return hasAnswer ? whenBehind(renew) : everyFewMinutes(renew);
  }, [hasAnswer]);
  return { answer, askAgain: () => setTries(tries + 1) };
}

/** Stands in the answer's place when there is none. */
export function NoAnswer({ askAgain }: Pick<Asked<never>, 'askAgain'>) {
  return (
    <div class="list__empty">
      <p>{offlineText() ?? getMessage('UnableToLoadData', 'Unable to load data')}</p>
      {isOnline() && (
        <button type="button" class="nicButtonMinor" onClick={askAgain}>
          {getMessage('TryAgain', 'Try again')}
        </button>
      )}
    </div>
  );
}
