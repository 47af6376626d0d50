/** Whether the sibling app's request has the form that the backend gives codes for. */
export const isPlayerLinkRequest = (challenge: string, state: string): boolean =>
  /^[A-Za-z0-9_-]{43}$/.test(challenge) && /^[A-Za-z0-9_-]{8,128}$/.test(state);

/** Takes the one-time code back to the sibling app, with the state that it came with. */
export const playerAuthReturnLink = (code: string, state: string): string =>
  `razividove://auth/noka?code=${encodeURIComponent(code)}&state=${encodeURIComponent(state)}`;
