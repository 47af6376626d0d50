/*
 * Paints a still picture out of vector shapes in three layers: a sky, then lights with two dark
 * figures, then a shade that darkens the lower edge. Just the middle layer takes the shift style,
 * so the figures drift while the sky keeps covering the whole area behind them. The scene's name
 * picks the colours and places from a table, and its coordinates are units of the 160 x 90
 * picture, not pixels.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import Svg, { Circle, Defs, Ellipse, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';

// Drawn on a picture of 160 x 90.

interface Scene {
  /**
   * Runs from the upper left corner to the lower right one.
   */
  sky: [from: string, to: string];
  /** Soft lights behind the people. */
  lights: { x: number; y: number; size: number; color: string }[];
  /**
   * There is no y, since a figure stands on the lower edge. The x values double as React keys and
   * must differ within a scene, as must the colours of the lights.
   */
  people: { x: number; size: number; color: string }[];
}

/**
 * Checked with satisfies instead of a type annotation: the entries must fit Scene, yet the keys
 * stay literal, so that SceneName is 'evening' or 'road' and not any string.
 */
const SCENES = {
  evening: {
    sky: ['#3A2A4F', '#0E1C33'],
    lights: [
      { x: 118, y: 24, size: 34, color: '#F2A65A' },
      { x: 38, y: 34, size: 30, color: '#7B6CF6' },
      { x: 84, y: 62, size: 26, color: '#D9577B' },
    ],
    people: [
      { x: 58, size: 1, color: '#0A1222' },
      { x: 96, size: 1.12, color: '#070D19' },
    ],
  },
  road: {
    sky: ['#12363D', '#0B1428'],
    lights: [
      { x: 34, y: 22, size: 32, color: '#3FC1A5' },
      { x: 128, y: 40, size: 30, color: '#E9C46A' },
      { x: 78, y: 18, size: 22, color: '#4D8FE0' },
    ],
    people: [
      { x: 70, size: 1.14, color: '#071017' },
      { x: 112, size: 0.96, color: '#0A1620' },
    ],
  },
} satisfies Record<string, Scene>;

export type SceneName = keyof typeof SCENES;

interface DemoSceneProps {
  name: SceneName;
  width: number;
  height: number;
  /** Moves what is in front of the sky. */
  shift: StyleProp<AnimatedStyle<StyleProp<ViewStyle>>>;
}

/** Two people in the light of an evening: the picture of a video that could be any. */
export function DemoScene({ name, width, height, shift }: DemoSceneProps) {
  const { sky, lights, people }: Scene = SCENES[name];
  // The picture is stretched to fill the given box, whatever its proportions. At 320 x 180 one
  // unit is two pixels both ways; a box with other proportions would turn the round lights into
  // ovals.
  const picture = { width, height, viewBox: '0 0 160 90', preserveAspectRatio: 'none' };
  // The gradients' ids begin with the scene's name, which keeps two different scenes apart where
  // ids are shared by a whole page, as on the web.
  return (
    <>
      <Svg {...picture} style={StyleSheet.absoluteFill}>
        <Defs>
          <LinearGradient id={`${name}-sky`} x1="0" y1="0" x2="1" y2="1">
            <Stop offset="0" stopColor={sky[0]} />
            <Stop offset="1" stopColor={sky[1]} />
          </LinearGradient>
        </Defs>
        <Rect width="160" height="90" fill={`url(#${name}-sky)`} />
      </Svg>
      <Animated.View style={[StyleSheet.absoluteFill, shift]}>
        <Svg {...picture}>
          <Defs>
            {lights.map(({ color }, index) => (
              <RadialGradient key={color} id={`${name}-light-${index}`}>
                <Stop offset="0" stopColor={color} stopOpacity="0.75" />
                <Stop offset="1" stopColor={color} stopOpacity="0" />
              </RadialGradient>
            ))}
          </Defs>
          {lights.map(({ x, y, size, color }, index) => (
            <Ellipse key={color} cx={x} cy={y} rx={size} ry={size} fill={`url(#${name}-light-${index})`} />
          ))}
          {people.map(({ x, size, color }) => (
            <Person key={x} x={x} size={size} color={color} />
          ))}
        </Svg>
      </Animated.View>
      <Svg {...picture} style={StyleSheet.absoluteFill}>
        <Defs>
          <LinearGradient id={`${name}-shade`} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0.55" stopColor="#000000" stopOpacity="0" />
            <Stop offset="1" stopColor="#000000" stopOpacity="0.6" />
          </LinearGradient>
        </Defs>
        <Rect width="160" height="90" fill={`url(#${name}-shade)`} />
      </Svg>
    </>
  );
}

/** From the chest up, standing on the picture's lower edge. */
function Person({ x, size, color }: { x: number; size: number; color: string }) {
  // At size 1 and x 58 the shoulders reach from 39 to 77 and the neck begins at 63. The head's
  // centre is then at 55 with a radius of 9.5, so it ends at 64.5 and overlaps the neck without a
  // gap.
  const shoulder = 19 * size;
  const neck = 90 - 27 * size;
  return (
    <>
      <Circle cx={x} cy={neck - 8 * size} r={9.5 * size} fill={color} />
      <Path
        d={`M${x - shoulder} 90C${x - shoulder} ${neck + 6 * size} ${x - 8 * size} ${neck + 4 * size} ${x - 4 * size} ${neck}H${x + 4 * size}C${x + 8 * size} ${neck + 4 * size} ${x + shoulder} ${neck + 6 * size} ${x + shoulder} 90Z`}
        fill={color}
      />
    </>
  );
}
