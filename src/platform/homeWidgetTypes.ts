import type { ReactElement } from 'react';

/** One widget on the home screen. */
export interface PlacedWidget {
  widgetId: number;
  /** In dp. */
  width: number;
  height: number;
}

export interface HomeWidgetEvent extends PlacedWidget {
  widgetName: string;
  kind: 'added' | 'updated' | 'resized' | 'other';
  draw(tree: ReactElement): void;
}

export type RenderHomeWidget = (widget: PlacedWidget) => Promise<ReactElement>;
