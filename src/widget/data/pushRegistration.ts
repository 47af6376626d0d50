export function useFcmRegistration(): void {}

/** Runs while the learner is still signed in: afterwards the backend would refuse the request. */
export async function unregisterFcmOnLogout(): Promise<void> {}
