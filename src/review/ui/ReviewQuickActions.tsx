/*
 * A centred row of three small text buttons: example, edit and delete. Each press goes to the
 * handler the parent passed in, and one flag dims and blocks the whole row.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';

interface ReviewQuickActionsProps {
  onExamplePress?: () => void;
  onEditPress?: () => void;
  onDeletePress?: () => void;
  /**
   * Holds for all three buttons together; there is no way to block a single one.
   */
  disabled?: boolean;
}

/** What can be done with the card on screen, beside learning it. */
export function ReviewQuickActions({
  onExamplePress,
  onEditPress,
  onDeletePress,
  disabled = false,
}: ReviewQuickActionsProps) {
  const { t } = useTranslation();
  // The key serves twice, as React key and as the end of the translation key, such as
  // review.actions.edit. The const assertion keeps the keys literal, so they must match the
  // translations.
  const actions = [
    { key: 'example', onPress: onExamplePress },
    { key: 'edit', onPress: onEditPress },
    { key: 'delete', onPress: onDeletePress },
  ] as const;
  return (
    <View className={`flex-row justify-center gap-2 ${disabled ? 'opacity-50' : ''}`}>
      {actions.map(({ key, onPress }) => (
        <Pressable
          key={key}
          accessibilityRole="button"
          disabled={disabled}
          hitSlop={5}
          onPress={onPress}
          className="h-[34px] justify-center rounded-full border border-noka-surface-outlineVariant/70 px-4 active:opacity-60"
        >
          <AppText className="text-[13px] font-medium text-noka-text-secondary">{t(`review.actions.${key}`)}</AppText>
        </Pressable>
      ))}
    </View>
  );
}
