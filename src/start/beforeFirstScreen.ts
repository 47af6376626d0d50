/** A phone may start the bundle for its widget alone, without any screen to prepare for. */
export const beforeFirstScreen = () => undefined;
