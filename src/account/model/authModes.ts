/**
 * Maps each mode of the sign-in screen to its text keys and to the mode that its last line
 * switches to. Login and register lead to each other and forgot leads back to login; no switchTo
 * leads to forgot, so that mode has to be entered another way. A new AuthMode does not compile
 * until it has an entry here.
 */
export type AuthMode = 'login' | 'register' | 'forgot';

/** What the sign-in screen says in each mode, as text keys, and where its last line leads. */
export const AUTH_MODES = {
  login: {
    title: 'auth.login',
    subtitle: 'auth.login_subtitle',
    submit: 'auth.login',
    submitting: 'auth.logging_in',
    switchPrompt: 'auth.dont_have_account',
    switchAction: 'auth.switch_to_register',
    switchTo: 'register',
  },
  register: {
    title: 'auth.register',
    subtitle: 'auth.register_subtitle',
    submit: 'auth.register',
    submitting: 'auth.registering',
    switchPrompt: 'auth.already_have_account',
    switchAction: 'auth.switch_to_login',
    switchTo: 'login',
  },
  forgot: {
    title: 'auth.forgot_password_title',
    subtitle: 'auth.forgot_password_subtitle',
    submit: 'auth.send_reset_link',
    submitting: 'auth.sending_reset_link',
    switchPrompt: 'auth.remember_password',
    switchAction: 'auth.back_to_login',
    switchTo: 'login',
  },
} as const satisfies Record<AuthMode, { switchTo: AuthMode } & Record<string, string>>;
