/*
 * Offers a caption button and one button per language, and passes each press on to
 * `TranslationHelper`, which holds the choice. The bar itself keeps only what concerns its layout:
 * whether it is unfolded, and whether the buttons wrap, which `useWrapping` measures and which
 * decides if the arrow is there. While `disabled`, the caption and language buttons stay in view
 * but take no presses, and a hint says why.
 */
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import type { Translation } from '../../../data/records/agenda';
import { MuteButton } from '../../../subjects/streams/PlayerView';
import { Icon } from '../../../ui/Icon';
import type { TranslationHelper } from './TranslationHelper';
import './TranslationBar.css';

interface Props {
  translation: TranslationHelper;
  disabled: boolean;
}

/** Captions and languages in one row, which unfolds when there are more than it holds. */
export function TranslationBar({ translation, disabled }: Props) {
  const { channels, offersCaptions, showsCaptions } = translation;
  const chosen = translation.channel.value;
  const [isOpened, setOpened] = useState(false);
  const [buttons, wraps] = useWrapping();
  // A choice folds the bar again. The chosen language is sorted to the front, so it stays in
  // sight, and a layout effect does this before the browser paints.
  useLayoutEffect(() => setOpened(false), [chosen?.LanguageId, showsCaptions]);

  // The bar is hidden rather than left out: `useWrapping` looks for its element once, after the
  // first render, and would never observe one that came later.
  return (
    <div id="translationMainContainer" class="translationBar" hidden={!offersCaptions && channels.length === 0}>
      <div class={isOpened ? 'translationBar__row translationBar__row--opened' : 'translationBar__row'}>
        <div ref={buttons} class="translationBar__buttons">
          {offersCaptions && (
            <span class="translationButton">
              <button
                type="button"
                id="closedCaptionButton"
                aria-pressed={showsCaptions}
                disabled={disabled}
                onClick={() => translation.toggleCaptions()}
              >
                CC
              </button>
            </span>
          )}
          {channels.map((channel) => (
            <ChannelButton key={channel.LanguageId} channel={channel} translation={translation} disabled={disabled} />
          ))}
        </div>
      </div>
      {wraps && (
        <button
          type="button"
          class="translationBar__arrow"
          aria-label={getMessage('AllLanguages', 'All languages')}
          aria-expanded={isOpened}
          onClick={() => setOpened(!isOpened)}
        >
          <Icon css={isOpened ? 'fas fa-angle-up' : 'fas fa-angle-down'} />
        </button>
      )}
      {disabled && (
        <p class="translationBar__hint">{getMessage('AvailableWhenSessionStarts', 'Available when session starts')}</p>
      )}
    </div>
  );
}

function ChannelButton({ channel, translation, disabled }: Props & { channel: Translation }) {
  // Sorting copies the list but not its entries, so the same object is found in both and identity
  // is enough.
  const isChosen = channel === translation.channel.value;
  return (
    <span class="translationButton">
      <button type="button" aria-pressed={isChosen} disabled={disabled} onClick={() => translation.choose(channel)}>
        {channel.DisplayName}
      </button>
      {isChosen && channel.CanPublishAudio && (
        <MuteButton
          class="translationButton__mute"
          muted={translation.sound.muted.value}
          onClick={() => translation.sound.toggle()}
        />
      )}
    </span>
  );
}

/** Whether the children of an element take more than one line. */
function useWrapping() {
  const element = useRef<HTMLDivElement>(null);
  const [wraps, setWraps] = useState(false);
  useLayoutEffect(() => {
    const row = element.current;
    if (!row) return;
    // Half a line of slack keeps small differences in height from counting as a wrap: with buttons
    // 40 pixels high the limit is 60, so one line stays below it and two lines, 80, pass it.
    const observer = new ResizeObserver(() => setWraps(row.clientHeight > 1.5 * (row.children[0]?.clientHeight ?? 0)));
    observer.observe(row);
    return () => observer.disconnect();
  }, []);
  return [element, wraps] as const;
}
