import type { ComponentChildren } from 'preact';

interface Props {
  /** The name of a feature's form. */
  action: string;
  sessionId: string;
  fields?: Record<string, string>;
  children: ComponentChildren;
}

/** A form of the host's desk, which leads back there. */
export function HostForm({ action, sessionId, fields, children }: Props) {
  return (
    <form class="row" method="post" action={`/organiser/${action}`}>
      {Object.entries({ page: `host/${sessionId}`, sessionId, ...fields }).map(([name, value]) => (
        <input key={name} type="hidden" name={name} value={value} />
      ))}
      {children}
    </form>
  );
}

/** Tells its form's action what to `do`. */
export const Do = ({ what, isMinor, children }: { what: string; isMinor?: boolean; children: string }) => (
  <button type="submit" name="do" value={what} class={isMinor ? 'minor' : undefined}>
    {children}
  </button>
);
