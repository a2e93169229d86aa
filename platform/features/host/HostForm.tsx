import type { ComponentChildren } from 'preact';

interface Props {
  /** The name of a feature's form. */
  action: string;
  sessionId: string;
  /** Whose desk it is: a presenter's has the same questions. */
  desk?: 'host' | 'presenter';
  fields?: Record<string, string>;
  children: ComponentChildren;
}

/** A form of a desk, which leads back there. */
export function HostForm({ action, sessionId, desk = 'host', fields, children }: Props) {
  return (
    <form class="row" method="post" action={`/organiser/${action}`}>
      {Object.entries({ page: `${desk}/${sessionId}`, sessionId, ...fields }).map(([name, value]) => (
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
