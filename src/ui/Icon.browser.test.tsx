/*
 * Turns on forced colours through the DevTools protocol, draws one icon and checks that its
 * ::before box is still filled with the text colour of the page.
 */
import type { CDPSession } from 'playwright';
import { render } from 'preact';
import { expect, it, onTestFinished } from 'vitest';
import { cdp } from 'vitest/browser';
import '../../resources/styles.css';
import { Icon } from './Icon';

const force = (value: 'active' | 'none') =>
  (cdp() as CDPSession).send('Emulation.setEmulatedMedia', { features: [{ name: 'forced-colors', value }] });

it('shows the drawn icons, too, where the device has colours of its own', async () => {
  await force('active');
  // The emulation isn't tied to the test and would outlast it.
  onTestFinished(() => force('none').then(() => {}));
  render(<Icon css="far fa-search" />, document.body);
  const drawing = getComputedStyle(document.querySelector('i') as Element, '::before');
  expect(drawing.backgroundColor).toBe(getComputedStyle(document.body).color);
});
