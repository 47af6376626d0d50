const NEW_SIGNUP_WINDOW_MS = 60_000;

/** Google signs in and signs up in one step; only the account's age tells which of them it was. */
export function isFreshlyCreatedUser({ createdAt }: { createdAt?: string }, now: number): boolean {
  return now - Date.parse(createdAt ?? '') < NEW_SIGNUP_WINDOW_MS;
}
