'use no memo';
// The home screen draws this tree without React: its components are called as plain functions.

import type { ReactElement, ReactNode } from 'react';
import { FlexWidget, ImageWidget, OverlapWidget, TextWidget } from '@/platform/homeWidget';
import {
  WIDGET_BRAND,
  WIDGET_BUTTON_LABEL,
  widgetContent,
  widgetLayout,
  type CommonWidgetState,
  type Flame,
} from '../model/widgetContent';
import type { NokPose, WidgetStateName } from '../model/widgetState';

/**
 * On React Native, require gives an image as a number. The Record makes each pose need its
 * picture.
 */
const NOK_IMAGES: Record<NokPose, number> = {
  happy: require('@assets/widget/nok/happy.png'),
  idle: require('@assets/widget/nok/idle.png'),
  worried: require('@assets/widget/nok/worried.png'),
  sad: require('@assets/widget/nok/sad.png'),
  longing: require('@assets/widget/nok/longing.png'),
  sulk: require('@assets/widget/nok/sulk.png'),
  angry: require('@assets/widget/nok/angry.png'),
  off: require('@assets/widget/nok/off.png'),
  wink: require('@assets/widget/nok/wink.png'),
};
const NOK_GLOW: number = require('@assets/widget/glow.png');
/**
 * Keyed by the same Flame values as PILLS, so one value picks picture and colours together.
 */
const FIRE_IMAGES: Record<Flame, number> = {
  off: require('@assets/widget/fire/off.png'),
  lit: require('@assets/widget/fire/lit.png'),
  bright: require('@assets/widget/fire/bright.png'),
  frozen: require('@assets/widget/fire/frozen.png'),
};

/**
 * Padding and border are both taken off the height that the row arrangement may fill: 2 * (12 + 1)
 * = 26. A widget 110 high leaves 84 for its words.
 */
const PADDING = 12;
const BORDER = 1;
const RADIUS = 24;
/**
 * The const assertion keeps 'match_parent' a literal type; as a plain string it would not fit the
 * style where this is spread.
 */
const FILL = { width: 'match_parent', height: 'match_parent' } as const;
const GOLD = '#C9A962';
const BOLD = 'Vazir-Bold-FD-WOL';
const REGULAR = 'Vazir-FD-WOL';

const BLUE_CARD = { top: '#23417A', border: 'rgba(201, 169, 98, 0.35)' } as const;
/**
 * The colours at the top of the gradient and of the border; the bottom colour is the same for all
 * states. The satisfies clause demands an entry for each state yet keeps the exact literal types.
 */
const CARDS = {
  DONE_TODAY: BLUE_CARD,
  PENDING: BLUE_CARD,
  NO_DATA: BLUE_CARD,
  NO_CHALLENGE: BLUE_CARD,
  AT_RISK: { top: '#4A3A1E', border: 'rgba(255, 178, 122, 0.45)' },
  FROZEN: { top: '#1E3F63', border: 'rgba(143, 184, 232, 0.5)' },
  BROKEN: { top: '#26324A', border: 'rgba(255, 255, 255, 0.14)' },
} as const satisfies Record<WidgetStateName, object>;

const WARM_PILL = { text: '#FFB27A', tint: 'rgba(255, 153, 76, 0.18)' } as const;
/**
 * Text colour and background of the streak pill for each flame; lit and bright differ in their
 * picture only.
 */
const PILLS = {
  lit: WARM_PILL,
  bright: WARM_PILL,
  frozen: { text: '#A9D4FF', tint: 'rgba(143, 184, 232, 0.18)' },
  off: { text: '#B9C4D6', tint: 'rgba(255, 255, 255, 0.08)' },
} as const satisfies Record<Flame, object>;

type Props = CommonWidgetState & { width: number; height: number };
/**
 * Derived from the function itself, so the pieces below follow its result without a second
 * declaration.
 */
type Content = ReturnType<typeof widgetContent>;

/** The widget without motion, as the home screen draws it by itself. */
export const nokWidgetTree = (props: Props): ReactElement => <NokWidget {...props} />;

