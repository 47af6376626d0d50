/** A page has no direction beside the one that the app sets. */
export const rightToLeftLayout = {
  allow: (_allowed: boolean) => undefined,
  swapLeftAndRight: (_swap: boolean) => undefined,
  isOn: (): boolean => false,
  force: (_on: boolean) => undefined,
};
