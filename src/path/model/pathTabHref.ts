/**
 * Gives the path tab's route without the link builders of pathHrefs.ts.
 */
export const PATH_TAB_HREF = '/(tabs)/path';
