/*
 * React mounts an empty `svg` and leaves its content to a `FigurePlayer`, which is handed out as
 * the stage. Another figure or callback brings a new player.
 */
import { useLayoutEffect, useRef } from 'react';
import type { FigureViewProps } from './figureView';
import { FigurePlayer } from './web/FigurePlayer';

export function FigureView({ figure, onStage }: FigureViewProps) {
  const svg = useRef<SVGSVGElement>(null);
  useLayoutEffect(() => {
    if (!svg.current) return;
    const player = new FigurePlayer(svg.current, figure);
    onStage(player);
    return () => {
      // The player ends first; then the owner learns that its stage is gone.
      player.destroy();
      onStage(null);
    };
  }, [figure, onStage]);
  return (
    <svg
      ref={svg}
      aria-hidden
      viewBox={`0 0 ${figure.width} ${figure.height}`}
      strokeLinecap="round"
      strokeLinejoin="round"
      style={{ display: 'block', width: '100%', height: '100%', overflow: 'visible' }}
    />
  );
}
