import { useCallback, useState, type ReactNode } from 'react';
import Animated, { useAnimatedProps } from 'react-native-reanimated';
import Svg, { G, Path } from 'react-native-svg';
import type { FigureShape, Matrix } from './drawing';
import { startState, timeStanding, withValue } from './figure';
import type { FigureStage, FigureViewProps } from './figureView';
import { useMovingPicture, type Picture } from './native/useMovingPicture';

/** The native group takes a matrix as it is; its React face only knows transforms. */
class MatrixG extends G<{ matrix?: Matrix }> {}

const AnimatedG = Animated.createAnimatedComponent(MatrixG);
const AnimatedPath = Animated.createAnimatedComponent(Path);

/** The runtime paints nothing only by way of a colour. */
function painted(color: string): string {
  'worklet';
  return color === 'none' ? 'transparent' : color;
}

/** Draws a figure. React mounts its elements; the display thread moves them. */
export function FigureView({ figure, onStage }: FigureViewProps) {
  // The elements change only with a property that decides which shapes there are.
  const [outline, setOutline] = useState(() => startState(figure));
  const time = timeStanding(figure, 0);
  const pose = figure.pose(outline, time);
  const moves = figure.moves(outline, pose, time);
  const shapes = figure.shapes(outline, pose, time);

  const direct = useCallback(
    (stage: FigureStage | null) => {
      const set: FigureStage['set'] = (name, value) => {
        stage?.set(name, value);
        if (figure.structure.includes(name)) setOutline((now) => withValue(figure, now, name, value, 0, false));
      };
      onStage(stage && { ...stage, set });
    },
    [figure, onStage],
  );
  const picture = useMovingPicture(figure, outline, direct);

  const carriedBy = (carrier: string | null): ReactNode =>
    Object.keys(figure.groups).map((name) =>
      figure.groups[name] === carrier && shapes.some(({ group }) => group === name) ? (
        <FigureGroup key={name} name={name} start={moves[name] ?? [1, 0, 0, 1, 0, 0]} picture={picture}>
          {shapes.map((shape, i) =>
            shape.group === name ? <FigurePath key={shape.id} index={i} start={shape} picture={picture} /> : null,
          )}
          {carriedBy(name)}
        </FigureGroup>
      ) : null,
    );

  return (
    <Svg width="100%" height="100%" viewBox={`0 0 ${figure.width} ${figure.height}`}>
      {carriedBy(null)}
    </Svg>
  );
}

interface GroupProps {
  name: string;
  start: Matrix;
  picture: Picture;
  children: ReactNode;
}

function FigureGroup({ name, start, picture, children }: GroupProps) {
  const animatedProps = useAnimatedProps(() => {
    return { matrix: picture.moves.get()[name] ?? start };
  });
  return (
    <AnimatedG transform={start} animatedProps={animatedProps}>
      {children}
    </AnimatedG>
  );
}

interface PathProps {
  index: number;
  start: FigureShape;
  picture: Picture;
}

function FigurePath({ index, start, picture }: PathProps) {
  const animatedProps = useAnimatedProps(() => {
    const now = picture.shapes.get()[index];
    // For a moment the picture may still hold the shapes of another outline.
    const shape = now?.id === start.id ? now : start;
    const { d, opacity, strokeWidth } = shape;
    return { d, opacity, strokeWidth, fill: painted(shape.fill), stroke: painted(shape.stroke) };
  });
  return (
    <AnimatedPath
      d={start.d}
      fill={start.fill}
      stroke={start.stroke}
      strokeWidth={start.strokeWidth}
      opacity={start.opacity}
      strokeLinecap="round"
      strokeLinejoin="round"
      animatedProps={animatedProps}
    />
  );
}
