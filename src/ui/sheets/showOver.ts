import { type ComponentChild, render } from 'preact';

/** Draws something over whatever view fills the screen. Answers how to take it away. */
export function showOver(content: ComponentChild) {
  const place = document.body.appendChild(document.createElement('div'));
  render(content, place);
  return () => {
    render(null, place);
    place.remove();
  };
}
