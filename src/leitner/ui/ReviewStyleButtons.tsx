/*
 * Draws one button for each entry of STYLES; a press records that style and then starts the
 * review. The style in force comes from useReviewStyle and decides which button is filled, so the
 * component keeps no state of its own. What starting means is left to the caller, through onStart.
 */
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Zap from 'lucide-react-native/icons/zap';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { useIsDark } from '@/shell/theme/useIsDark';
import { useReviewStyle } from '../data/reviewStyle';

const STYLES = [
  { style: 'scene', Icon: Clapperboard },
  { style: 'quick', Icon: Zap },
] as const;

interface ReviewStyleButtonsProps {
  onStart: () => void;
  disabled?: boolean;
  radius?: number;
}

/** Starts a review in one of the two styles; the style in force is the filled button. */
export function ReviewStyleButtons({ onStart, disabled = false, radius = 999 }: ReviewStyleButtonsProps) {
  const { t } = useTranslation();
  const isDark = useIsDark();
  const { style: inForce, choose } = useReviewStyle();
  // The border colour is set on both buttons, but it shows only on the one that is not in force,
  // because only there does the class 'border' give the line a width.
  const outlined = isDark
    ? { color: '#e8dcc4', borderColor: 'rgba(201, 169, 98, 0.4)' }
    : { color: '#b7954e', borderColor: 'rgba(201, 169, 98, 0.5)' };
  return (
    <View className="flex-row gap-2.5">
      {STYLES.map(({ style, Icon }) => {
        const isFilled = style === inForce;
        const color = isFilled ? '#0a1628' : outlined.color;
        return (
          <Pressable
            key={style}
            accessibilityRole="button"
            disabled={disabled}
            onPress={() => {
              // onStart gets no argument, so the choice must be recorded first if what it starts
              // is to go by the new style.
              choose(style, 'entry');
              onStart();
            }}
            className={`h-12 flex-1 flex-row items-center justify-center gap-2 px-2 active:opacity-85 ${isFilled ? 'bg-noka-primary' : 'border'}`}
            style={{ borderRadius: radius, borderColor: outlined.borderColor }}
          >
            <Icon size={18} color={color} />
            <AppText numberOfLines={1} className="shrink text-[15px] font-semibold" style={{ color }}>
              {t(`review.style.${style}`)}
            </AppText>
          </Pressable>
        );
      })}
    </View>
  );
}
