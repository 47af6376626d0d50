import { useState, type ComponentPropsWithRef, type ReactNode } from 'react';
import { TextInput, View } from 'react-native';
import { useTreeRtl } from '@/shell/direction/DirectionView';
import { APP_FONT_PERSIAN } from '@/shell/theme/appFonts';
import { Colors } from '@/shell/theme/colors';
import { useIsDark } from '@/shell/theme/useIsDark';
import { AppText } from './AppText';

interface GlassInputProps {
  label: string;
  errorText?: string;
  leftAdornment?: ReactNode;
  rightAdornment?: ReactNode;
  inputProps?: ComponentPropsWithRef<typeof TextInput>;
  fontFamily?: string;
}

/** A labelled text field. The adornments stand at its start and its end. */
export function GlassInput({
  label,
  errorText,
  leftAdornment,
  rightAdornment,
  inputProps = {},
  fontFamily = APP_FONT_PERSIAN,
}: GlassInputProps) {
  const isDark = useIsDark();
  const isRtl = useTreeRtl();
  const [isFocused, setIsFocused] = useState(false);
  const { secondary, primary } = Colors.noka.text;
  return (
    <View className="mb-4 gap-2">
      <AppText className="text-sm font-semibold">{label}</AppText>
      <View className="rounded-2xl bg-white/60 dark:bg-noka-glass-dark">
        <View
          className={`min-h-12 flex-row items-center gap-2 rounded-2xl border px-4 py-1 ${
            isFocused
              ? 'border-noka-primary bg-white/70 dark:bg-white/10'
              : 'border-noka-glass-lightBorder bg-white/50 dark:border-noka-glass-darkBorder dark:bg-white/5'
          }`}
        >
          {leftAdornment}
          <TextInput
            accessibilityLabel={label}
            placeholderTextColor={isDark ? secondary.dark : secondary.light}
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
                fontFamily,
                lineHeight: 22,
                color: isDark ? primary.dark : primary.light,
                textAlign: isRtl ? 'right' : 'left',
                textAlignVertical: inputProps.textAlignVertical ?? 'center',
              },
              inputProps.style,
            ]}
          />
          {rightAdornment}
        </View>
      </View>
      {errorText ? (
        <AppText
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
