/*
 * Draws the section icons as vector pictures from a table with one entry per kind. An entry holds
 * a glow colour, named pairs of gradient colours and a function that draws the shapes. The
 * component registers those gradients under ids of its own and then calls the function with a
 * helper that turns a short name into a reference to the right id. Shapes are placed in a square
 * of 96 by 96 units, and later ones cover earlier ones, so their order is part of each picture.
 */
import { useId, type ReactNode } from 'react';
import { View } from 'react-native';
import Svg, {
  Circle,
  Defs,
  Ellipse,
  G,
  Line,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
  Text as SvgText,
} from 'react-native-svg';

/**
 * PICTURES is keyed by this union, so a kind added here does not compile until it has a picture.
 */
export type LearnSectionKind = 'leitner' | 'words' | 'weekly' | 'random' | 'roadmap' | 'smart' | 'speak' | 'academy';

/**
 * Takes a short name such as 'gold' and gives the reference for the icon being drawn. The name
 * must be a key of the same picture's gradients; as a plain string it is not checked by the
 * compiler.
 */
type Fill = (gradient: string) => string;

interface SectionPicture {
  glow: string;
  /** From the upper left corner of a shape to its foot. */
  gradients: Record<string, readonly [from: string, to: string]>;
  /**
   * A function and not a finished element, because the gradient ids differ from one mounted icon
   * to the next.
   */
  draw: (fill: Fill) => ReactNode;
}

/**
 * 'as const' makes this a pair; as an ordinary array it would not fit the two-colour type of the
 * gradients.
 */
const GOLD = ['#FDE68A', '#C9A962'] as const;
const WHITE = ['#FFFFFF', '#DCE8F5'] as const;

/**
 * Colours that change over a shape are named in gradients and reached through fill; flat ones are
 * written on the shape itself.
 */
