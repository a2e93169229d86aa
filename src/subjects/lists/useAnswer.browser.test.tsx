import { render } from 'preact';
import { expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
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
