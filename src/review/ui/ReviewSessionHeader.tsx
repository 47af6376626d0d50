/*
 * Shows the back button and, when there is progress, how far the review has come. The numbers
 * arrive ready-made in a SessionProgress; only the remaining minutes and the count of filled
 * segments are worked out here. The variant selects one of three drawings, while the values
 * announced to accessibility services stay the same for all of them.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { NokPicture } from '@/mascot/ui/NokPicture';
import { AppText } from '@/shell/kit/AppText';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { BackButton } from '@/shell/kit/ScreenHeader';
import type { SessionProgress } from '../model/sessionProgress';

/** For a card without a scene; the start of a round counts with more. */
const HEADER_SECONDS_PER_CARD = 7;
/**
 * Keeps the pieces wide enough to be seen; a longer review lets one piece stand for several cards.
 */
const MOST_SEGMENTS = 20;

interface ReviewSessionHeaderProps {
  /** Without it the back button stands alone. */
  progress: SessionProgress | null;
  /**
   * Bar shows position and minutes above the line, thin shows what is left below it, and segments
   * has no text.
   */
  variant?: 'bar' | 'thin' | 'segments';
  /** He shows how it goes; null leaves him out. */
  nokPose?: 'idle' | 'happy' | null;
  /** A tour has its way out in this corner. */
  isTour?: boolean;
  onBackPress: () => void;
}

/** The way out of a review, and how far it has come. */
export function ReviewSessionHeader({
  progress,
  variant = 'bar',
  nokPose = 'idle',
  isTour = false,
  onBackPress,
}: ReviewSessionHeaderProps) {
  // The position is capped at the total, so the announced value cannot go past its maximum.
  return (
    <View className="min-h-14 flex-row items-center gap-3 px-4 py-2">
      <BackButton onPress={onBackPress} />
      {progress && (
        <>
          <View
            accessibilityRole="progressbar"
            aria-valuemin={0}
            aria-valuemax={progress.total}
            aria-valuenow={Math.min(progress.position, progress.total)}
            className="flex-1"
          >
            <Progress {...progress} variant={variant} />
          </View>
          {nokPose && <NokPicture pose={nokPose} size={40} />}
          {isTour && <View className="w-18" />}
        </>
      )}
    </View>
  );
}

function Progress({ position, total, cardsLeft, ratio, variant }: SessionProgress & { variant: string }) {
  const { t } = useTranslation();
  // Rounded to whole minutes but at least one: 20 cards make 140 seconds and read as 2, while 3
  // cards make 21 seconds, round to 0 and still read as 1.
  const minutes = Math.max(1, Math.round((cardsLeft * HEADER_SECONDS_PER_CARD) / 60));
  if (variant === 'bar') {
    return (
      <View className="gap-1.5">
        <View className="flex-row items-center justify-between gap-2">
          <AppText numberOfLines={1} className="shrink text-xs font-semibold">
            {t('review.header.position', { current: Math.min(position, total), total })}
          </AppText>
          <AppText numberOfLines={1} className="text-xs text-noka-text-secondary">
            {t('review.header.minutes', { value: minutes })}
          </AppText>
        </View>
        <ProgressBar fraction={ratio} height={6} />
      </View>
    );
  }
  // The count chooses the plural form, and value is the number available to the text.
  if (variant === 'thin') {
    return (
      <View className="gap-1.5">
        <ProgressBar fraction={ratio} height={4} />
        <AppText numberOfLines={1} className="text-xs text-noka-text-secondary">
          {t('review.header.left', { count: cardsLeft, value: cardsLeft, minutes })}
        </AppText>
      </View>
    );
  }
  // One piece per card up to the limit. The lower bound of one keeps an empty total from drawing
  // no bar at all.
  const segments = Math.min(Math.max(total, 1), MOST_SEGMENTS);
  // With 50 cards there are 20 pieces, so a ratio of 0.33 gives 6.6 and fills 7. Rounding can fill
  // a piece slightly early.
  const filled = Math.round(ratio * segments);
  return (
    <View className="flex-row gap-[3px]">
      {Array.from({ length: segments }, (_, index) => (
        <View
          key={index}
          className={`h-[5px] flex-1 rounded-full ${index < filled ? 'bg-noka-primary' : 'bg-noka-text-secondary/20'}`}
        />
      ))}
    </View>
  );
}
