/**
 * Gives the onboarding route without the link builders of pathHrefs.ts.
 */
export const PATH_ONBOARDING_HREF = '/path-onboarding';
