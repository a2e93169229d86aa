import { type ReadonlySignal, signal, untracked, useSignalEffect } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { lendFocus, openModal } from '../focus';
import { coverPage } from './coverPage';
import { Calls } from './LayersView';
import { layers } from './layers';
import './Sheet.css';

export interface SheetSettings {
  id?: string;
  /** `toast-window` for a plain sheet, `toast-window-new` for one with a coloured heading. */
  css: string;
  /** The sheet's name for screen readers. */
  label: string | ReadonlySignal<string>;
  /** Keeps the attendee from using the screen behind until the sheet is closed. */
  modal?: boolean;
  /** For a ringing call, which lies above other sheets. */
  urgent?: boolean;
  /** For whole tools: as high as the screen allows. */
  tall?: boolean;
  slideInMs?: number;
  slideOutMs?: number;
  /** Hiding only puts the sheet aside, as it is, for the next `show`. Whoever made it destroys it. */
  keep?: boolean;
  /** For a question that may be answered elsewhere: the sheet goes when this no longer holds. It follows signals. */
  while?: () => boolean;
  /**
   * Back hides the sheet, as the Escape key does with a modal one, and this is told. Without it Back passes the sheet by,
   * and a modal one stays.
   */
  onBack?: () => void;
  draw: (sheet: Sheet) => ComponentChild;
}

const SLIDE_IN_MS = 500;
const SLIDE_OUT_MS = 300;

/** Slides up from the bottom edge. A tap beside it doesn't close it. */
export class Sheet {
  readonly state = signal<'hidden' | 'shown' | 'leaving'>('hidden');
  /** A sheet that is only drawn at another place of the page doesn't slide in again. */
  hasSlidIn = false;
  /** Likewise it takes the focus again only if it had it. */
  wantsFocus = false;
  private remove: (() => void) | undefined;
  private releaseBack: (() => void) | undefined;
  private leaving: ReturnType<typeof setTimeout> | undefined;

  constructor(readonly settings: SheetSettings) {}

  show() {
    if (this.state.peek() === 'shown') return;
    const { modal, urgent, tall, onBack } = this.settings;
    const layer = modal ? layers.popups : layers[urgent ? 'calls' : 'sheets'];
    clearTimeout(this.leaving);
    this.wantsFocus = Boolean(urgent || tall);
    this.state.value = 'shown';
    this.remove ??= layer.show(() => <SheetView sheet={this} />);
    if (modal || onBack) this.releaseBack = layer.takeBack({ back: () => this.back() });
  }

  hide() {
    if (this.state.peek() !== 'shown') return;
    const { keep, slideOutMs = SLIDE_OUT_MS } = this.settings;
    this.state.value = 'leaving';
    this.releaseBack?.();
    this.leaving = setTimeout(() => (keep ? this.putAside() : this.destroy()), slideOutMs);
  }

  destroy() {
    clearTimeout(this.leaving);
    this.putAside();
    this.releaseBack?.();
    this.remove?.();
    this.remove = undefined;
  }

  /** Answers false for a sheet that stays. */
  back() {
    const { onBack } = this.settings;
    if (!onBack || this.state.peek() !== 'shown') return false;
    this.hide();
    onBack();
    return true;
  }

  private putAside() {
    this.state.value = 'hidden';
  }
}

/** Beside a tall sheet in a wide window one goes on with the page. */
const fillsWindow = (sheet: HTMLElement) => sheet.offsetWidth > 0.75 * innerWidth;

function SheetView({ sheet }: { sheet: Sheet }) {
  const dialog = useRef<HTMLDialogElement>(null);
  const { id, css, label, modal, tall, onBack, draw } = sheet.settings;
  const { slideOutMs = SLIDE_OUT_MS } = sheet.settings;
  const [slideInMs] = useState(sheet.hasSlidIn ? 0 : (sheet.settings.slideInMs ?? SLIDE_IN_MS));
  const state = sheet.state.value;
  const isOpen = state !== 'hidden';
  const isNotice = !modal && !tall;

  useLayoutEffect(() => {
    const element = dialog.current;
    if (!element || !isOpen) return;
    if (modal) return openModal(element);
    element.open = true; // `show()` would take the focus from somebody who is typing.
    return () => element.close();
  }, [isOpen, modal]);

  useLayoutEffect(() => {
    if (!dialog.current || modal || state !== 'shown') return;
    const { current } = dialog;
    const giveBack = lendFocus(current, sheet.wantsFocus, () => Boolean(tall) && fillsWindow(current));
    return () => {
      sheet.wantsFocus = giveBack();
    };
  }, [sheet, modal, tall, state]);

  useLayoutEffect(() => {
    sheet.hasSlidIn = true;
  }, [sheet]);

  useSignalEffect(() => {
    if (sheet.state.value === 'shown' && sheet.settings.while?.() === false) untracked(() => sheet.hide());
  });

  useLayoutEffect(
    () => (dialog.current && isNotice && state === 'shown' ? coverPage(dialog.current) : undefined),
    [isNotice, state],
  );

  const look = ['sheet actionSheet', css, tall && 'sheet--tall', isNotice && 'sheet--notice', `sheet--${state}`];
  return (
    <dialog
      ref={dialog}
      id={id}
      class={look.filter(Boolean).join(' ')}
      style={{ '--slide-in': `${slideInMs}ms`, '--slide-out': `${slideOutMs}ms` }}
      aria-label={label}
      tabIndex={modal ? undefined : -1}
      closedby={modal && onBack ? 'closerequest' : 'none'}
      onCancel={(event) => {
        event.preventDefault();
        sheet.back();
      }}
    >
      {draw(sheet)}
      {modal && isOpen && <Calls />}
    </dialog>
  );
}
