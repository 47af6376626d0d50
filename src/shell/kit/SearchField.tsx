/*
 * A controlled search box: the caller owns the text through `value` and `onChange`, and the field
 * itself keeps only whether it has the focus, which colours its border. The text on show, typed or
 * hint, picks the font and script style, while the interface direction picks the alignment. The
 * clear button is there only while there is text, and reports an empty string through the same
 * `onChange` as typing does.
 */
import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { type Ref, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { TextInput, View } from 'react-native';
import { isPersianScript } from '@/core/text/script';
import { scriptUiTextStyle } from '@/core/text/textStyles';
import { useAppRtl } from '../direction/useAppRtl';
import { appFontFamily } from '../theme/appFonts';
import { useColors } from '../theme/useColors';
import { MAX_FONT_SCALE } from './AppText';
import { IconButton } from './IconButton';

interface SearchFieldProps {
  value: string;
  onChange: (text: string) => void;
  /** What can be searched for; also the field's name for screen readers. */
  hint: string;
  /**
   * Handed straight to the inner `TextInput`, so that a caller can focus or blur it.
   */
  ref?: Ref<TextInput>;
  maxLength?: number;
}

/** The box of every search. What is typed stands at the interface's start side, in its own direction. */
export function SearchField({ value, onChange, hint, ref, maxLength }: SearchFieldProps) {
  const { t } = useTranslation();
  const { text, textSecondary } = useColors();
  // Settles only the side on which the text stands, whatever script is typed; the font goes by the
  // text instead.
  const isRtl = useAppRtl();
  // An empty `value` falls back to the hint, so the font fits what is visible: a Persian hint is
  // drawn in the `fa` font, and typing Latin letters over it changes the field to the `en` one.
  const shown = value || hint;
  const [isFocused, setIsFocused] = useState(false);
  return (
    <View
      className={`min-h-12 flex-1 flex-row items-center gap-2 rounded-2xl border bg-noka-surface-containerHigh px-3 dark:bg-noka-surface-containerLow ${
        isFocused ? 'border-noka-primary' : 'border-noka-surface-outlineVariant'
      }`}
    >
      <View className="shrink-0">
        <Search size={20} color={textSecondary} />
      </View>
      <TextInput
        ref={ref}
        maxLength={maxLength}
        accessibilityLabel={hint}
        maxFontSizeMultiplier={MAX_FONT_SCALE}
        placeholder={hint}
        placeholderTextColor={textSecondary}
        value={value}
        onChangeText={onChange}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
        className="h-full min-w-0 flex-1 text-base outline-none"
        style={{
          fontFamily: appFontFamily(isPersianScript(shown) ? 'fa' : 'en'),
          paddingVertical: 0,
          color: text,
          textAlign: isRtl ? 'right' : 'left',
          ...scriptUiTextStyle(shown),
        }}
      />
      {value !== '' && (
        <View className="-me-2 shrink-0">
          <IconButton label={t('explore.accessibility.clearSearch')} onPress={() => onChange('')}>
            <X size={18} color={textSecondary} />
          </IconButton>
        </View>
      )}
    </View>
  );
}
