/**
 * The installed phone app. Its native projects are made from this, with Node 24 or later:
 *
 *   npm install --no-save @capacitor/cli@8 @capacitor/android@8 @capacitor/ios@8
 *   npx vite build --mode phone
 *   npx cap add android && npx cap add ios     (afterwards: npx cap sync)
 *
 * What they have to be given by hand stands in the instructions of each plugin: the key files of the push
 * services, the scheme of the app's links, and the reasons for which it asks for camera, microphone, photos
 * and Bluetooth.
 */
export default {
  appId: process.env.VITE_CustomAppId ?? 'app.attendee',
  appName: process.env.APP_NAME ?? 'Event',
  webDir: 'dist',
  plugins: {
    // An open app shows its pushes itself.
    PushNotifications: { presentationOptions: ['badge', 'sound'] },
  },
};