function NokWidget({ width, height, ...common }: Props) {
  const content = widgetContent(common);
  // The arrangement decides which builder runs: 'row' puts words beside Nok, 'stack' puts them
  // under a large Nok, and any other value gives the compact form. The two sizes serve the small
  // Nok, so 'stack' leaves them unused.
  const { arrangement, nokSize, glowSize } = widgetLayout(width, height);
  const card = CARDS[common.derived.state];
  // Built ahead because both the row and the compact form place it. It carries a key since it ends
  // up in an array.
  const nok = <SmallNok key="nok" pose={content.pose} nokSize={nokSize} glowSize={glowSize} />;
  // The pill may lie on the rim of the glow, which is all but invisible.
  const ontoGlow = Math.round((nokSize - glowSize) / 4);
  // The margin is negative when the glow is larger than Nok. With sizes 64 and 96 it is (64 - 96)
  // / 4 = -8, which pulls the pill up by a quarter of the difference.
  const pill = <StreakPill key="pill" content={content} marginTop={ontoGlow} />;
  return (
    <FlexWidget
      clickAction="OPEN_URI"
      clickActionData={{ uri: common.uri }}
      style={{
        ...FILL,
        borderRadius: RADIUS,
        backgroundGradient: { from: card.top, to: '#0A1628', orientation: 'TOP_BOTTOM' },
      }}
    >
      {/* On the home screen a gradient takes the place of its own box's border. */}
      <FlexWidget
        style={{
          ...FILL,
          flexDirection: arrangement === 'row' ? 'row' : 'column',
          alignItems: 'center',
          justifyContent: 'center',
          paddingHorizontal: PADDING,
          paddingVertical: arrangement === 'compact' ? 4 : PADDING,
          borderRadius: RADIUS,
          borderWidth: BORDER,
          borderColor: card.border,
        }}
      >
        {arrangement === 'row'
          ? row(content, [nok, content.showStreakPill && pill], height - 2 * (PADDING + BORDER))
          : arrangement === 'stack'
            ? stack(content)
            : [
                nok,
                content.showStreakPill ? pill : compactLabel(common.review?.button ?? WIDGET_BUTTON_LABEL, ontoGlow),
              ]}
      </FlexWidget>
    </FlexWidget>
  );
}

/** Of both fonts, for each unit of their size. */
const LINE_HEIGHT = 1.62;
/**
 * One line of this text takes 14 * 1.62 = 22.68 of height, which is the divisor in rowLines.
 */
const ROW_TEXT_SIZE = 14;
/**
 * This and the two values below are used both by Button and by BUTTON_SPACE. Changing a size in
 * Button alone would make the line count wrong.
 */
const BUTTON_TEXT_SIZE = 13;
const BUTTON_PADDING = 5;
const BUTTON_GAP = 6;
/**
 * Comes to 6 + 10 + 21.06 = 37.06. With 84 of height, the button leaves 46.94, enough for 2 lines;
 * without it 84 / 22.68 gives 3. The result is held between 1 and 3, so a very low widget still
 * asks for one line.
 */
const BUTTON_SPACE = BUTTON_GAP + 2 * BUTTON_PADDING + BUTTON_TEXT_SIZE * LINE_HEIGHT;

/** Lines that leave the button its room: the home screen cuts what comes last. */
const rowLines = (height: number, showButton: boolean) =>
  Math.max(1, Math.min(3, Math.floor((height - (showButton ? BUTTON_SPACE : 0)) / (ROW_TEXT_SIZE * LINE_HEIGHT))));

// A component can't give several elements here, a function can.
const row = (content: Content, nok: ReactNode, height: number) => [
  <FlexWidget key="words" style={{ flex: 1, alignItems: 'flex-end', justifyContent: 'center', marginRight: 10 }}>
    <TextWidget
      text={content.message}
      maxLines={rowLines(height, content.showButton)}
      truncate="END"
      allowFontScaling={false}
      style={{ fontFamily: BOLD, fontSize: ROW_TEXT_SIZE, color: '#FFFFFF', textAlign: 'right' }}
    />
    {content.showButton && <Button label={content.buttonLabel} />}
  </FlexWidget>,
  <FlexWidget key="nok" style={{ alignItems: 'center', justifyContent: 'center' }}>
    {nok}
  </FlexWidget>,
];

/**
 * The order runs from top to bottom: pill and brand, Nok, message, button. Nok's box is the
 * flexible one and takes the height that the others leave. When there is no pill, a box 1 wide
 * stands in for it, so that 'space-between' still pushes the brand to the far side.
 */
