import type { ComponentChildren } from 'preact';
import { Refusal } from '../../webServer';

/** What the workers share that write room tokens into attendees' rows. The organiser can make them slow. */

const PACES = {
  prompt: { text: 'at once', delay: 0 },
  slow: { text: 'after 15 seconds', delay: 15_000 },
  late: { text: 'after 40 seconds', delay: 40_000 },
  never: { text: 'never', delay: Number.POSITIVE_INFINITY },
};

export type Pace = keyof typeof PACES;

const isPace = (name: string): name is Pace => Object.hasOwn(PACES, name);

export function paceOf(form: URLSearchParams) {
  const name = form.get('pace') ?? 'prompt';
  if (!isPace(name)) throw new Refusal(400, 'No such pace.');
  return name;
}

/** `since`: milliseconds since 1970. */
export const hasWaited = (since: number, pace: Pace) => pace === 'prompt' || since + PACES[pace].delay <= Date.now();

export const PaceChoice = ({ chosen, never = 'never' }: { chosen: Pace; never?: string }) => (
  <label>
    People get their room
    <select name="pace">
      {Object.entries(PACES).map(([pace, { text }]) => (
        <option key={pace} value={pace} selected={pace === chosen}>
          {pace === 'never' ? never : text}
        </option>
      ))}
    </select>
  </label>
);

const ROUND_MS = 500;

/** Never two rounds at once. Answers the function that ends it. */
export function makeRounds(what: string, round: () => Promise<unknown>) {
  let running: Promise<unknown> | undefined;
  const timer = setInterval(() => {
    running ??= round()
      .catch((failure: Error) => console.error(`${what}:`, failure.message))
      .finally(() => {
        running = undefined;
      });
  }, ROUND_MS);
  timer.unref();
  return () => {
    clearInterval(timer);
    return running;
  };
}

interface DropInProps {
  roomName: string;
  /** Whom to play, if not the usual guest. */
  as?: string;
  isPresenter?: boolean;
  children?: ComponentChildren;
}

/** Opens a window in which somebody plays one of those in the room. */
export const DropIn = ({ roomName, as = '', isPresenter, children = 'Drop in as a guest' }: DropInProps) => (
  <a
    href={`/guest.html?${new URLSearchParams({ room: roomName, as })}${isPresenter ? '&presenter' : ''}`}
    target="_blank"
    rel="noopener"
  >
    {children}
  </a>
);
