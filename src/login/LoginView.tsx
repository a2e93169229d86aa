/*
 * Renders the sign-in form with the event's own wording, and a full-screen frame around it for
 * when it stands alone. A submit passes through useSubmission to Login.onSignInCommand, and the
 * text of a refusal comes back in the failure signal, shown above the fields. The inputs hold
 * their own text, which is read from the form data at submit, so a new failure text leaves what
 * was typed in place.
 */
import { useEffect, useRef } from 'preact/hooks';
import { getMessage } from '../core/app';
import { getMobileAppPreferences } from '../core/event';
import { setDocumentProperties } from '../core/theme/setDocumentProperties';
import { moveFocus } from '../ui/focus';
import { Markup } from '../ui/Markup';
import * as Login from './Login';
import { SignInFailedLabel, useSubmission } from './submission';
import './LoginView.css';

/** The sign-in form alone on the screen. */
export function LoginScreen() {
  // With a tabIndex of -1 the heading can take focus from a script but is no stop for the Tab key.
  return (
    <main class="loginScreen">
      <h1 class="onlyReadAloud" tabIndex={-1}>
        {getMobileAppPreferences()?.ApplicationName}
      </h1>
      <LoginView />
    </main>
  );
}

/** The sign-in form, on a screen of its own or inside the login card. */
export function LoginView({ isShown = true }: { isShown?: boolean }) {
  const firstField = useRef<HTMLInputElement>(null);
  const preferences = getMobileAppPreferences();
  // The keys are the name attributes of the two inputs below and must change together with them.
  // Only the username is trimmed, since a space may be part of a password.
  const { failure, onSubmit } = useSubmission((fields) =>
    Login.onSignInCommand(String(fields.get('username')).trim(), String(fields.get('password'))),
  );

  useEffect(() => {
    if (preferences) setDocumentProperties(preferences.ApplicationName);
  }, [preferences]);

  // Effects run after the elements exist, so the ref is filled by then. The focus moves on the
  // first render if the form is shown, and again whenever isShown turns from false to true.
  useEffect(() => {
    if (isShown) moveFocus(firstField.current);
  }, [isShown]);

  // An empty label from the organiser also gives way to the default, which ?? would not do. The
  // same text serves as placeholder and as accessible name.
  const emailLabel = preferences?.EmailAddressLabel || 'Username';
  const passwordLabel = preferences?.PasswordLabel || 'Password';
  // Because of noValidate the browser does not stop a submit over the required fields, so onSubmit
  // has to cope with empty ones.
  return (
    <form id="loginForm" class="loginForm" noValidate onSubmit={onSubmit}>
      <div class="loginForm__panel">
        <div id="loginInstructions">
          <Markup html={preferences?.LoginInstructions} class="infoContent" />
        </div>
        <SignInFailedLabel text={failure.value} />
        <input
          ref={firstField}
          id="emailTextField"
          name="username"
          autocomplete="username"
          inputMode="email"
          enterkeyhint="next"
          autocapitalize="none"
          spellcheck={false}
          required
          placeholder={emailLabel}
          aria-label={emailLabel}
          onKeyDown={goOnToPassword}
        />
        <input
          id="passwordTextField"
          name="password"
          type="password"
          autocomplete="current-password"
          enterkeyhint="go"
          required
          placeholder={passwordLabel}
          aria-label={passwordLabel}
        />
        <button id="logInButton" type="submit" class="nicButtonMajor">
          {preferences?.LoginButton || 'Log In'}
        </button>
        <button id="resetPasswordButton" type="button" class="nicButtonMinor" onClick={Login.onResetPassword}>
          {preferences?.ResetPasswordButtonLabel || 'Reset Password'}
        </button>
        {localStorage.getItem('forcedLoginShowBack') === 'yes' && (
          <button id="logOutButton" type="button" class="nicButtonMinor" onClick={Login.onBackTap}>
            {getMessage('Back', 'Back')}
          </button>
        )}
      </div>
    </form>
  );
}

/** Enter signs in from the password only. */
function goOnToPassword(event: KeyboardEvent) {
  if (event.key !== 'Enter') return;
  // Without this the browser would submit the form on Enter, with the password perhaps still
  // empty.
  event.preventDefault();
  document.getElementById('passwordTextField')?.focus();
}
