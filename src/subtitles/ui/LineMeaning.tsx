/*
 * Shows the Persian meaning of a whole subtitle line, either as a card to place anywhere or as
 * that same card inside a sheet. The sheet keeps no state of its own: the parent passes `open` and
 * the text, and learns of a closing through `onClose`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { faContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { ControlledSheet } from '@/shell/kit/ControlledSheet';
import { useIsDark } from '@/shell/theme/useIsDark';

/** A whole line in Persian. */
export function LineMeaningCard({ textFa }: { textFa: string }) {
  // Opacity of the gold strip at its left end, stronger on a dark theme. The strip fades to the
  // same colour at opacity 0 on the right.
  const strength = useIsDark() ? 0.22 : 0.14;
  return (
    <View className="overflow-hidden rounded-[18px] border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh dark:bg-noka-surface-containerLow">
      <LinearGradient
        colors={[`rgba(201, 169, 98, ${strength})`, 'rgba(201, 169, 98, 0)']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={{ height: 3 }}
      />
      <View className="px-[18px] pb-[18px] pt-4">
        <AppText style={faContentText} className="text-xl leading-9">
          {textFa.trim()}
        </AppText>
      </View>
    </View>
  );
}

interface SubtitleLineMeaningSheetProps {
  open: boolean;
  /** The learner closed the sheet. */
  onClose: () => void;
  /** Keep it while the sheet goes. */
  textFa: string;
}

export function SubtitleLineMeaningSheet({ open, onClose, textFa }: SubtitleLineMeaningSheetProps) {
  const { t } = useTranslation();
  // Keeps the text clear of the system bar, with at least 20 below it: an inset of 34 gives 34, an
  // inset of 0 gives 20.
  const paddingBottom = Math.max(useSafeAreaInsets().bottom, 20);
  // The height is fixed at 60% instead of following the content, so a long line has to scroll.
  return (
    <ControlledSheet
      open={open}
      onClose={onClose}
      title={t('player.subtitles.line_general_meaning_title')}
      snapPoints={['60%']}
      enableDynamicSizing={false}
      swipeToClose
      scrollable
      scrollContentContainerStyle={{ paddingHorizontal: 20, paddingTop: 4, paddingBottom }}
    >
      <LineMeaningCard textFa={textFa} />
    </ControlledSheet>
  );
}
