/*
 * Shows notices in a real browser and checks how they are answered, replaced, taken back and
 * fitted into small windows. The open dialogs' headers tell which notices stand, and in which
 * order. Most checks poll, because a notice appears and slides away over time. The list of notices
 * outlives a test, so each test has to end with its own notices gone.
 */
import '../../../resources/styles.css';
import { signal } from '@preact/signals';
import { render } from 'preact';
import { beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { LayersView } from '../../ui/layers/LayersView';
import { type PersonNotice, showPersonNotice, takeBackNotice } from './PersonNotice';

const onTap = vi.fn<() => unknown>();
const request: PersonNotice = {
  title: 'Connection Requested',
  headerIconClass: 'fas fa-user-plus',
  person: { FirstName: 'Maren', LastName: 'Holt' },
  answers: [
    { text: 'Later', look: 'minor', onTap },
    { text: 'Accept', look: 'major', onTap },
  ],
};

const titles = () => Array.from(document.querySelectorAll('dialog[open] header'), (header) => header.textContent);

/** Answers how many answers have counted. */
function tap(answer: string) {
  // The event goes straight to the element, so several taps can follow each other without a wait
  // between them.
  page
    .getByRole('button', { name: answer })
    .element()
    .dispatchEvent(new MouseEvent('click', { bubbles: true }));
  return onTap.mock.calls.length;
}

beforeEach(() => {
  onTap.mockReset();
  render(<LayersView />, document.body);
});

it('counts one answer, and lets another be given when that has failed', async () => {
  // Holds the resolver of the latest answer, so that the test decides when and how it ends.
  let end = (_: boolean) => {};
  onTap.mockImplementation(() => new Promise<boolean>((resolve) => (end = resolve)));
  showPersonNotice('request', () => request);
  await expect.element(page.getByText('Maren Holt')).toBeVisible();
  // The first tap leaves its promise open, and until that settles neither button counts: onTap
  // stays at one call.
  expect(['Accept', 'Accept', 'Later'].map(tap)).toEqual([1, 1, 1]);
  end(false);
  // The notice takes answers again only a moment after the false one, so this taps until one
  // counts. That one stays open in turn, so further taps can't raise the count above 2.
  await expect.poll(() => tap('Accept')).toBe(2);
  end(true);
  await expect.poll(titles).toEqual([]);
  expect(onTap).toHaveBeenCalledTimes(2);
});

it('stands once, says what is new, and can be taken back', async () => {
  showPersonNotice('request', () => request);
  await expect.poll(titles).toEqual(['Connection Requested']);
  // Same id and same kind of notice: the one that stands gets the new title and loses its answers,
  // and keeps its place before the call.
  showPersonNotice('request', () => ({ ...request, title: 'Connection Accepted', answers: [] }));
  showPersonNotice('call', () => ({ ...request, title: 'Call Requested' }));
  await expect.poll(titles).toEqual(['Connection Accepted', 'Call Requested']);
  expect(page.getByRole('dialog', { name: 'Connection Accepted' }).getByText('Later').query()).toBeNull();
  takeBackNotice('request');
  // The notice is already on its way out, so a second call finds nothing to hide.
  takeBackNotice('request');
  // One that is sliding out no longer counts as standing, so this opens a new notice, behind the
  // call.
  showPersonNotice('request', () => request);
  await expect.poll(titles).toEqual(['Call Requested', 'Connection Requested']);
  takeBackNotice('call');
  takeBackNotice('request');
  await expect.poll(titles).toEqual([]);
});

it('follows what it asks about, and goes when that has been answered elsewhere', async () => {
  const asked = signal<string | null>('Maren');
  const describe = () => (asked.value ? { ...request, title: `${asked.value} asks` } : null);
  showPersonNotice('request', describe);
  await expect.poll(titles).toEqual(['Maren asks']);
  asked.value = 'Greta';
  await expect.poll(titles).toEqual(['Greta asks']);
  // Null alone makes the notice go; nobody takes it back.
  asked.value = null;
  await expect.poll(titles).toEqual([]);
  // There is nothing to ask from the start, so no notice opens at all.
  showPersonNotice('request', describe);
  expect(titles()).toEqual([]);
});

it.each([
  [844, 200],
  [320, 256],
])('shows the whole of a call in a window of %i × %i', async (width, height) => {
  await page.viewport(width, height);
  const person = { ...request.person, Position: 'Landscape Architect', Organization: 'Studio Bruun' };
  const answers = [
    { text: 'Decline', look: 'hangUp', onTap },
    { text: 'Accept (20)', look: 'pickUp', onTap },
  ] as const;
  showPersonNotice('call', () => ({ ...request, person, answers, urgent: true, hideCloseButton: true }));
  // The name matches part of a text, so this finds "Accept (20)".
  const accept = page.getByRole('button', { name: 'Accept' });
  await expect.poll(() => accept.element().getBoundingClientRect().bottom).toBeLessThanOrEqual(height);
  takeBackNotice('call');
  // Otherwise the small window would remain for what runs next.
  await page.viewport(390, 844);
});