const stack = (content: Content) => [
  <FlexWidget
    key="top"
    style={{ width: 'match_parent', flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' }}
  >
    {content.showStreakPill ? <StreakPill content={content} /> : <FlexWidget style={{ width: 1, height: 24 }} />}
    <TextWidget text={WIDGET_BRAND} allowFontScaling={false} style={{ fontFamily: BOLD, fontSize: 15, color: GOLD }} />
  </FlexWidget>,
  <LargeNok key="nok" pose={content.pose} />,
  <TextWidget
    key="words"
    text={content.message}
    maxLines={2}
    truncate="END"
    allowFontScaling={false}
    style={{ fontFamily: REGULAR, fontSize: 13, color: 'rgba(255, 255, 255, 0.72)', textAlign: 'center' }}
  />,
  content.showButton && <Button key="button" label={content.buttonLabel} isWide />,
];

/**
 * Takes the place of the pill in the compact form and gets the same margin, so it moves onto the
 * glow just as the pill does.
 */
const compactLabel = (text: string, marginTop: number) => (
  <TextWidget
    key="label"
    text={text}
    allowFontScaling={false}
    style={{ marginTop, fontFamily: BOLD, fontSize: 13, color: GOLD }}
  />
);

/**
 * Wide in the stack, where it spans the widget; in the row it is as wide as its label. It has no
 * click action of its own, so the one on the outer box, with the widget's link, is the only one in
 * this tree.
 */
const Button = ({ label, isWide }: { label: string; isWide?: boolean }) => (
  <FlexWidget
    style={{
      width: isWide ? 'match_parent' : 'wrap_content',
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: BUTTON_GAP,
      paddingVertical: BUTTON_PADDING,
      paddingHorizontal: 18,
      borderRadius: 12,
      backgroundColor: GOLD,
    }}
  >
    <TextWidget
      text={label}
      maxLines={1}
      allowFontScaling={false}
      style={{ fontFamily: BOLD, fontSize: BUTTON_TEXT_SIZE, color: '#1B1406' }}
    />
  </FlexWidget>
);

/**
 * The flame picks tint, text colour and picture together. The margin stays 0 in the stack, where
 * the pill sits in the top line and not under the glow.
 */
const StreakPill = ({ content: { fire, streakText }, marginTop = 0 }: { content: Content; marginTop?: number }) => (
  <FlexWidget
    style={{
      marginTop,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      paddingVertical: 2,
      paddingHorizontal: 8,
      borderRadius: 14,
      backgroundColor: PILLS[fire].tint,
    }}
  >
    <TextWidget
      text={streakText}
      maxLines={1}
      allowFontScaling={false}
      style={{ fontFamily: BOLD, fontSize: 12, color: PILLS[fire].text }}
    />
    <ImageWidget image={FIRE_IMAGES[fire]} imageWidth={20} imageHeight={20} />
  </FlexWidget>
);

/**
 * The box has the size of the glow, so the space it takes up includes the rim around Nok.
 */
const SmallNok = ({ pose, nokSize, glowSize }: { pose: NokPose; nokSize: number; glowSize: number }) => {
  // Centres Nok by equal margins at the left and the top: a glow of 96 and a Nok of 64 give 16.
  // Rounding keeps the margin whole when the difference is odd.
  const edge = Math.round((glowSize - nokSize) / 2);
  return (
    <OverlapWidget style={{ width: glowSize, height: glowSize }}>
      <ImageWidget image={NOK_GLOW} imageWidth={glowSize} imageHeight={glowSize} />
      <ImageWidget
        image={NOK_IMAGES[pose]}
        imageWidth={nokSize}
        imageHeight={nokSize}
        style={{ marginLeft: edge, marginTop: edge }}
      />
    </OverlapWidget>
  );
};

/**
 * Given as the image size for both layers. Their style fills the box instead, and 'contain' keeps
 * the proportions.
 */
const LARGE_NOK = 180;

/**
 * The glow comes first in the list so that Nok is laid over it. The image number serves as the
 * key, which works because the two pictures are different. Unlike SmallNok it needs no margins,
 * since both layers fill the same box.
 */
const LargeNok = ({ pose }: { pose: NokPose }) => (
  <FlexWidget style={{ flex: 1, width: 'match_parent' }}>
    <OverlapWidget style={{ width: 'match_parent', height: 'match_parent' }}>
      {[NOK_GLOW, NOK_IMAGES[pose]].map((image) => (
        <ImageWidget
          key={image}
          image={image}
          imageWidth={LARGE_NOK}
          imageHeight={LARGE_NOK}
          resizeMode="contain"
          style={{ width: 'match_parent', height: 'match_parent' }}
        />
      ))}
    </OverlapWidget>
  </FlexWidget>
);