const PICTURES: Record<LearnSectionKind, SectionPicture> = {
  leitner: {
    glow: '#38BDF8',
    gradients: {
      blue: ['#7DD3FC', '#2F80ED'],
      pink: ['#FBCFE8', '#EC5FA0'],
      amber: ['#FDE68A', '#F59E0B'],
      box: WHITE,
      rim: ['#CFE6FB', '#8FC3F0'],
      plate: ['#2B5793', '#12294D'],
    },
    // The three cards come first, so that the box and its rim cover their lower ends and they seem
    // to stand inside. The outer two turn by 15 degrees in opposite directions around points near
    // their feet, which spreads them like a fan.
    draw: (fill) => (
      <>
        <Rect x={21} y={21} width={25} height={38} rx={5} fill={fill('blue')} transform="rotate(-15 33 58)" />
        <Rect x={50} y={21} width={25} height={38} rx={5} fill={fill('amber')} transform="rotate(15 63 58)" />
        <Rect x={35} y={15} width={26} height={42} rx={5} fill={fill('pink')} />
        <Path d="M41 25h14M41 32h9" stroke="#FFFFFF" strokeOpacity={0.85} strokeWidth={3} strokeLinecap="round" />
        <Path d="M21 50h54l-3.5 25a7 7 0 0 1-7 6h-33a7 7 0 0 1-7-6z" fill={fill('box')} />
        <Rect x={17} y={46} width={62} height={10} rx={5} fill={fill('rim')} />
        <Rect x={34} y={61} width={28} height={13} rx={4} fill={fill('plate')} />
        <Path d="M39 65.5h18M39 69.7h11" stroke="#9AD0FA" strokeWidth={2} strokeLinecap="round" />
      </>
    ),
  },
  words: {
    glow: '#60A5FA',
    gradients: { bubble: ['#93C5FD', '#2563EB'], gold: GOLD },
    // The gold bubble comes after the blue one to overlap its corner. Its body spans 55 to 87
    // across and 13 to 36 down, so the three dots are centred on 71 and 24.5; moving the bubble
    // means moving them too.
    draw: (fill) => (
      <>
        <Path
          d="M24 25h42a11 11 0 0 1 11 11v25a11 11 0 0 1-11 11H40L26 83V72h-2a11 11 0 0 1-11-11V36a11 11 0 0 1 11-11z"
          fill={fill('bubble')}
        />
        <SvgText x={45} y={59} fill="#FFFFFF" fontSize={29} fontFamily="Inter_700Bold" textAnchor="middle">
          Aa
        </SvgText>
        <Path
          d="M63 13h16a8 8 0 0 1 8 8v7a8 8 0 0 1-8 8h-2l-6 6v-6h-8a8 8 0 0 1-8-8v-7a8 8 0 0 1 8-8z"
          fill={fill('gold')}
        />
        {[64, 71, 78].map((x) => (
          <Circle key={x} cx={x} cy={24.5} r={2.2} fill="#FFFFFF" />
        ))}
      </>
    ),
  },
  weekly: {
    glow: '#A78BFA',
    gradients: { sheet: WHITE, header: ['#C4B5FD', '#7C3AED'], gold: ['#FDE68A', '#D4A94A'] },
    // Three rows of four cells. Steps of 12 across and 10.5 down, less a cell of 9 by 7.5, leave a
    // gap of 3 both ways. Counting from 0, row 1 and column 2 is the gold cell, at x 49 and y
    // 57.5.
    draw: (fill) => (
      <>
        <Rect x={18} y={21} width={60} height={60} rx={11} fill={fill('sheet')} />
        <Path d="M29 21h38a11 11 0 0 1 11 11v8H18v-8a11 11 0 0 1 11-11z" fill={fill('header')} />
        <Rect x={31} y={14} width={6} height={15} rx={3} fill="#4C1D95" />
        <Rect x={59} y={14} width={6} height={15} rx={3} fill="#4C1D95" />
        {[47, 57.5, 68].flatMap((y, row) =>
          [25, 37, 49, 61].map((x, column) => (
            <Rect
              key={`${x} ${y}`}
              x={x}
              y={y}
              width={9}
              height={7.5}
              rx={2.5}
              fill={row === 1 && column === 2 ? fill('gold') : '#DDD3F8'}
            />
          )),
        )}
        <Rect x={20} y={43} width={3} height={33} rx={1.5} fill="#FFFFFF" />
      </>
    ),
  },
  random: {
    glow: '#FB7185',
    gradients: { front: WHITE, back: ['#FDA4AF', '#E11D48'] },
    // Each die turns around its own centre, 63 35 and 40 58, and its pips sit in the same group to
    // turn along. On the back die one number gives both coordinates: 26 becomes 54 26 and 44
    // becomes 72 44, a diagonal through the centre.
    draw: (fill) => (
      <>
        <G transform="rotate(16 63 35)">
          <Rect x={45} y={17} width={36} height={36} rx={9} fill={fill('back')} />
          {[26, 35, 44].map((at) => (
            <Circle key={at} cx={at + 28} cy={at} r={3.2} fill="#FFFFFF" />
          ))}
        </G>
        <G transform="rotate(-12 40 58)">
          <Rect x={19} y={37} width={42} height={42} rx={10} fill={fill('front')} />
          {[
            [30, 48],
            [50, 48],
            [40, 58],
            [30, 68],
            [50, 68],
          ].map(([x, y]) => (
            <Circle key={`${x} ${y}`} cx={x} cy={y} r={3.8} fill="#E11D48" />
          ))}
        </G>
        <Path
          d="M13 46c-4 7-4 15 0 22M7 50c-2 5-2 10 0 14"
          stroke="#FDA4AF"
          strokeOpacity={0.7}
          strokeWidth={2.4}
          strokeLinecap="round"
          fill="none"
        />
      </>
    ),
  },
  roadmap: {
    glow: '#34D399',
    gradients: { gold: GOLD, pennant: ['#6EE7B7', '#059669'], core: ['#BFE3FB', '#7FBDEB'] },
    // One path is stroked three times, from wide to narrow. The white of 15 under the blue of 9.5
    // leaves an edge of 2.75 on either side, and the dashes run down the middle. In another order
    // the wide stroke would hide the others.
    draw: (fill) => (
      <>
        <Path d={ROAD} stroke="#FFFFFF" strokeWidth={15} strokeLinecap="round" fill="none" />
        <Path d={ROAD} stroke={fill('core')} strokeWidth={9.5} strokeLinecap="round" fill="none" />
        <Path d={ROAD} stroke="#E0B95A" strokeWidth={2} strokeDasharray="5 5" strokeLinecap="round" fill="none" />
        <Path d="M66 12l20 7.5L66 28z" fill={fill('pennant')} />
        <Line x1={66} y1={11} x2={66} y2={45} stroke="#FFFFFF" strokeWidth={4} strokeLinecap="round" />
        <Circle cx={23} cy={76} r={7} fill={fill('gold')} />
        <Circle cx={23} cy={76} r={2.6} fill="#FFFFFF" />
      </>
    ),
  },
  smart: {
    glow: '#FBBF24',
    gradients: { bulb: ['#FDE68A', '#F59E0B'], core: ['#FFFBEB', '#FDE68A'], base: ['#FFFFFF', '#BBD9F3'] },
    // The base starts at 66, one unit above the foot of the bulb at 67, and is drawn later, so no
    // seam shows between them.
    draw: (fill) => (
      <>
        <Path
          d="M48 8v6M22 17l4.5 4.5M74 17l-4.5 4.5M12 42h6M84 42h-6"
          stroke="#FCD34D"
          strokeWidth={4}
          strokeLinecap="round"
        />
        <Path d="M48 19a23 23 0 0 1 13 42c-2 1.6-3 3.5-3 6H38c0-2.5-1-4.4-3-6a23 23 0 0 1 13-42z" fill={fill('bulb')} />
        <Circle cx={48} cy={43} r={12} fill={fill('core')} />
        <Path d="M32 40a16 16 0 0 1 9-12" stroke="#FFFFFF" strokeWidth={3.4} strokeLinecap="round" fill="none" />
        <Rect x={37} y={66} width={22} height={16} rx={5} fill={fill('base')} />
        <Path d="M40 74h16" stroke="#7FBDEB" strokeWidth={2.6} strokeLinecap="round" />
      </>
    ),
  },
  speak: {
    glow: '#FB923C',
    gradients: { body: WHITE, grille: ['#2B5793', '#12294D'], holder: ['#FDBA74', '#EA580C'], gold: GOLD },
    // The holder goes first: the microphone then stands in front of its curve, and the foot covers
    // the lower end of the stem. The sound waves mirror each other around x 48, so a shift on one
    // side needs the opposite shift on the other.
    draw: (fill) => (
      <>
        <Path
          d="M28 43v5a20 20 0 0 0 40 0v-5M48 68v10"
          stroke={fill('holder')}
          strokeWidth={5.5}
          strokeLinecap="round"
          fill="none"
        />
        <Rect x={34} y={76} width={28} height={7} rx={3.5} fill={fill('body')} />
        <Rect x={35} y={14} width={26} height={46} rx={13} fill={fill('body')} />
        <Path d="M39 38V27a9 9 0 0 1 18 0v11z" fill={fill('grille')} />
        <Path d="M43 25h10M42 30h12M42 35h12" stroke="#9AD0FA" strokeWidth={2} strokeLinecap="round" />
        <Path
          d="M23 27c-4 6-4 13 0 19M15 22c-7 9-7 20 0 29M73 27c4 6 4 13 0 19M81 22c7 9 7 20 0 29"
          stroke="#E3C06B"
          strokeWidth={3}
          strokeLinecap="round"
          fill="none"
        />
      </>
    ),
  },
  academy: {
    glow: '#2DD4BF',
    gradients: { board: ['#5EEAD4', '#0D9488'], crown: ['#0F766E', '#0B4F4A'], gold: GOLD },
    // The board is drawn over the crown and hides the notch in its upper edge. The cord starts at
    // the centre of the board, where the gold button covers its end, and comes down at x 77, the
    // middle of the tassel.
    draw: (fill) => (
      <>
        <Path d="M27 44v19c0 12 42 12 42 0V44L48 53z" fill={fill('crown')} />
        <Path d="M48 20l38 17-38 17-38-17z" fill={fill('board')} />
        <Path d="M48 20L10 37l8 3.600L57 24z" fill="#FFFFFF" fillOpacity={0.35} />
        <Path
          d="M48 37l29 6v18"
          stroke="#E0B95A"
          strokeWidth={3}
          strokeLinecap="round"
          strokeLinejoin="round"
          fill="none"
        />
        <Path d="M73.5 60h7l2 14h-11z" fill={fill('gold')} />
        <Circle cx={48} cy={37} r={4} fill={fill('gold')} />
      </>
    ),
  },
};

