/** A computer has no such button, and a browser's own cannot be held. */
export const onBackButton = (_listener: () => boolean) => (): void => undefined;
