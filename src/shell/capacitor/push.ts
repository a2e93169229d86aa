/*
 * Connects the phone's push messages to the app's three listeners. Messages that arrive while the
 * app is open and those that are tapped take the same way through one reader, which brings them
 * into the app's own form.
 */
import { type PushNotificationSchema, PushNotifications } from '@capacitor/push-notifications';
import type { PushNotification, PushService } from '../Device';

export const push: PushService = {
  async start({ onRegistration, onNotification, onError }) {
    // The listeners come before registering, so that the answer with the device's id finds
    // somebody listening.
    await PushNotifications.addListener('registration', ({ value }) => onRegistration(value));
    await PushNotifications.addListener('registrationError', ({ error }) => onError(error));
    await PushNotifications.addListener('pushNotificationReceived', (received) =>
      onNotification(readNotification(received, true)),
    );
    await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) =>
      onNotification(readNotification(notification, false)),
    );
    const { receive } = await PushNotifications.requestPermissions();
    // After a refusal nothing is registered, and none of the listeners is told.
    if (receive === 'granted') await PushNotifications.register();
  },
  unregister: () => PushNotifications.unregister(),
};

/** Android puts the texts of some notifications among the data. */
function readNotification({ title, body, data }: PushNotificationSchema, foreground: boolean): PushNotification {
  // Missing data becomes an empty object, so each absent member reads as the empty text.
  const members = Object(data) as Record<string, unknown>;
  const text = (name: string) => String(members[name] ?? '');
  return {
    title: title ?? text('title'),
    message: body ?? text('message'),
    componentId: text('componentId'),
    itemId: text('itemId'),
    foreground,
  };
}
