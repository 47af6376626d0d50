/*
 * Draws the search box of the dictionary: an icon beside a text input whose text belongs to the
 * parent. Edits go out through onChange and come back as value; only the focus is kept here, to
 * colour the border.
 */
import Search from 'lucide-react-native/icons/search';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { TextInput, View } from 'react-native';
import { scriptUiTextStyle } from '@/core/text/textStyles';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { useAppFontFamily } from '@/shell/theme/appFonts';
import { Colors } from '@/shell/theme/colors';
import { useIsDark } from '@/shell/theme/useIsDark';

interface SearchFieldProps {
  /**
   * The input is controlled: the parent must store what onChange gives and pass it back, or typed
   * text does not stay.
   */
  value: string;
  onChange: (text: string) => void;
}

export function SearchField({ value, onChange }: SearchFieldProps) {
  const { t } = useTranslation();
  // Serves as the key into both colour pairs, since the icon and placeholder take colours as
  // props.
  const theme = useIsDark() ? 'dark' : 'light';
  const isRtl = useAppRtl();
  const fontFamily = useAppFontFamily();
  const [isFocused, setIsFocused] = useState(false);
  const { primary, secondary } = Colors.noka.text;
  // Used as the label too, because a placeholder is gone once something is typed.
  const hint = t('dictionary.searchPlaceholder');
  // The script's style is spread last and so wins over the font, colour and alignment wherever it
  // sets them. It follows the typed text, or the hint while the field is empty.
  return (
    <View
      className={`min-h-12 flex-1 flex-row items-center gap-2 rounded-2xl border bg-noka-surface-containerHigh dark:bg-noka-surface-containerLow px-3 ${
        isFocused ? 'border-noka-primary' : 'border-noka-surface-outlineVariant'
      }`}
    >
      <Search size={20} color={secondary[theme]} />
      <TextInput
        accessibilityLabel={hint}
        placeholder={hint}
        placeholderTextColor={secondary[theme]}
        value={value}
        onChangeText={onChange}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
        className="h-full flex-1 text-base outline-none"
        style={{
          fontFamily,
          paddingVertical: 0,
          color: primary[theme],
          textAlign: isRtl ? 'right' : 'left',
          ...scriptUiTextStyle(value || hint),
        }}
      />
    </View>
  );
}
