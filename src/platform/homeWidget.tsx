import type { ReactElement } from 'react';
import {
  getWidgetInfo,
  registerWidgetTaskHandler,
  requestPinWidget,
  requestWidgetUpdate,
  WidgetPreview,
} from 'react-native-android-widget';
import type { HomeWidgetEvent, RenderHomeWidget } from './homeWidgetTypes';

// What a widget is made of. The system draws the tree itself: its components are plain functions, without hooks and
// without React's compiler.
export { FlexWidget, ImageWidget, OverlapWidget, TextWidget } from 'react-native-android-widget';

const KINDS: Partial<Record<string, HomeWidgetEvent['kind']>> = {
  WIDGET_ADDED: 'added',
  WIDGET_UPDATE: 'updated',
  WIDGET_RESIZED: 'resized',
};

/** Calls the handler whenever the home screen wants a widget drawn, also while the app does not run. */
export function onHomeWidgetEvent(handler: (event: HomeWidgetEvent) => Promise<void>): void {
  registerWidgetTaskHandler(({ widgetInfo, widgetAction, renderWidget }) =>
    handler({ ...widgetInfo, kind: KINDS[widgetAction] ?? 'other', draw: renderWidget }),
  );
}

/** Draws every widget of the name anew. */
export const updateHomeWidgets = (widgetName: string, renderWidget: RenderHomeWidget): Promise<void> =>
  requestWidgetUpdate({ widgetName, renderWidget });

export const countHomeWidgets = async (widgetName: string): Promise<number> => (await getWidgetInfo(widgetName)).length;

/** Asks the launcher to put the widget on the home screen; false where it does not take such requests. */
export const pinHomeWidget = (widgetName: string): Promise<boolean> => requestPinWidget({ widgetName });

interface PreviewProps {
  tree: ReactElement;
  /** In dp. */
  width: number;
  height: number;
}

/** The widget as the home screen would draw it, inside the app. */
export const HomeWidgetPreview = ({ tree, width, height }: PreviewProps) => (
  <WidgetPreview width={width} height={height} renderWidget={() => tree} />
);
