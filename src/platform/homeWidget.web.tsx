/*
 * Rebuilds the Android widget components from React Native views, so that one widget tree can be
 * previewed in a browser. The components split off their own layout or text styles and leave the
 * common ones to `boxStyle`. The functions that deal with a home screen do nothing or answer with
 * 0 or false, so shared code can call them here too.
 */
import { Children, type ReactElement, type ReactNode } from 'react';
import { Image, Text, View, type DimensionValue, type ImageRequireSource, type ViewStyle } from 'react-native';
import type {
  CommonStyleProps,
  FlexWidgetProps,
  ImageWidgetProps,
  OverlapWidgetProps,
  TextWidgetProps,
} from 'react-native-android-widget';
import type { HomeWidgetEvent, RenderHomeWidget } from './homeWidgetTypes';

// A browser has no home screen. It draws what stands there on Android, for the widget's preview.

export function FlexWidget({ style = {}, children }: FlexWidgetProps) {
  // `boxStyle` gets only the common styles; the flex ones are set beside it.
  const { flex, flexDirection = 'column', alignItems, justifyContent, ...common } = style;
  return (
    <View style={[boxStyle(common), { flex, flexDirection, alignItems, justifyContent, minWidth: 0 }]}>{children}</View>
  );
}

export function OverlapWidget({ style = {}, children }: OverlapWidgetProps) {
  // Each child gets a layer that fills the box, and later children lie above earlier ones.
  return (
    <View style={boxStyle(style)}>
      {Children.map(children as ReactNode, (child) => (
        <View style={{ position: 'absolute', inset: 0 }}>{child}</View>
      ))}
    </View>
  );
}

/** The home screen names fonts by their files. */
const FONTS: Record<string, string> = {
  'Vazir-FD-WOL': 'Vazir_400Regular',
  'Vazir-Bold-FD-WOL': 'Vazir_700Bold',
};

export function TextWidget({ text, maxLines, style = {} }: TextWidgetProps) {
  // A font that is missing from `FONTS` gives undefined, which leaves the text in the default
  // font.
  const { color, fontSize = 12, fontFamily = '', textAlign, ...common } = style;
  return (
    <View style={boxStyle(common)}>
      <Text
        numberOfLines={maxLines}
        style={{ color, fontSize, fontFamily: FONTS[fontFamily], textAlign, writingDirection: 'rtl' }}
      >
        {text}
      </Text>
    </View>
  );
}

export function ImageWidget({ image, imageWidth, imageHeight, resizeMode = 'contain', style = {} }: ImageWidgetProps) {
  // `boxStyle` comes second, so a numeric size in `style` wins over the image's own.
  return (
    <View style={[{ width: imageWidth, height: imageHeight }, boxStyle(style)]}>
      <Image source={image as ImageRequireSource} resizeMode={resizeMode} style={{ width: '100%', height: '100%' }} />
    </View>
  );
}

/** Only these of the common styles are in use. */
function boxStyle({ width, height, backgroundGradient, ...style }: CommonStyleProps): ViewStyle {
  // Padding and border count as part of the size: 100 wide with a padding of 8 leaves 84 for the
  // content.
  const box: ViewStyle = { ...style, boxSizing: 'border-box' };
  // An unset size adds no key, else it could disturb the image size that `ImageWidget` sets
  // before.
  if (width !== undefined) box.width = toDimension(width);
  if (height !== undefined) box.height = toDimension(height);
  if (backgroundGradient) {
    const { from, to } = backgroundGradient;
    // Without a direction, a CSS gradient runs from top to bottom.
    Object.assign(box, { backgroundImage: `linear-gradient(${from}, ${to})` });
  }
  return box;
}

/**
 * Numbers pass unchanged and "match_parent" becomes "100%"; other strings give undefined, which
 * leaves the size to the layout.
 */
const toDimension = (size: string | number): DimensionValue | undefined => {
  if (typeof size === 'number') return size;
  return size === 'match_parent' ? '100%' : undefined;
};

/**
 * The handler is never called.
 */
export function onHomeWidgetEvent(_handler: (event: HomeWidgetEvent) => Promise<void>): void {}

export async function updateHomeWidgets(_widgetName: string, _renderWidget: RenderHomeWidget): Promise<void> {}

export const countHomeWidgets = async (_widgetName: string): Promise<number> => 0;

export const pinHomeWidget = async (_widgetName: string): Promise<boolean> => false;

interface PreviewProps {
  tree: ReactElement;
  /**
   * Plain numbers, which the browser takes as CSS pixels.
   */
  width: number;
  height: number;
}

/**
 * Left and right stay as the tree has them, also inside a right-to-left page.
 */
export const HomeWidgetPreview = ({ tree, width, height }: PreviewProps) => (
  <View style={{ width, height, direction: 'ltr' }}>{tree}</View>
);
