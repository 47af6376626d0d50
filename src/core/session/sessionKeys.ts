export const AUTH_APP_SCHEME = 'vuzozez';
/** Where social sign-in comes back to, whether it worked or not. */
export const AUTH_OAUTH_CALLBACK_URL = 'vuzozez://';
export const isWayBackFromSignIn = (link: string) => /^vuzozez:\/\/\/?\?(.*&)?(cookie|error)=/.test(link);

/** The two documents that the authentication client keeps in the secure store. */
export const SESSION_DOCUMENT = 'vuzozez_session_data';
export const COOKIE_DOCUMENT = 'vuzozez_cookie';
