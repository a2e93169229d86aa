/*
 * Provides the parts that the game's pages are built from: a frame with a title and a scan button,
 * a tab that can be pulled to refresh, and a block for formatted text. The frame reads canScan
 * while it is drawn, so the button comes and goes with that signal. The tab holds no state of its
 * own and takes its pull texts and its refresh from the model.
 */
import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { Icon } from '../../ui/Icon';
import { PullToRefresh } from '../../ui/list/PullToRefresh';
import { getFormattedContent, Markup } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import type { GamificationModel } from './GamificationModel';
import '../../ui/list/List.css';
import './GameFrame.css';

export interface GameProps {
  model: GamificationModel;
}

type Props = GameProps & { children: ComponentChildren };

/** Every page of the game has the scanner at hand. */
export function GameFrame({ model, title = getMessage('Details') ?? '', children }: Props & { title?: string }) {
  // A page that passes no title gets the text for Details, or an empty one if there is no such
  // text.
  return (
    <Page title={title}>
      <div class="game">
        <div class="game__content noticeFloor">{children}</div>
        {model.canScan.value && (
          <div class="scanButtonContainer">
            <button type="button" class="scanButton" onClick={() => model.onScanTap()}>
              <span class="scanButtonTextPanel">{getMessage('ScanNow', 'Scan Now')}</span>
              <Icon css="fas fa-qrcode" />
            </button>
          </div>
        )}
      </div>
    </Page>
  );
}

/** A tab that scrolls as a whole, so that a small screen isn't filled by its circles. */
export function PulledTab({ model, children }: Props) {
  // The outer element does the scrolling, so PullToRefresh inside it needs this reference to it.
  const scroller = useRef<HTMLDivElement>(null);
  return (
    <div ref={scroller} class="list noticeFloor">
      <PullToRefresh scroller={scroller} texts={model.pullTexts} onRefresh={model.onRefresh}>
        <div class="game__tab">{children}</div>
      </PullToRefresh>
    </div>
  );
}

/**
 * Null, undefined and an empty text draw nothing at all, rather than an empty block.
 */
export function Description({ text }: { text: string | null | undefined }) {
  return text ? <Markup class="description infoContent" html={getFormattedContent(text)} /> : null;
}
