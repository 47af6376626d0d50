import { useWindowDimensions, type ViewStyle } from 'react-native';

const WEB_PANEL_MAX_WIDTH = 560;

export const webPanelStyle: ViewStyle | null = { width: '100%', maxWidth: WEB_PANEL_MAX_WIDTH, alignSelf: 'center' };

/** What is left at each side of a sheet that must not be wider than a panel. */
export function useWebSheetMargin(): number {
  return Math.max(0, (useWindowDimensions().width - WEB_PANEL_MAX_WIDTH) / 2);
}
