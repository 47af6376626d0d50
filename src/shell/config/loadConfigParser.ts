/** The schema library behind it is big, and nothing on the first screen needs it. */
export const loadConfigParser = () => import('./parseRemoteConfig');
