/**
 * Reports the direction that a test sets and counts the requests to force right-to-left off; a
 * request to force it on changes nothing.
 */
export const nativeDirection = { rightToLeft: false, forcedOff: 0 };

export const rightToLeftLayout = {
  allow: (_allowed: boolean) => undefined,
  swapLeftAndRight: (_swap: boolean) => undefined,
  isOn: () => nativeDirection.rightToLeft,
  force: (on: boolean) => {
    if (!on) nativeDirection.forcedOff += 1;
  },
};
