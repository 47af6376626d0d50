/*
 * Draws a round chevron button that runs the shell's go-back action and carries a translated label
 * for screen readers.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import { BackChevronIcon } from '@/shell/header/BackChevronIcon';
import { useGoBack } from '@/shell/routing/useGoBack';
import { Colors } from '@/shell/theme/colors';
import { useIsDark } from '@/shell/theme/useIsDark';

export function BackButton() {
  const { t } = useTranslation();
  const goBack = useGoBack();
  // The icon takes its colour as a prop, which "dark:" classes do not reach, so the shade is
  // chosen in code.
  const { dark, light } = Colors.noka.text.primary;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('common.back')}
      hitSlop={12}
      onPress={goBack}
      className="size-10 items-center justify-center rounded-full active:opacity-70"
    >
      <BackChevronIcon size={26} color={useIsDark() ? dark : light} />
    </Pressable>
  );
}
