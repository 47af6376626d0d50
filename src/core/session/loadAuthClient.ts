/** The library is loaded with the first question to the service, not with the app. */
export function loadAuthClient() {
  // eslint-disable-next-line @typescript-eslint/no-require-imports
  const { authClient }: typeof import('./authClient') = require('./authClient');
  return authClient;
}
