/*
 * Draws the lines in the order in which `captions` holds them, keyed by `id`, so that a corrected
 * line which moves to the end keeps its element.
 */
import type { Captions } from './Captions';
import './CaptionStrip.css';

/** The newest lines; older ones leave at the top. */
export function CaptionStrip({ captions }: { captions: Captions }) {
  return (
    <div id="closedCaptionContainer" class="captionStrip">
      <div id="closedCaptionContentContainer" class="captionStrip__window">
        <div id="closedCaptionItemList" role="log">
          {captions.lines.value.map(({ id, text }) => (
            <p key={id} dir="auto">
              {text}
            </p>
          ))}
        </div>
      </div>
    </div>
  );
}
