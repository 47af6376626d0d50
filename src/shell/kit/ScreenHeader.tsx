import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { BackChevronIcon } from '../header/DirectionalChevron';
import { useGoBack } from '../routing/useGoBack';
import { useColors } from '../theme/useColors';
import { AppText } from './AppText';
import { IconButton } from './IconButton';

interface ScreenHeaderProps {
  title?: string;
  /** In the place of the title: a search field, a progress bar. */
  children?: ReactNode;
  /** Buttons at the end of the row. */
  trailing?: ReactNode;
  /** Where back leads, when not one step back. */
  onBack?: () => void;
  /** What the back button is called, when not "Back". */
  backLabel?: string;
}

/** The row at the top of every screen that is not a tab. */
export function ScreenHeader({ title, children, trailing, onBack, backLabel }: ScreenHeaderProps) {
  return (
    <View className="min-h-14 flex-row items-center gap-3 px-5 py-2">
      <BackButton onPress={onBack} label={backLabel} />
      {children ??
        (title ? (
          <AppText accessibilityRole="header" numberOfLines={1} className="flex-1 text-lg font-bold">
            {title}
          </AppText>
        ) : (
          <View className="flex-1" />
        ))}
      {trailing}
    </View>
  );
}

interface BackButtonProps {
  /** One step back unless given. */
  onPress?: () => void;
  /** "Back" unless given. */
  label?: string;
}

export function BackButton({ onPress, label }: BackButtonProps) {
  const { t } = useTranslation();
  const goBack = useGoBack();
  const { text } = useColors();
  return (
    <IconButton filled label={label ?? t('common.back')} onPress={onPress ?? goBack}>
      <BackChevronIcon size={20} strokeWidth={1.5} color={text} />
    </IconButton>
  );
}
