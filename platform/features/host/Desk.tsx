import type { ComponentChildren } from 'preact';
import type { DirectoryEntry } from '../../EventContent';
import { Refusal } from '../../webServer';

/** What the pages share on which somebody plays the other side: a host, a team, a stand's staff, another attendee. */

interface DeskProps {
  title: string;
  children: ComponentChildren;
}

/** The parts marked `data-live` follow what happens at the event. */
export const Desk = ({ title, children }: DeskProps) => (
  <>
    <style dangerouslySetInnerHTML={{ __html: deskStyle }} />
    <h1>{title}</h1>
    <div class="desk">{children}</div>
    <script dangerouslySetInnerHTML={{ __html: deskScript }} />
  </>
);

interface FormProps {
  /** The name of a feature's form. */
  action: string;
  /** What it sends along. `page` is where it leads. */
  fields?: Record<string, string>;
  label?: string;
  children: ComponentChildren;
}

export const DeskForm = ({ action, fields = {}, label, children }: FormProps) => (
  <form class="row" method="post" action={`/organiser/${action}`} aria-label={label}>
    {Object.entries(fields).map(([name, value]) => (
      <input key={name} type="hidden" name={name} value={value} />
    ))}
    {children}
  </form>
);

/** Tells its form's action what to `do`. */
export const Do = ({ what, isMinor, children }: { what: string; isMinor?: boolean; children: string }) => (
  <button type="submit" name="do" value={what} class={isMinor ? 'minor' : undefined}>
    {children}
  </button>
);

interface ChoiceProps {
  label: string;
  name: string;
  people: DirectoryEntry[];
  /** The id of whom it begins with. */
  chosen?: string;
}

export const PersonChoice = ({ label, name, people, chosen }: ChoiceProps) => (
  <label>
    {label}
    <select name={name}>
      {people.map(({ ContactId, DisplayName }) => (
        <option key={ContactId} value={ContactId} selected={ContactId === chosen}>
          {DisplayName}
        </option>
      ))}
    </select>
  </label>
);

/** Carries out what the pressed button says. */
export function press(form: URLSearchParams, buttons: Record<string, () => unknown>) {
  const act = buttons[form.get('do') ?? ''];
  if (!act) throw new Refusal(400, 'The desk has no such button.');
  return act();
}

const deskStyle = `
  main { max-width: 80rem; }
  main > h1 { margin: 0; }
  .desk { display: grid; grid-template-columns: repeat(auto-fit, minmax(min(26rem, 100%), 1fr)); gap: 1.5rem; align-items: start; }
  .desk section + section { margin-top: 1.5rem; }
  .desk article { padding: .875rem 0; border-top: 1px solid #e4e7eb; overflow-wrap: anywhere; }
  .desk h3 { margin: 0; font-size: 1rem; white-space: pre-line; }
  .desk article p { margin: .125rem 0 .5rem; font-size: .875rem; }
  .desk .row { gap: .5rem; align-items: center; }
  .desk .row + div { margin-top: 1rem; }
  .desk .row input { flex: 1 1 9rem; width: auto; }
  .desk .row label { flex: 1 1 100%; }
  .desk label select { width: 100%; }
  .desk .row label:has([type=checkbox]) { display: flex; gap: .5rem; }
  .desk .row [type=checkbox] { flex: none; }
  .desk .minor { background: #fff; color: #1f6feb; }
  .desk mark { padding: 0 .5rem; border-radius: 1rem; background: #fdecc8; font-weight: 600; }
  .desk .breakoutRoom { margin-top: .5rem; padding: .25rem .75rem; border-radius: .5rem; background: #f5f7fa; }
  .desk .breakoutRoom .row { margin: .375rem 0; }
  .desk .breakoutRoom .row > span { flex: 1; }
  .desk .breakoutRoom .row input { flex: 0 0 4.5rem; width: 4.5rem; }
  .desk table { margin-bottom: .5rem; font-size: .875rem; }
  .desk td { padding-block: .125rem; }
  .desk td + td { width: 7rem; text-align: right; }
`;

/** Keeps the parts marked `data-live` up to date, except while the host is writing or pressing in one. */
const deskScript = `
  async function follow() {
    try {
      if (document.hidden) return;
      const fresh = new DOMParser().parseFromString(await (await fetch(location.href)).text(), 'text/html');
      for (const part of document.querySelectorAll('[data-live]')) {
        const next = fresh.getElementById(part.id);
        const isWriting = [...part.querySelectorAll('input, textarea')].some((field) => field.value !== field.defaultValue);
        const isBusy = isWriting || part.querySelector(':is(input, textarea, select):focus, button:active');
        if (next && !isBusy && next.innerHTML !== part.innerHTML) part.replaceWith(next);
      }
    } finally {
      setTimeout(follow, 1000);
    }
  }
  setTimeout(follow, 1000);
`;