/**
 * Standing below PICTURES is fine, because draw reads it on render, when the whole module has been
 * loaded. Put directly into the table as a value, it would be read before it exists.
 */
const ROAD = 'M24 75c18 4 40 3 42-8 2-10-34-6-33-17 1-7 18-5 33-6';

/** The picture of a section of the learn tab. All of them share one frame, and each has its own glow. */
export function LearnSectionIcon({ kind, size = 56 }: { kind: LearnSectionKind; size?: number }) {
  // Gradients are found by name across the whole page, so each icon names its own.
  const id = `${kind}-${useId().replace(/[^A-Za-z0-9_-]/g, '')}`;
  // The id keeps just letters, digits, _ and -, as other characters from useId could break a
  // url(#...) reference. If useId gives ':r3:', the weekly header becomes 'weekly-r3-header', both
  // where it is defined and where it is used. No picture may name a gradient 'halo', since the
  // glow takes that id.
  const { glow, gradients, draw } = PICTURES[kind];
  // Hidden from screen readers and from touch, so the label and the press belong to whatever
  // surrounds the icon. The size scales the finished drawing and leaves the coordinates alone.
  // Halo and ground shadow lie behind the picture; the sparks and the star lie over it.
  return (
    <View aria-hidden accessibilityElementsHidden importantForAccessibility="no-hide-descendants" pointerEvents="none">
      <Svg width={size} height={size} viewBox="0 0 96 96">
        <Defs>
          <RadialGradient id={`${id}-halo`}>
            <Stop offset={0} stopColor={glow} stopOpacity={0.42} />
            <Stop offset={1} stopColor={glow} stopOpacity={0} />
          </RadialGradient>
          {Object.entries(gradients).map(([name, [from, to]]) => (
            <LinearGradient key={name} id={`${id}-${name}`} x1={0} y1={0} x2={0.25} y2={1}>
              <Stop offset={0} stopColor={from} />
              <Stop offset={1} stopColor={to} />
            </LinearGradient>
          ))}
        </Defs>
        <Circle cx={48} cy={50} r={46} fill={`url(#${id}-halo)`} />
        <Ellipse cx={48} cy={85} rx={25} ry={3.6} fill={glow} fillOpacity={0.28} />
        {draw((name) => `url(#${id}-${name})`)}
        <Circle cx={17} cy={24} r={1.8} fill={glow} fillOpacity={0.8} />
        <Circle cx={82} cy={62} r={1.5} fill={glow} fillOpacity={0.7} />
        <Path d={STAR} fill="#FFF3C4" fillOpacity={0.9} />
      </Svg>
    </View>
  );
}

/**
 * Drawn last, over the upper right corner of whichever picture is shown.
 */
const STAR = 'M78 14c.6 3 1.8 4.2 4.8 4.8-3 .6-4.2 1.8-4.8 4.8-.6-3-1.8-4.2-4.8-4.8 3-.6 4.2-1.8 4.8-4.800z';
