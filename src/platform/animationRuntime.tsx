import type { AnimationHost } from './animationTypes';

/** The runtime's entry in the registry of native modules; nothing where the app was built without it. */
export const animationHost = (): AnimationHost | null => null;
