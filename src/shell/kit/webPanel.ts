import type { ViewStyle } from 'react-native';

/** On the phone cards, bars and sheets span the whole width; a browser's window can be much wider. */
export const webPanelStyle: ViewStyle | null = null;

export const useWebSheetMargin = (): number => 0;
