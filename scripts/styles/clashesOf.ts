import { posix } from 'node:path';
import { type Floor, faultsOf } from '../floors/faultsOf';

/** A style sheet, by its path from `src/`. */
export interface Sheet {
  path: string;
  css: string;
}

interface Rule {
  path: string;
  name: string;
  /** Whether it holds wherever the class stands, rather than inside elements that the selector names too. */
  isForAll: boolean;
}

/**
 * A class name means the same in the whole app, so that two features can style each other's elements unawares. Where
 * that happens, a sentence each. A feature may adapt what it may import, inside elements of its own. `roles` are the
 * style sheets whose classes are for all to use and to adapt.
 */
export function clashesOf(floors: Floor[], sheets: Sheet[], roles: string) {
  const shared = new Set(rulesOf({ path: '', css: roles }).map(({ name }) => name));
  const rules = sheets.flatMap(rulesOf).filter(({ name }) => !shared.has(name));
  const clashes = rules
    .filter(({ isForAll }) => isForAll)
    .flatMap((owner) => rules.filter((other) => clash(floors, owner, other)).map((other) => sentence(owner, other)));
  return [...new Set(clashes)];
}

const folderOf = ({ path }: Rule) => posix.dirname(path);

function clash(floors: Floor[], owner: Rule, other: Rule) {
  if (owner.name !== other.name || folderOf(owner) === folderOf(other)) return false;
  if (other.isForAll) return owner.path < other.path; // once for the two of them
  const room = owner.path.split('/', 2).join('/');
  return faultsOf(floors, [], [[other.path, `${room}/face`]]).length > 0;
}

const sentence = ({ path, name }: Rule, other: Rule) =>
  `.${name} in ${path} also styles what ${other.path} means by it. Rename it, or name an element around it.`;

function rulesOf({ path, css }: Sheet): Rule[] {
  const preludes = css.replace(/\/\*.*?\*\//gs, '').matchAll(/([^{};]+)\{/g);
  const selectors = [...preludes].flatMap(([, prelude = '']) =>
    prelude.trim().startsWith('@') ? [] : prelude.split(/,(?![^()]*\))/),
  );
  return selectors.flatMap((selector) => {
    const isForAll = new Set(selector.match(/[.#][a-z][\w-]*/gi)).size === 1;
    return classesOf(subjectOf(selector)).map((name) => ({ path, name, isForAll }));
  });
}

const classesOf = (selector: string) => Array.from(selector.matchAll(/\.([a-z][\w-]*)/gi), ([, name = '']) => name);

/** The last part of a selector: what the rule is about. */
function subjectOf(selector: string): string {
  const simpler = selector.replace(/\([^()]*\)/g, '');
  if (simpler !== selector) return subjectOf(simpler);
  const parts = selector.trim().split(/[\s>+~]+/);
  return parts.at(-1) ?? '';
}
