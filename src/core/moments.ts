import type { PushNotification } from '../shell/Device';
import { logFailure } from './log';

/**
 * Moments of the app's life that lower layers announce and higher layers act on. `app/moments.ts`
 * gives each its steps, in order; whoever announces a moment knows none of them.
 */
export class Moment<Details extends unknown[] = []> {
  private steps: ((...details: Details) => unknown)[] = [];

  constructor(private readonly name: string) {}

  fill(steps: ((...details: Details) => unknown)[]) {
    this.steps = steps;
  }

  /**
   * Starts every step in order, without waiting for the one before. A step that fails is logged and
   * never stops the next. Resolves when all have ended.
   */
  async reach(...details: Details) {
    await Promise.all(
      this.steps.map(async (step) => {
        try {
          await step(...details);
        } catch (error) {
          logFailure(this.name, error);
        }
      }),
    );
  }
}

/** The app has been open for a few more minutes, in which nobody may have told it what others have changed. */
export const minutesPassed = new Moment('minutesPassed');

/** The app was offline, and is no longer. */
export const connectionRegained = new Moment('connectionRegained');

/** The event is open and its configuration in place; nothing of it is drawn yet. */
export const eventOpened = new Moment('eventOpened');

/** While the event was open, the platform has told of a newer configuration, which is in place now, or of its end. */
export const eventChanged = new Moment<[hasNewComponents: boolean]>('eventChanged');

/** A start has gone on without something that the platform has published. */
export const updateFailed = new Moment('updateFailed');

/** The first screen stands. What follows waits for a moment at which the attendee leaves the device alone. */
export const atRest = new Moment('atRest');

/** Someone is signed in, and the first screen is there: at a start with a stored session, and after every sign-in. */
export const signedIn = new Moment('signedIn');

/** The address no longer holds the token of a sign-in link. */
export const launchTokenDropped = new Moment('launchTokenDropped');

/** The attendee typed a password and was let in. */
export const signedInWithPassword = new Moment('signedInWithPassword');

/** All data of the attendee who just signed in has arrived: the screens may follow. */
export const signInCompleted = new Moment('signInCompleted');

/** New data of a component of this type lies in the cache. */
export const componentDataStored = new Moment<[type: string]>('componentDataStored');

/** The device now holds the data of other components or of another attendee: pushes follow them. */
export const audienceChanged = new Moment('audienceChanged');

/** The device is about to forget the attendee. The wipe waits for the steps. */
export const sessionEnding = new Moment('sessionEnding');

/** The phone brings the app to the front again, or puts it into the background. */
export const resumed = new Moment('resumed');
export const paused = new Moment('paused');

/** The phone's own Back button. */
export const backPressed = new Moment('backPressed');

export const pushReceived = new Moment<[push: PushNotification]>('pushReceived');

/**
 * The platform has rewarded the attendee, who sees the app right now. `itemId` is a goal's id, or "custom"; the
 * message, as markup, is for goals that the app doesn't know.
 */
export const rewardPushed = new Moment<[itemId: string, message: string]>('rewardPushed');

/** The platform has confirmed that the attendee is at the event. */
export const eventCheckInConfirmed = new Moment('eventCheckInConfirmed');

/** A list of agenda items has been filled. What the attendee keeps about them, such as notes, can be loaded. */
export const agendaListed = new Moment('agendaListed');
