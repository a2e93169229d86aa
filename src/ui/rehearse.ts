import { type ComponentChild, render } from 'preact';

/**
 * A first drawing costs a multiple of any later one: the browser compiles the code and looks for fonts. So the top of
 * a screen is drawn once where nobody sees it, and is gone again before the next frame is painted.
 */
export async function rehearse(screen: ComponentChild) {
  const stage = document.body.appendChild(Object.assign(document.createElement('div'), { className: 'card' }));
  try {
    render(screen, stage);
    await null; // until a list knows its size
    await new Promise(requestAnimationFrame); // and has drawn its first rows
  } finally {
    render(null, stage);
    stage.remove();
  }
}
