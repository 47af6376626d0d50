import type { ReactElement } from 'react';

/** One widget on the home screen. */
export interface PlacedHomeWidget {
  widgetId: number;
  /** In dp. */
  width: number;
  height: number;
}

export interface HomeWidgetEvent extends PlacedHomeWidget {
  widgetName: string;
  kind: 'added' | 'updated' | 'resized' | 'other';
  draw(tree: ReactElement): void;
}

export type RenderHomeWidget = (widget: PlacedHomeWidget) => Promise<ReactElement>;
