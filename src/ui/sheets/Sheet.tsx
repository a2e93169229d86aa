import { signal } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { showOver } from './showOver';
import './Sheet.css';

export interface SheetSettings {
  id?: string;
  /** `toast-window` for a plain sheet, `toast-window-new` for one with a coloured heading. */
  css: string;
  /** The sheet's name for screen readers. */
  label: string;
  /** Keeps the attendee from using the screen behind until the sheet is closed. */
  modal?: boolean;
  /** For whole tools: as high as the screen allows. */
  tall?: boolean;
  slideInMs?: number;
  slideOutMs?: number;
  /** Hiding only puts the sheet aside, as it is, for the next `show`. Whoever made it destroys it. */
  keep?: boolean;
  draw: (sheet: Sheet) => ComponentChild;
}

const SLIDE_IN_MS = 500;
const SLIDE_OUT_MS = 300;

/** Slides up from the bottom edge. Only `hide` closes it: neither a tap beside it nor a key does. */
export class Sheet {
  readonly state = signal<'hidden' | 'shown' | 'leaving'>('hidden');
  private remove: (() => void) | undefined;
  private leaving: ReturnType<typeof setTimeout> | undefined;

  constructor(readonly settings: SheetSettings) {}

  show() {
    clearTimeout(this.leaving);
    this.state.value = 'shown';
    this.remove ??= showOver(<SheetView sheet={this} />);
  }

  hide() {
    if (this.state.peek() !== 'shown') return;
    const { keep, slideOutMs = SLIDE_OUT_MS } = this.settings;
    this.state.value = 'leaving';
    this.leaving = setTimeout(() => (keep ? this.putAside() : this.destroy()), slideOutMs);
  }

  destroy() {
    clearTimeout(this.leaving);
    this.putAside();
    this.remove?.();
    this.remove = undefined;
  }

  private putAside() {
    this.state.value = 'hidden';
  }
}

function SheetView({ sheet }: { sheet: Sheet }) {
  const dialog = useRef<HTMLDialogElement>(null);
  const { id, css, label, modal, tall, slideInMs = SLIDE_IN_MS, slideOutMs = SLIDE_OUT_MS, draw } = sheet.settings;
  const state = sheet.state.value;
  const isOpen = state !== 'hidden';

  useLayoutEffect(() => {
    const element = dialog.current;
    if (!element || !isOpen) return;
    if (modal) element.showModal();
    else element.open = true; // `show()` would take the focus from somebody who is typing.
    return () => element.close();
  }, [isOpen, modal]);

  return (
    <dialog
      ref={dialog}
      id={id}
      class={['sheet actionSheet', css, tall && 'sheet--tall', `sheet--${state}`].filter(Boolean).join(' ')}
      style={{ '--slide-in': `${slideInMs}ms`, '--slide-out': `${slideOutMs}ms` }}
      aria-label={label}
      closedby="none"
      onCancel={(event) => event.preventDefault()}
    >
      {draw(sheet)}
    </dialog>
  );
}
