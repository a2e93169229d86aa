/*
 * Builds a tall sheet with a title bar above a tool, which drawTool supplies anew at each draw of
 * the sheet; the bar's close button hides the sheet.
 */
import type { ComponentChild } from 'preact';
import { getMessage } from '../../../core/app';
import { Sheet } from '../../../ui/layers/Sheet';
import { ToolHead } from '../../../ui/layers/ToolHead';
import './RoomPopup.css';

const SLIDE_MS = 300;

/** A sheet for a whole tool over a room. */
export const getTwilioRoomPopup = (title: string, drawTool: () => ComponentChild) =>
  new Sheet({
    css: 'toast-window roomPopup',
    label: title,
    tall: true,
    slideInMs: SLIDE_MS,
    // Does nothing itself: of the handlers here, only onClose hides the sheet.
    onBack() {},
    draw: (sheet) => (
      <>
        <ToolHead title={title} closeLabel={getMessage('Close', 'Close')} onClose={() => sheet.hide()} />
        <div class="roomPopup__tool">{drawTool()}</div>
      </>
    ),
  });
