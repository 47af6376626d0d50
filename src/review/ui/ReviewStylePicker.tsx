/*
 * A controlled switch with two options and a line of explanation under it. The chosen style
 * belongs to the parent: a tap only reports the new value, and both the switch and the text change
 * when it comes back as a prop.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { Segments } from '@/shell/kit/Segments';
import type { ReviewStyle } from '@/shell/preferences/appStore';

interface ReviewStylePickerProps {
  /**
   * Also part of a translation key: scene looks up review.style.sceneHint, so another style would
   * need its own hint.
   */
  style: ReviewStyle;
  onChange: (style: ReviewStyle) => void;
}

/** The choice between reviews with film scenes and quick ones, and what the chosen one is like. */
export function ReviewStylePicker({ style, onChange }: ReviewStylePickerProps) {
  const { t } = useTranslation();
  return (
    <View className="gap-2">
      <Segments
        options={[
          { value: 'scene', label: t('review.style.scene') },
          { value: 'quick', label: t('review.style.quick') },
        ]}
        value={style}
        onChange={onChange}
      />
      <AppText className="text-center text-sm text-noka-text-secondary">{t(`review.style.${style}Hint`)}</AppText>
    </View>
  );
}
