import { signal, untracked, useSignalEffect } from '@preact/signals';
import type { ComponentChild, VNode } from 'preact';
import { useEffect, useId, useLayoutEffect, useRef } from 'preact/hooks';
import { moveFocus, openModal } from '../focus';
import { Icon } from '../Icon';
import { Markup, plainText } from '../Markup';
import { scaled } from '../textSize';
import { Calls } from './LayersView';
import { layers } from './layers';
import './boxes.css';

interface BoxButton {
  id: string;
  text: string;
  /** Read aloud in place of the text. */
  label?: string;
  bold?: boolean;
  /** Answers the Enter key. Otherwise what can be used first does: under a message that is the first button. */
  hasFocus?: boolean;
}

export interface BoxField {
  /** The box's title when left out. */
  label?: string;
  type?: 'email';
}

interface BoxSettings {
  title: string;
  /** Markup; text from outside must come escaped. */
  message?: string;
  /** In the message's place: what a popup holds, such as fields. */
  content?: (box: Box) => ComponentChild;
  /** The heading's icon, or its style classes. */
  icon?: string | VNode;
  buttons: BoxButton[];
  /** Stands in the buttons' place and does nothing. */
  waitText?: string;
  /** In pixels at the usual text size, for a box that is as high however little it holds. Others grow with their text. */
  maxHeight?: number;
  textField?: BoxField;
  /** What the Escape key and Back answer: mostly one of the buttons. */
  escapeButton?: string;
  /** It comes by itself, perhaps under the fingers of somebody who types: their next key answers nothing. */
  isUnasked?: boolean;
  /** For a question that may be answered elsewhere: when this no longer holds, the box answers as Back does. It follows signals. */
  while?: () => boolean;
  /** Names a cross in the corner, which answers "close". */
  closeLabel?: string;
  /** Style classes of the whole box; `notificationPopup` makes room for more than a message. */
  css?: string;
}

const POP_MS = 250;
const FOCUS_DELAY_MS = 500;

/** A message over the whole screen. It closes by its buttons, by Back or by `hide`, never by a tap beside it. */
export class Box {
  readonly closing = signal(false);
  readonly answered: Promise<string>;
  /** What stands in the text field. */
  text = '';
  private answer!: (id: string) => void;
  private readonly remove = layers.popups.show(() => <BoxView box={this} />);
  private readonly releaseBack = layers.popups.takeBack({ back: () => this.escape() });

  constructor(readonly settings: BoxSettings) {
    this.answered = new Promise((resolve) => {
      this.answer = resolve;
    });
  }

  press(id: string) {
    if (this.closing.peek()) return;
    this.hide();
    this.answer(id);
  }

  /** Answers false for a box that stays. */
  escape() {
    const { escapeButton } = this.settings;
    if (escapeButton) this.press(escapeButton);
    return Boolean(escapeButton);
  }

  hide() {
    if (this.closing.peek()) return;
    this.closing.value = true;
    this.releaseBack();
    setTimeout(this.remove, POP_MS);
  }
}

export const showBox = (settings: BoxSettings) => new Box(settings);

/** The key code that phones' keyboards send for Enter, whatever they call the key. */
const isEnter = (event: KeyboardEvent) => event.key === 'Enter' || event.keyCode === 13;

function BoxView({ box }: { box: Box }) {
  const dialog = useRef<HTMLDialogElement>(null);
  const field = useRef<HTMLInputElement>(null);
  const { title, message, content, icon, buttons, waitText, maxHeight, textField, escapeButton } = box.settings;
  const { closeLabel, css = '', isUnasked } = box.settings;
  const name = plainText(title);
  const messageId = useId();
  const describedBy = message ? messageId : undefined;
  // Browsers would take a text that scrolls.
  const focused = buttons.find(({ hasFocus }) => hasFocus) ?? (message && !textField ? buttons[0] : undefined);

  useLayoutEffect(() => {
    const close = dialog.current && openModal(dialog.current);
    if (isUnasked) moveFocus(dialog.current);
    return () => close?.();
  }, []);
  useEffect(() => {
    const focus = setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(focus);
  }, []);

  useSignalEffect(() => {
    if (box.settings.while?.() === false) untracked(() => box.escape());
  });

  return (
    <dialog
      ref={dialog}
      class={`${box.closing.value ? 'messageBox messageBox--closing' : 'messageBox'} ${css}`}
      style={{ maxHeight: maxHeight && `min(${scaled(maxHeight)}, 90%)` }}
      aria-label={name}
      aria-describedby={describedBy}
      tabIndex={isUnasked ? -1 : undefined}
      closedby={escapeButton ? undefined : 'none'}
      onCancel={(event) => {
        event.preventDefault();
        box.escape();
      }}
    >
      <header class="messageBox__heading">
        {typeof icon === 'string' ? <Icon css={icon.trim()} /> : icon}
        <Markup as="span" html={title} />
        {closeLabel && (
          <button type="button" class="messageBox__close" aria-label={closeLabel} onClick={() => box.press('close')}>
            <Icon css="far fa-times-circle" />
          </button>
        )}
      </header>
      {message && <Markup id={messageId} class="messageBox__message" html={message} />}
      {content && <div class="messageBox__content">{content(box)}</div>}
      {textField && (
        <input
          ref={field}
          class="messageBox__field"
          inputMode={textField.type}
          autocomplete={textField.type ?? 'off'}
          autocapitalize="none"
          spellcheck={false}
          placeholder={textField.label}
          aria-label={textField.label ?? name}
          aria-describedby={describedBy}
          onInput={(event) => {
            box.text = event.currentTarget.value;
          }}
          onKeyDown={(event) => {
            if (!isEnter(event)) return;
            event.preventDefault(); // or the same key would press OK in the box that follows
            if (!event.repeat) box.press('enter'); // it may still be held from opening this one
          }}
        />
      )}
      <footer class="messageBox__buttons">
        {waitText && <span class="messageBox__wait">{waitText}</span>}
        {buttons.map(({ id, text, label, bold }) => (
          <button
            key={id}
            type="button"
            class={bold ? 'messageBox__button messageBox__button--bold' : 'messageBox__button'}
            aria-label={label}
            autofocus={id === focused?.id}
            onClick={() => box.press(id)}
          >
            {text}
          </button>
        ))}
      </footer>
      <Calls />
    </dialog>
  );
}
