import type { ViewProps } from 'react-native';

/** Tells when a wheel scrolls down over a view that takes these properties. Phones have none. */
export const onWheelDown = (_listener: () => void): ViewProps => ({});
