/*
 * Runs the list in a real browser with a thousand people and checks what it draws, where its rows
 * stand and how it answers taps and keys. The tests share one `source` and one `root`: they change
 * its signals, let the list settle and then measure the rows on screen. Only rows near the sight
 * are in the document, so the helpers that look for a row may find none. `beforeEach` takes the
 * old list away and resets the shared signals and mocks.
 */
import { signal } from '@preact/signals';
import { render } from 'preact';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../../resources/styles.css';
import { List, type ListProps } from './List';
import { ListPosition } from './ListPosition';
import type { ListGroup } from './lines';

interface Person {
  Id: string;
  name: string;
}

const PEOPLE = Array.from({ length: 1000 }, (_, index): Person => ({ Id: String(index), name: `Person ${index}` }));

/**
 * The first two of four digits: Id "731" becomes "0731" and falls into "07", as do all from 700 to
 * 799.
 */
const hundredOf = ({ Id }: Person) => Id.padStart(4, '0').slice(0, 2);
const inHundreds = (people: Person[]): ListGroup<Person>[] =>
  [...new Set(people.map(hundredOf))].map((hundred) => ({
    heading: `Group ${hundred}`,
    items: people.filter((person) => hundredOf(person) === hundred),
  }));

const groups = signal<ListGroup<Person>[]>([]);
const question = signal('');
const nextPage = vi.fn();
const source = { groups, question, keyOf: ({ Id }: Person) => Id, nextPage };

const drawings = vi.fn();
/**
 * Rows differ in height on purpose: the Id modulo 3 adds nothing, 40 or 80 pixels, so no row's
 * place follows from the height of one other. Each drawing is noted by Id.
 */
function PersonRow({ item }: { item: Person }) {
  drawings(item.Id);
  const lines = Number(item.Id) % 3;
  return (
    <>
      <h3>{item.name}</h3>
      <span data-part="star">☆</span>
      <a href="#elsewhere">Web site</a>
      {lines > 0 && <p style={{ height: `${lines * 40}px` }}>more</p>}
    </>
  );
}

const root = document.createElement('div');
root.style.cssText = 'height: 500px';
document.body.append(root);

const show = (props: Partial<ListProps<Person>> = {}) =>
  render(<List source={source} row={PersonRow} label="People" {...props} />, root);

const list = () => root.querySelector('.list') as HTMLElement;
/**
 * The star marks the end of the name, or "Person 1" would also match "Person 10". A test with a
 * row of its own has to draw the star too.
 */
const row = (name: string) =>
  [...root.querySelectorAll<HTMLElement>('.list__row')].find((each) => each.textContent.startsWith(`${name}☆`));
/** How far below the list's upper edge a row stands. */
const top = (name: string) => {
  const drawn = row(name);
  return drawn && Math.round(drawn.getBoundingClientRect().top - list().getBoundingClientRect().top);
};
/**
 * A row that is not drawn or has no height is out of sight, and so is one that merely touches an
 * edge.
 */
function isInSight(drawn?: HTMLElement) {
  const [own, all] = [drawn?.getBoundingClientRect(), list().getBoundingClientRect()];
  return Boolean(own?.height && own.bottom > all.top && own.top < all.bottom);
}
/**
 * The timer is set inside the frame's callback, so that it fires after the frame's own work and
 * not before it.
 */
const painted = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
/** Lines come a few to a frame, however long the machine takes for one. */
async function settled() {
  await new Promise((resolve) => setTimeout(resolve, 250));
  // Ends after three frames in a row without a change in the markup. Anything drawn differs from
  // the empty start, so the first frame does not count then. Scrolling alone does not show in the
  // markup.
  for (let still = 0, before = ''; still < 3; before = root.innerHTML) {
    await new Promise(requestAnimationFrame);
    still = root.innerHTML === before ? still + 1 : 0;
  }
}
async function scrollTo(offset: number) {
  list().scrollTop = offset;
  await settled();
}

