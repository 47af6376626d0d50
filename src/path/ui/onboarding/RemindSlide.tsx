/*
 * Offers the daily reminder as a switch on a card, with a sample message below it and Nok above.
 * The switch is controlled: its state comes in as a prop, and a change goes out through the
 * callback. Nothing is scheduled and no permission is asked here; the host keeps the answer and
 * acts on it when the learner finishes.
 */
import Bell from 'lucide-react-native/icons/bell';
import Heart from 'lucide-react-native/icons/heart';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { Toggle } from '@/shell/kit/Toggle';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { NokaTalk } from '../kit/NokaTalk';
import { PathGlass } from '../kit/PathGlass';

interface RemindSlideProps {
  /**
   * Owned by the host, so the answer survives when this slide is unmounted by a turn back.
   */
  remind: boolean;
  onToggle: (remind: boolean) => void;
}

/** Asks whether Nok may send a message every day. */
export function RemindSlide({ remind, onToggle }: RemindSlideProps) {
  const { t } = useTranslation();
  const { glassInset, gold, goldTint, nodeDone, rose, textPrimary, textSecondary, trailTrack } = usePathTheme();
  return (
    <View style={styles.slide}>
      <NokaTalk mood="love" title={t('path.noka.remindTitle')} text={t('path.noka.remindBody')} size={96} />
      <PathGlass style={styles.card}>
        <View style={styles.row}>
          <View style={[styles.bell, { backgroundColor: goldTint }]}>
            <Bell size={22} color={gold} />
          </View>
          <View style={styles.texts}>
            <AppText className="text-[15px] font-extrabold" style={{ color: textPrimary }}>
              {t('path.noka.remindCard')}
            </AppText>
            <AppText className="text-[13px]" style={{ color: textSecondary }}>
              {t('path.noka.remindCardBody')}
            </AppText>
          </View>
          <Toggle
            label={t('path.noka.remindCard')}
            isOn={remind}
            colors={{ on: nodeDone, off: trailTrack }}
            onChange={(isOn) => {
              // The feedback comes before the change is reported, in the same order as on the
              // level cards.
              haptics.select();
              onToggle(isOn);
            }}
          />
        </View>
        <View style={[styles.sample, { backgroundColor: glassInset }]}>
          <Heart size={16} color={rose} fill={rose} />
          <AppText className="flex-1 text-[13px] leading-5" style={{ color: textSecondary }}>
            {t('path.noka.remindSample')}
          </AppText>
        </View>
      </PathGlass>
    </View>
  );
}

/**
 * The slide grows to fill the scroll area, so short content is centred and long content can still
 * scroll. In the card, the texts take the width left between bell and switch; the zero minimum
 * lets them shrink and wrap instead of pushing the switch out.
 */
const styles = StyleSheet.create({
  slide: { flexGrow: 1, justifyContent: 'center', gap: 24 },
  card: { gap: 14, padding: 16, borderRadius: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  bell: { width: 46, height: 46, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  sample: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12, borderRadius: 14 },
});
