/*
 * Measures where a notice stands against the bar of a page below it, and whether the page's last
 * line can be scrolled clear of it. The page is a bare imitation: a scrolling `noticeFloor` above
 * a footer of 60 pixels.
 */
import { render } from 'preact';
import { afterEach, expect, it } from 'vitest';
import '../../../resources/styles.css';
import '../pages/Pages.css';
import { LayersView } from './LayersView';
import { Sheet } from './Sheet';

let notice: Sheet;

afterEach(() => {
  notice.destroy();
  render(null, document.body);
});

it('a notice stands above a page’s bar, and what is looked for is scrolled out from under it', async () => {
  render(
    <>
      <div style="position: fixed; inset: 0; display: flex; flex-direction: column">
        <div class="noticeFloor" style="flex: 1; overflow: auto">
          <p style="height: 2000px" />
          <p id="last">Last line</p>
        </div>
        <footer style="height: 60px">Scan Now</footer>
      </div>
      <LayersView />
    </>,
    document.body,
  );
  const edgesOf = (selector: string) => document.querySelector(selector)?.getBoundingClientRect() ?? new DOMRect();
  notice = new Sheet({
    css: 'toast-window-new',
    label: 'Notice',
    slideInMs: 0,
    draw: () => <p style="height: 200px" />,
  });
  notice.show();
  await expect.poll(() => edgesOf('dialog').bottom).toBe(edgesOf('footer').top);
  // Scrolls anew at each try, since the room under the notice is made only once its height has
  // been observed.
  await expect
    .poll(() => {
      document.querySelector('#last')?.scrollIntoView({ block: 'nearest' });
      return edgesOf('#last').bottom;
    })
    .toBeLessThan(edgesOf('dialog').top);

  // On a low screen the bar may have been scrolled out.
  document.querySelector<HTMLElement>('.noticeFloor')?.parentElement?.style.setProperty('bottom', '-200px');
  // The footer's top now lies 140 pixels below the window's edge (200 less its own 60), so the
  // notice stands at the window's bottom instead.
  await expect.poll(() => edgesOf('dialog').bottom).toBe(innerHeight);
});
