import { LoginScreen } from '../login/LoginView';
import { lazily } from './lazily';
import { Main } from './Main';

/** What can fill the screen, by the name that `showView` takes. */
export const views = {
  main: Main,
  loginview: LoginScreen,
  nativeloginview: lazily(async () => (await import('../login/eventCode/NativeLoginView')).NativeLoginView),
};
