import { LoginScreen } from '../login/LoginView';
import { lazily } from './lazily';

/** What can fill the screen, by the name that `showView` takes. */
export const views = {
  main: lazily(async () => (await import('./Main')).Main),
  loginview: LoginScreen,
  nativeloginview: lazily(async () => (await import('../login/eventCode/NativeLoginView')).NativeLoginView),
  splashview: lazily(async () => (await import('../login/opening/SplashView')).SplashView),
};
