import type { ComponentChild } from 'preact';
import { getMessage } from '../../../core/app';
import { Sheet } from '../../../ui/layers/Sheet';
import { CloseButton } from '../../../ui/pieces/CloseButton';
import './RoomPopup.css';

const SLIDE_MS = 300;

/** A sheet for a whole tool over a room. */
export const getTwilioRoomPopup = (title: string, drawTool: () => ComponentChild) =>
  new Sheet({
    css: 'toast-window roomPopup',
    label: title,
    tall: true,
    slideInMs: SLIDE_MS,
    onBack() {},
    draw: (sheet) => (
      <>
        <h2 class="roomPopup__title">{title}</h2>
        <CloseButton label={getMessage('Close', 'Close')} top={4} right={4} onClick={() => sheet.hide()} />
        <div class="roomPopup__tool">{drawTool()}</div>
      </>
    ),
  });
