/*
 * Renders a picture that can never be decoded, so every attempt ends in an error and `asked`
 * counts the attempts.
 */
import { render } from 'preact';
import { expect, it } from 'vitest';
import { platformAnswered, platformIsSilent } from './connection';
import { useReachable } from './useReachable';

it('leaves out a picture that fails, and asks for it again when the network is back', async () => {
  let asked = 0;
  function Logo() {
    const logo = useReachable('data:image/png,broken');
    if (logo) asked += 1;
    return logo && <img {...logo} alt="" />;
  }
  render(<Logo />, document.body);
  const picture = () => document.querySelector('img');
  await expect.poll(picture).toBeNull();
  // Going offline first is needed: `whenBackOnline` fires only on a return. Nor may it cause an
  // attempt itself.
  platformIsSilent();
  expect(asked).toBe(1);
  platformAnswered();
  await expect.poll(() => asked).toBe(2);
  await expect.poll(picture).toBeNull();
});