describe('a list', () => {
  beforeEach(async () => {
    // Before the signals are reset, so that the last test's list does not react to them and the
    // next one starts without its place.
    render(null, root);
    groups.value = inHundreds(PEOPLE);
    question.value = '';
    vi.clearAllMocks();
  });

  it('stays at its top when rows come above the first', async () => {
    groups.value = [{ heading: '', items: PEOPLE.slice(5) }];
    show();
    await expect.poll(() => top('Person 5')).toBe(0);
    // Five rows come in above. At the very top the list shows them, whereas further down it holds
    // the row in sight in its place.
    groups.value = [{ heading: '', items: PEOPLE }];
    await expect.poll(() => top('Person 0')).toBe(0);
  });

  it('passes over a row that opens nothing', async () => {
    const onTap = vi.fn();
    show({ source: { ...source, opens: ({ Id }) => Id !== '1' }, onTap });
    await expect.poll(() => row('Person 2')).toBeDefined();
    expect(row('Person 1')?.role).toBeNull();
    row('Person 1')?.click();
    expect(onTap).not.toHaveBeenCalled();
    row('Person 0')?.focus();
    await userEvent.keyboard('{ArrowDown}');
    await expect.poll(() => document.activeElement).toBe(row('Person 2'));
  });

  it('draws what is in sight, headings scrolling with their rows', async () => {
    show();
    await settled();
    expect(root.querySelectorAll('.list__row').length).toBeLessThan(30);
    expect(root.querySelector('h2')?.textContent).toBe('Group 00');
    await scrollTo(list().scrollHeight);
    // The height may change once the rows down there are drawn, so the second call goes to the end
    // as it stands by then.
    await scrollTo(list().scrollHeight);
    // A precision of -1 allows a difference of less than 5 pixels; the 0 used for the gaps between
    // rows allows less than half a pixel.
    expect(row('Person 999')?.getBoundingClientRect().bottom).toBeCloseTo(list().getBoundingClientRect().bottom, -1);
    expect(root.textContent).not.toContain('Group 00');
    const rows = [...root.querySelectorAll('.list__row')].map((each) => each.getBoundingClientRect());
    for (const [index, { bottom }] of rows.entries()) expect(rows[index + 1]?.top ?? bottom).toBeCloseTo(bottom, 0);
  });

  it.each([150, 500])('keeps large rows in sight and in their places, moving by %i pixels a frame', async (step) => {
    groups.value = [{ heading: '', items: PEOPLE }];
    // The `rowHeight` given differs from the 300 pixels of the paragraph, so the places are
    // checked against the height measured from a drawn row.
    show({ row: ({ item }) => <p style={{ height: '300px' }}>{item.name}☆</p>, rowHeight: 333 });
    await settled();
    const height = row('Person 0')?.offsetHeight ?? 0;
    for (let frame = 0; frame < 40; frame++) {
      list().scrollTop += step;
      await painted();
      // Seventy are enough: 40 frames of 500 pixels and a window of 500 more reach 20,500 pixels,
      // which is within the 69th row at 300 pixels each.
      const inSight = PEOPLE.slice(0, 70).filter(({ name }) => isInSight(row(name)));
      for (const { Id, name } of inSight) expect(top(name)).toBe(Number(Id) * height - list().scrollTop);
      // Without this, a list that shows nothing would pass, as the loop above would have no row to
      // check.
      expect(inSight).not.toEqual([]);
    }
  });

  it('leaves the row in sight in its place when rows come in above it', async () => {
    show();
    await scrollTo(20_000);
    // The first drawn row that starts at or below the list's upper edge. Rows above the edge may
    // be drawn as well and are passed over.
    const name = [...root.querySelectorAll('h3')].find((each) => (top(each.textContent) ?? -1) >= 0)?.textContent ?? '';
    const before = top(name);
    groups.value = [{ heading: 'New', items: [{ Id: 'new', name: 'New' }] }, ...inHundreds(PEOPLE)];
    await settled();
    expect(top(name)).toBe(before);
  });

  it('reads the answer to another question from the top', async () => {
    show();
    await scrollTo(20_000);
    question.value = 'search';
    groups.value = inHundreds(PEOPLE.slice(300, 600));
    await settled();
    expect(list().scrollTop).toBe(0);
    expect(row('Person 300')).toBeDefined();
  });

  it('reads it from the top, too, while it is still on its way to a row', async () => {
    const position = new ListPosition();
    show({ position });
    await settled();
    position.scrollTo('731');
    // One frame only, so that the list has set off but not settled. Person 731 is also among the
    // 900 of the answer, so the way there would still have an end.
    await painted();
    expect(list().scrollTop).toBeGreaterThan(0);
    question.value = 'quick';
    groups.value = inHundreds(PEOPLE.slice(0, 900));
    await settled();
    expect(list().scrollTop).toBe(0);
  });

  it('stands where it was after it was hidden, whatever came in meanwhile, and after it was drawn anew', async () => {
    const position = new ListPosition();
    show({ position });
    await scrollTo(20_000);
    const name = root.querySelectorAll('h3')[8]?.textContent ?? '';
    const before = top(name);

    // While hidden, the list has no layout to measure, and a row comes in above all others in that
    // time.
    root.hidden = true;
    await settled();
    groups.value = [{ heading: 'New', items: [{ Id: 'new', name: 'New' }] }, ...inHundreds(PEOPLE)];
    root.hidden = false;
    await settled();
    expect(top(name)).toBe(before);

    render(null, root);
    // The new list shares nothing with the one taken away but the source and `position`, which
    // therefore has to carry the place.
    show({ position });
    await settled();
    expect(top(name)).toBe(before);
  });

  it('brings a given row to its top', async () => {
    const position = new ListPosition();
    show({ position });
    position.scrollTo('731');
    await settled();
    expect(top('Person 731')).toBe(0);
  });

  it('draws a row again only when its record has been replaced', async () => {
    show();
    await settled();
    drawings.mockClear();
    // All groups and arrays are new, but each record other than "2" is the same object as before.
    // Only that one may be drawn again.
    groups.value = inHundreds(PEOPLE.map((person) => (person.Id === '2' ? { ...person, name: 'Renamed' } : person)));
    await settled();
    expect(drawings.mock.calls).toEqual([['2']]);
    expect(row('Renamed')).toBeDefined();
  });

  it('tells which part was tapped, and leaves links alone', async () => {
    const onTap = vi.fn();
    show({ onTap });
    await settled();
    await userEvent.click(row('Person 1')?.querySelector('h3') as HTMLElement);
    await userEvent.click(row('Person 1')?.querySelector('[data-part]') as HTMLElement);
    await userEvent.click(row('Person 1')?.querySelector('a') as HTMLElement);
    // Three clicks but two calls: the heading belongs to no part, the star names its own, and the
    // link is left to the browser.
    expect(onTap.mock.calls).toEqual([
      [PEOPLE[1], undefined],
      [PEOPLE[1], 'star'],
    ]);
  });

  it('can be used by keyboard, and keeps the focus on a row that is scrolled away', async () => {
    const onTap = vi.fn();
    show({ onTap });
    await settled();
    // Tab lands on Person 0, and two steps down lead to Person 2.
    await userEvent.keyboard('{Tab}{ArrowDown}{ArrowDown}{Enter}');
    expect(onTap).toHaveBeenCalledExactlyOnceWith(PEOPLE[2], undefined);
    await scrollTo(20_000);
    // The row has to stay in the document although it is far out of sight, since removing it would
    // lose the focus and the place from which the keys go on.
    expect(document.activeElement).toBe(row('Person 2'));
    await userEvent.keyboard('{End}');
    await settled();
    expect(document.activeElement).toBe(row('Person 999'));
  });

  it('asks for the next page near the end only', async () => {
    show();
    await settled();
    expect(nextPage).not.toHaveBeenCalled();
    await scrollTo(list().scrollHeight);
    expect(nextPage).toHaveBeenCalledOnce();
  });

  it('says when it is empty', async () => {
    groups.value = [];
    show({ emptyText: 'Nobody here' });
    await settled();
    expect(root.textContent).toBe('Nobody here');
  });
});
