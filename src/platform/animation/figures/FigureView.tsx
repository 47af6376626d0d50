/*
 * Turns the description of a figure into nested views and paths. `outline` holds the values React
 * draws from; pose, moves and paints follow from it at each render and serve as the starting
 * picture. `useMovingPicture` supplies the running one, which layers and lively paths read in
 * their worklets, falling back on the start while it has nothing for them. A property that is set
 * goes to the stage and, where React must draw anew, to `outline` as well.
 */
import { useCallback, useMemo, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedProps, useAnimatedRef, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { startState, timeStanding, withValue } from './figure';
import type { FigureStage, FigureViewProps } from './figureView';
import { painted, piecesOf, placed, type Paint, type Piece, type Place } from './native/layers';
import { useMovingPicture, type Picture } from './native/useMovingPicture';

const AnimatedPath = Animated.createAnimatedComponent(Path);
const ROUND = { strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/**
 * Draws a figure. React mounts its elements; the display thread moves them. Each group is a view with a small drawing of
 * its own: so what only moves is never painted anew, and a new shape only with those of its group.
 */
export function FigureView({ figure, startValues, width, onStage }: FigureViewProps) {
  // React draws it anew only with a property that decides which shapes there are, or how those look that aren't lively.
  const [outline, setOutline] = useState(() => startState(figure, startValues));
  const pieces = useMemo(() => piecesOf(figure, width), [figure, width]);
  const time = timeStanding(figure, 0);
  const pose = figure.pose(outline, time);
  const moves = figure.moves(outline, pose, time);
  const paints = painted(figure.shapes(outline, pose, time), []);

  const direct = useCallback(
    (stage: FigureStage | null) => {
      // Wraps the stage's own `set`, so that callers need not know which properties concern React.
      const set: FigureStage['set'] = (name, value) => {
        stage?.set(name, value);
        if (!figure.structure.includes(name) && !figure.looks.includes(name)) return;
        // Without a passage the time is not used, hence the 0. An equal value returns the same
        // state, and React has nothing to draw.
        setOutline((now) => withValue(figure, now, name, value, 0, false));
      };
      onStage(stage && { ...stage, set });
    },
    [figure, onStage],
  );
  const board = useAnimatedRef<View>();
  const picture = useMovingPicture(figure, board, pieces, outline, direct);

  // `i` counts through the paints of all groups, not of this one: `LivelyPath` looks itself up in
  // the picture by that index.
  const drawn = (paint: Paint, i: number): ReactNode =>
    figure.lively.includes(paint.shape.id) ? (
      <LivelyPath key={paint.shape.id} index={i} start={paint} picture={picture} />
    ) : (
      <Path key={paint.shape.id} {...paint.props} {...ROUND} />
    );
  // Calls itself for the groups that each group carries, so a carrier's movement takes them along.
  const carriedBy = (carrier: string | null): ReactNode =>
    Object.entries(pieces).map(([name, piece]) => {
      const move = moves[name];
      // A group without a move or without shapes of its own is left out, together with all that it
      // carries.
      if (figure.groups[name] !== carrier || !move || !paints.some(({ shape }) => shape.group === name)) return null;
      return (
        <FigureLayer
          key={name}
          name={name}
          piece={piece}
          carrier={carrier === null ? undefined : pieces[carrier]}
          start={placed(piece, move)}
          picture={picture}
        >
          <Svg viewBox={`${piece.left} ${piece.top} ${piece.width} ${piece.height}`}>
            {paints.map((paint, i) => (paint.shape.group === name ? drawn(paint, i) : null))}
          </Svg>
          {carriedBy(name)}
        </FigureLayer>
      );
    });
  return (
    <View ref={board} collapsable={false} style={StyleSheet.absoluteFill}>
      {carriedBy(null)}
    </View>
  );
}

interface LayerProps {
  name: string;
  piece: Piece;
  carrier: Piece | undefined;
  start: Place;
  picture: Picture;
  children: ReactNode;
}

function FigureLayer({ name, piece, carrier, start, picture, children }: LayerProps) {
  const place = useAnimatedStyle(() => picture.places.get()[name] ?? start);
  const { left, top, width, height, scale } = piece;
  // A view is placed from the corner of its carrier, while pieces are measured on the artboard.
  // With left 30, a carrier at 10 and scale 2 it stands at 40.
  const frame = {
    left: (left - (carrier?.left ?? 0)) * scale,
    top: (top - (carrier?.top ?? 0)) * scale,
    width: width * scale,
    height: height * scale,
  };
  return <Animated.View style={[styles.layer, frame, place]}>{children}</Animated.View>;
}

interface PathProps {
  index: number;
  start: Paint;
  picture: Picture;
}

function LivelyPath({ index, start, picture }: PathProps) {
  const animatedProps = useAnimatedProps(() => {
    const now = picture.paints.get()[index];
    // For a moment the picture may still hold the shapes of another outline.
    return now?.shape.id === start.shape.id ? now.props : start.props;
  });
  return <AnimatedPath {...start.props} {...ROUND} animatedProps={animatedProps} />;
}

const styles = StyleSheet.create({ layer: { position: 'absolute' } });
