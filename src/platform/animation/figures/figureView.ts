import type { Figure, FigureValue, FigureValues } from './figure';

/** What moves a figure on screen; calls from anywhere, at any time. */
export interface FigureStage {
  setPlaying(isPlaying: boolean): void;
  set(name: string, value: FigureValue): void;
  fire(act: string): void;
}

export interface FigureViewProps {
  figure: Figure;
  /** Properties with which it does not start as the figure says. */
  startValues?: FigureValues;
  /** Of its artboard on screen. */
  width: number;
  /** Called with the stage before the figure is first seen, and with nothing when it goes. */
  onStage(stage: FigureStage | null): void;
}
