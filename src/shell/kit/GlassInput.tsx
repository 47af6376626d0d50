/*
 * Draws a text field with its label above, adornments inside the frame and the error text below.
 * The only state held here is whether the field has focus; value, handlers and ref come from the
 * owner through `inputProps`. Focus and error together choose the frame's look in `borderAndFill`,
 * while `describedBy` ties the input to the error text for screen readers.
 */
import { useId, useState, type ComponentPropsWithRef, type ReactNode } from 'react';
import { TextInput, View } from 'react-native';
import { scriptUiTextStyle } from '@/core/text/textStyles';
import { useTreeRtl } from '../direction/DirectionView';
import { APP_FONT_LATIN, APP_FONT_PERSIAN } from '../theme/appFonts';
import { useColors } from '../theme/useColors';
import { AppText, MAX_FONT_SCALE } from './AppText';

interface GlassInputProps {
  label: string;
  /**
   * An empty string counts as no error: the frame, the description and the text below all test it
   * for truth.
   */
  errorText?: string;
  leftAdornment?: ReactNode;
  rightAdornment?: ReactNode;
  /**
   * `value` should be passed even when there is no text: only '' counts as empty when the font is
   * chosen.
   */
  inputProps?: ComponentPropsWithRef<typeof TextInput>;
  /**
   * With `showsAsTyped` this font serves the placeholder alone: at '' it is used, at 'a@b'
   * `APP_FONT_LATIN` takes its place.
   */
  fontFamily?: string;
  /** For e-mail addresses and passwords: the Persian font would draw their Latin digits as Persian ones. */
  showsAsTyped?: boolean;
}

/** A labelled text field. The adornments stand at its start and its end. */
export function GlassInput({
  label,
  errorText,
  leftAdornment,
  rightAdornment,
  inputProps = {},
  fontFamily = APP_FONT_PERSIAN,
  showsAsTyped = false,
}: GlassInputProps) {
  const { text, textSecondary } = useColors();
  const isRtl = useTreeRtl();
  const [isFocused, setIsFocused] = useState(false);
  // Unique to each field on the screen, so that `aria-describedby` cannot point at the error of
  // another one.
  const errorId = useId();
  // The placeholder, which is no typed text, keeps its font.
  const isEmpty = inputProps.value === '';
  // The order of the input's props decides who wins. `inputProps` comes after the label, the font
  // scale and the description, so an owner can replace those. The focus handlers come after it and
  // would hide the owner's, which is why they call them. In the style array the owner's style
  // stands last and wins.
  return (
    <View className="mb-4 gap-2">
      <AppText className="text-sm font-semibold">{label}</AppText>
      <View className="rounded-2xl bg-white/60 dark:bg-noka-glass-dark">
        <View
          className={`min-h-12 flex-row items-center gap-2 rounded-2xl border px-4 py-1 ${borderAndFill(isFocused, Boolean(errorText))}`}
        >
          {leftAdornment}
          <TextInput
            accessibilityLabel={label}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
            placeholderTextColor={textSecondary}
            {...describedBy(errorId, errorText)}
            {...inputProps}
            onFocus={(event) => {
              setIsFocused(true);
              inputProps.onFocus?.(event);
            }}
            onBlur={(event) => {
              setIsFocused(false);
              inputProps.onBlur?.(event);
            }}
            className="min-w-0 flex-1 resize-none text-base outline-none"
            style={[
              {
                minHeight: 40,
                paddingVertical: 0,
                fontFamily: showsAsTyped && !isEmpty ? APP_FONT_LATIN : fontFamily,
                lineHeight: 22,
                color: text,
                textAlign: isRtl ? 'right' : 'left',
                textAlignVertical: inputProps.textAlignVertical ?? 'center',
                ...scriptUiTextStyle(inputProps.value || inputProps.placeholder),
              },
              inputProps.style,
            ]}
          />
          {rightAdornment}
        </View>
      </View>
      {errorText ? (
        <AppText
          nativeID={errorId}
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
          className="text-sm font-semibold text-[#b91c1c] dark:text-[#fecaca]"
        >
          {errorText}
        </AppText>
      ) : null}
    </View>
  );
}

function borderAndFill(isFocused: boolean, isRefused: boolean): string {
  const fill = isFocused ? 'bg-white/70 dark:bg-white/10' : 'bg-white/50 dark:bg-white/5';
  // A refusal outranks focus for the border, but the fill still shows focus: a refused field that
  // has focus gets the red border on `bg-white/70`, and falls back to `bg-white/50` when focus
  // leaves.
  if (isRefused) return `border-[#b91c1c] dark:border-[#fecaca] ${fill}`;
  if (isFocused) return `border-noka-primary ${fill}`;
  return `border-noka-glass-lightBorder dark:border-noka-glass-darkBorder ${fill}`;
}

/** Ties a refused field to the text that says why: a browser by the text's id, a phone by a hint said after the name. */
const describedBy = (errorId: string, errorText?: string) =>
  errorText ? { 'aria-invalid': true, 'aria-describedby': errorId, accessibilityHint: errorText } : {};
