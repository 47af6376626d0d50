/**
 * Fixed package details, the same in each test run.
 */
export const APPLICATION_ID: string | null = 'com.noka.app';
export const VERSION_NAME: string | null = '1.0.0';
export const BUILD_NUMBER: string | null = '1';
