import type { ReadonlySignal } from '@preact/signals';
import type { ComponentChild, ComponentChildren } from 'preact';
import { getMessage } from '../../core/app';
import { Icon } from '../../ui/Icon';
import { Sheet } from '../../ui/layers/Sheet';
import './ToastHelper.css';

interface ToastSettings {
  title: string | ReadonlySignal<string>;
  headerIconClass: string;
  content: (toast: Sheet) => ComponentChild;
  /** The content has buttons of its own that end the toast. Back does so only where `onClose` says what that means. */
  hideCloseButton?: boolean;
  /** The toast can be shown again as it was left, until its maker destroys it. */
  doNotDestroyOnClose?: boolean;
  /** Told when the attendee closes the toast by its close button, or by Back. */
  onClose?: () => void;
  id?: string;
  /** For a ringing call, which lies above other toasts. */
  urgent?: boolean;
  /** For whole tools: as high as the screen allows. */
  tall?: boolean;
  /** The toast goes when this no longer holds. It follows signals. */
  while?: () => boolean;
}

/**
 * Something that wants an answer while the attendee goes on with the screen behind: a call, a message, a
 * survey. Comes with `show`.
 */
export function getToast({ content, doNotDestroyOnClose, ...settings }: ToastSettings) {
  return new Sheet({
    id: settings.id,
    css: 'toast-window-new',
    label: settings.title,
    tall: settings.tall,
    urgent: settings.urgent,
    onBack: settings.hideCloseButton ? settings.onClose : () => settings.onClose?.(),
    keep: doNotDestroyOnClose,
    while: settings.while,
    draw: (toast) => (
      <>
        <ToastHeading toast={toast} {...settings} />
        <div class="toast-window-new-content">{content(toast)}</div>
      </>
    ),
  });
}

interface NoticeSettings {
  /** The notice's name for screen readers. */
  label: string;
  id?: string;
  css?: string;
  heading: ComponentChild;
  children?: ComponentChildren;
}

const NOTICE_SLIDE_IN_MS = 1000;

/** Tells the attendee something that they must not miss. Resolves when they have closed it. */
export function showNotice({ label, id, css = '', heading, children }: NoticeSettings) {
  return new Promise<void>((resolve) => {
    const close = (sheet: Sheet) => {
      sheet.hide();
      resolve();
    };
    const notice = new Sheet({
      id,
      css: `toast-window ${css}`,
      label,
      modal: true,
      onBack: resolve,
      slideInMs: NOTICE_SLIDE_IN_MS,
      draw: (sheet) => (
        <>
          {heading}
          <hr class="buttonSeparator" />
          {children}
          <button type="button" class="nicButtonMajor" onClick={() => close(sheet)}>
            Close
          </button>
        </>
      ),
    });
    notice.show();
  });
}

type HeadingProps = Omit<ToastSettings, 'content'> & { toast: Sheet };

function ToastHeading({ toast, title, headerIconClass, hideCloseButton, onClose }: HeadingProps) {
  return (
    <header class="toast-window-new-heading">
      <Icon css={`${headerIconClass} unstyledIcon toast-window-new-heading-icon`} />
      <strong class="toast-window-new-heading-text" role="alert">
        {title}
      </strong>
      {!hideCloseButton && (
        <button
          type="button"
          class="toast-window-new-close-button"
          aria-label={getMessage('Close', 'Close')}
          onClick={() => {
            toast.hide();
            onClose?.();
          }}
        >
          <Icon css="fal fa-times-circle unstyledIcon toast-window-new-close-button-icon" />
        </button>
      )}
    </header>
  );
}
