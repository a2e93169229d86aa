/*
 * Draws small components that call useAnswer in a real browser page, and counts how often the hook
 * asks. `platformIsSilent` and `platformAnswered` switch the connection that both the hook and the
 * tests read through `isOnline`.
 */
import { render } from 'preact';
import { useEffect } from 'preact/hooks';
import { expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { isOnline, platformAnswered, platformIsSilent } from '../../core/offline/connection';
import { NoAnswer, useAnswer } from './useAnswer';

it('asks again when the attendee wants it, after a request that was lost', async () => {
  const ask = vi.fn().mockRejectedValueOnce(new Error('Lost')).mockResolvedValue(['Coffee']);
  function Questions() {
    const { answer, askAgain } = useAnswer<string[]>('Reading questions', ask);
    return answer === null ? <NoAnswer askAgain={askAgain} /> : <p>{answer}</p>;
  }
  render(<Questions />, document.body);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect.element(page.getByText('Coffee')).toBeVisible();
  expect(ask).toHaveBeenCalledTimes(2);
});

it('asks once whenever the network returns, for the first answer as for a newer one', async () => {
  let give = (_: string[]) => {};
  // Each request stays open until the test calls `give`, which belongs to the latest request.
  const ask = vi.fn(() => new Promise<string[]>((resolve) => (give = resolve)));
  const settled = vi.fn();
  function Questions() {
    const { answer } = useAnswer('Reading questions', ask, { isRenewed: true });
    // Without dependencies this runs after every render, behind the hook's own effects. Once it
    // reports a state, the hook has dealt with that state too.
    useEffect(() => settled(isOnline()));
    return <p>{answer}</p>;
  }
  async function networkReturns() {
    platformIsSilent();
    await expect.poll(() => settled.mock.lastCall).toEqual([false]);
    platformAnswered();
    await expect.poll(() => settled.mock.lastCall).toEqual([true]);
  }
  platformIsSilent();
  render(<Questions />, document.body);
  await networkReturns();
  // One request at the first render, while offline, and one at the return.
  expect(ask).toHaveBeenCalledTimes(2);

  give(['Coffee']);
  await expect.element(page.getByText('Coffee')).toBeVisible();
  await networkReturns();
  expect(ask).toHaveBeenCalledTimes(3);
});
