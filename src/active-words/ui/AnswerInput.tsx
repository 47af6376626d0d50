/*
 * Wraps the native text field in the app's theme and picks font and writing direction from the
 * script of the text it shows. The caller owns the text through `value`, and only the focus state
 * lives here, to colour the border.
 */
import { useState, type ComponentPropsWithRef } from 'react';
import { TextInput } from 'react-native';
import { isPersianScript } from '@/core/text/script';
import { MAX_FONT_SCALE } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

/** English answers and Persian placeholders each have their own font. */
const inputFontStyle = (text: string, placeholder = '') => ({
  fontFamily: isPersianScript(text || placeholder) ? 'Vazir_400Regular' : 'Inter_500Medium',
});

interface AnswerInputProps extends ComponentPropsWithRef<typeof TextInput> {
  value: string;
  placeholder?: string;
}

/** Where the learner writes English. It reads as its placeholder does until something is written. */
export function AnswerInput({ value, placeholder = '', style, className = '', ...rest }: AnswerInputProps) {
  const theme = useGrammarItemTheme();
  const [isFocused, setIsFocused] = useState(false);
  // The order of props sets who wins. `rest` comes after the label, font scale and placeholder
  // colour, so a caller can replace those, but before the focus handlers, so a caller's own
  // `onFocus` or `onBlur` would not run. The caller's `style` comes last and overrides the theme.
  return (
    <TextInput
      accessibilityLabel={placeholder || undefined}
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      placeholderTextColor={theme.textMuted}
      {...rest}
      value={value}
      placeholder={placeholder}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
      className={`resize-none rounded-2xl border px-4 py-3 text-[17px] outline-none ${className}`}
      style={[
        inputFontStyle(value, placeholder),
        {
          color: theme.textPrimary,
          borderColor: isFocused ? theme.gold : theme.border,
          backgroundColor: theme.surface,
          writingDirection: isPersianScript(value || placeholder) ? 'rtl' : 'ltr',
        },
        style,
      ]}
    />
  );
}
