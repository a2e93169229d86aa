import type { VideoRoom } from './VideoRoom';

/**
 * Enters the room that the token is for, with the service of this build. `VITE_VideoService` names it: "local" for the
 * local platform's, nothing for Twilio. The code for the other one is left out of the build.
 */
export async function connect(token: string): Promise<VideoRoom> {
  if (import.meta.env.VITE_VideoService === 'local') return (await import('./local/LocalRoom')).connect(token);
  return (await import('./twilio/TwilioRoom')).connect(token);
}
