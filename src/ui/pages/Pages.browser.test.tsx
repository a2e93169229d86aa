/*
 * Lays out a bare page frame against the real style sheets and checks that the footer ends at the
 * window's bottom edge, with or without scrolling the content.
 */
import { afterEach, expect, it } from 'vitest';
import { page } from 'vitest/browser';
import '../../../resources/styles.css';
import './Pages.css';

const [WIDTH, HEIGHT] = [innerWidth, innerHeight];

afterEach(async () => {
  document.body.replaceChildren();
  await page.viewport(WIDTH, HEIGHT);
});

it.each([
  ['stay in sight', 'where there is room', 844, 0],
  ['scroll with the rest', 'on a low screen', 256, 1000],
])('the bars within a page %s %s', async (_, __, height, way) => {
  await page.viewport(320, height);
  document.body.innerHTML = `
    <div style="position: fixed; inset: 0; display: flex; flex-direction: column">
      <div class="page__content">
        <div style="display: flex; flex-direction: column; height: 100%">
          <div class="page__middle noticeFloor"><p style="height: 1000px"></p></div>
          <footer style="flex: none; height: 150px">Request Live Chat</footer>
        </div>
      </div>
    </div>`;
  const content = document.querySelector('.page__content');
  content?.scrollTo(0, 2000);
  expect(document.querySelector('footer')?.getBoundingClientRect().bottom).toBe(height);
  // Scrolling to 2000 stops at the furthest position: 1000 of text plus 150 of footer less a
  // height of 256 gives 894. At 844 `way` is 0, so nothing may have scrolled.
  expect(content?.scrollTop).toBe(way && way + 150 - height);
});
