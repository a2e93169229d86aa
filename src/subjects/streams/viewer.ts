import { getUserDetails } from '../../core/attendee';
import { settings } from '../../core/settings';
import { shell } from '../../shell/shell';
import type { Viewer } from './sources';

declare module '../../core/records' {
  interface UserDetails {
    RtmpOutputSetting?: string | null;
  }
}

/** This attendee on this device. The low-latency player is licensed by itself: a build may come without it. */
export const getViewer = (): Viewer => ({
  RtmpOutputSetting: getUserDetails()?.RtmpOutputSetting,
  needsHls: shell.platform === 'iOS' || !settings.SldpScriptUri,
});
