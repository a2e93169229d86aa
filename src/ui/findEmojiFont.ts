/**
 * The browser looks for the font of emoji when it meets the first one, which takes a slow device several frames. Call
 * this at a moment when nobody is scrolling.
 */
export function findEmojiFont() {
  document.createElement('canvas').getContext('2d')?.measureText('🙂');
}
