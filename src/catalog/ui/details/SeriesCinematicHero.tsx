/*
 * Draws the top of a title's page: pictures at the back, colour shades over them, and buttons in
 * front. SeriesCinematicHero builds the back, watchlist and play buttons and hands them to
 * HeroFrame as start, end and children, along with the remaining props. HeroFrame works out the
 * height and stacks the layers, where later children cover earlier ones. The order in its markup
 * therefore matters: the backdrop lies over the preview, and the buttons must come after the
 * shades. No state is kept; pending, disabled and watchlist flags all come from the caller.
 */
import Check from 'lucide-react-native/icons/check';
import Plus from 'lucide-react-native/icons/plus';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { Scrim } from '@/platform/scrim';
import { BackChevronIcon } from '@/shell/header/DirectionalChevron';
import { boxNone } from '@/shell/kit/boxNone';
import { Picture } from '@/shell/kit/Picture';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { PlayGlyph } from '../PlayGlyph';

interface SeriesCinematicHeroProps {
  /** Empty for a title without any picture; nothing while that is not known yet. */
  backdropUrl?: string;
  /** Seen until the backdrop has come. */
  previewUrl?: string | null;
  /**
   * Sets the height as well: the picture's share follows from it in heroHeight.
   */
  width: number;
  /**
   * Added to the height and to the buttons' offset, so the buttons sit below the phone's status
   * area while the picture runs on behind it.
   */
  topInset: number;
  isDark: boolean;
  onBack: () => void;
  onPlayPress: () => void;
  /**
   * Also dims the button and weakens its glow, so it looks as inactive as it is.
   */
  playDisabled: boolean;
  playAccessibilityLabel: string;
  onAddWatchlist: () => void;
  /**
   * Once true, the button shows a check mark and can't be pressed: it adds a title but doesn't
   * remove one.
   */
  isInWatchlist: boolean;
  /**
   * Blocks another press while the first is still under way, and marks the button as busy for
   * screen readers.
   */
  isWatchlistPending: boolean;
}

/** The title's picture from edge to edge, with the ways back, to the watchlist and into the film. */
export function SeriesCinematicHero({
  onBack,
  onPlayPress,
  playDisabled,
  playAccessibilityLabel,
  onAddWatchlist,
  isInWatchlist,
  isWatchlistPending,
  ...frame
}: SeriesCinematicHeroProps) {
  const { t } = useTranslation();
  // Taken from the rest props instead of being destructured above, because the frame needs it as
  // well as the back button.
  const { isDark } = frame;
  return (
    <HeroFrame
      {...frame}
      start={<HeroBackButton isDark={isDark} onPress={onBack} />}
      end={
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t(isInWatchlist ? 'details.actions.in_watchlist' : 'details.actions.add_watchlist')}
          aria-busy={isWatchlistPending}
          disabled={isWatchlistPending || isInWatchlist}
          onPress={onAddWatchlist}
          className={`size-11 items-center justify-center rounded-full border active:opacity-80 ${isWatchlistPending ? 'opacity-70' : ''}`}
          style={{ borderColor: nokaPalette.shared.glassBorderDark, backgroundColor: nokaPalette.shared.glassDark }}
        >
          {isInWatchlist ? <Check size={26} color="white" /> : <Plus size={26} color="white" />}
        </Pressable>
      }
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={playAccessibilityLabel}
        disabled={playDisabled}
        onPress={onPlayPress}
        className={`size-[72px] items-center justify-center rounded-full border border-white/30 bg-[#312e81]/35 ps-1 active:opacity-80 ${playDisabled ? 'opacity-55' : ''}`}
        style={{ boxShadow: playDisabled ? '0 0 8px rgba(201, 169, 98, 0.2)' : '0 0 28px rgba(201, 169, 98, 0.85)' }}
      >
        <PlayGlyph size={44} color="white" />
      </Pressable>
    </HeroFrame>
  );
}

/** The picture alone: 16:9, but never lower than 200. */
const heroHeight = (width: number): number => Math.round(Math.max((width * 9) / 16, 200));

/**
 * Picked from the hero's props so that names and types stay equal and the hero can spread its rest
 * props straight into the frame.
 */
interface HeroFrameProps
  extends Pick<SeriesCinematicHeroProps, 'backdropUrl' | 'previewUrl' | 'width' | 'topInset' | 'isDark'> {
  /**
   * Sits in a slot of the same width as the one for end, which keeps the two at opposite edges of
   * the row.
   */
  start: ReactNode;
  end: ReactNode;
  /** In the middle. */
  children: ReactNode;
}

/** The loading page has the same frame, so that nothing moves when the details come. */
export function HeroFrame({ backdropUrl, previewUrl, width, topInset, isDark, start, end, children }: HeroFrameProps) {
  // With a width of 400 and an inset of 44 this gives 225 + 44 + 28 = 297. With a width of 320,
  // 16:9 would give 180, so the minimum of 200 applies, and an inset of 20 makes it 248. The
  // lowest fade is placed from this value too: at 297 it starts at 209 and ends exactly at the
  // bottom edge.
  const height = heroHeight(width) + topInset + 28;
  return (
    <View className="overflow-hidden bg-[#e2e8f0] dark:bg-[#15243f]" style={{ width, height }}>
      {previewUrl && <Picture source={previewUrl} className="absolute inset-0" />}
      {backdropUrl !== undefined && <Picture source={backdropUrl} className="absolute inset-0" />}
      <Scrim colors={TOP_SHADE[isDark ? 'dark' : 'light']} style={{ height: topInset + 28 }} />
      <Scrim colors={SHADE[isDark ? 'dark' : 'light']} locations={[0, 0.28, 0.55]} />
      <Scrim colors={PAGE_FADE[isDark ? 'dark' : 'light']} locations={[0.55, 1]} />
      <Scrim colors={PAGE_FADE[isDark ? 'dark' : 'light']} style={{ top: height - 88, height: 88 }} />
      <View className="absolute inset-0 items-center justify-center pb-4" style={boxNone}>
        {children}
      </View>
      <View className="absolute inset-x-4 flex-row justify-between" style={[boxNone, { top: topInset + 8 }]}>
        <View className="size-11 justify-center">{start}</View>
        <View className="size-11">{end}</View>
      </View>
    </View>
  );
}

/**
 * Usable without the rest of the hero, as it needs only the theme and a handler. The disc is
 * smaller than its slot in the frame, and hitSlop widens the area that takes a press by 12 on each
 * side.
 */
export function HeroBackButton({ isDark, onPress }: { isDark: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('details.accessibility.back')}
      hitSlop={12}
      onPress={onPress}
      className={`size-9 items-center justify-center rounded-full border active:opacity-80 ${
        isDark ? 'border-white/15 bg-white/15' : 'border-white/80 bg-white/60'
      }`}
    >
      <BackChevronIcon size={18} strokeWidth={2.2} color={isDark ? 'white' : '#0f172a'} />
    </Pressable>
  );
}

/**
 * Each list fades to alpha 0 of the same colour, so only the strength changes on the way and no
 * other hue shows up. This one darkens the strip behind the buttons in both themes, less so in the
 * light one.
 */
const TOP_SHADE = {
  dark: ['rgba(10, 22, 40, 0.55)', 'rgba(10, 22, 40, 0)'],
  light: ['rgba(10, 22, 40, 0.25)', 'rgba(10, 22, 40, 0)'],
} as const;
/**
 * The three colours belong to the three locations 0, 0.28 and 0.55 in HeroFrame, so a colour added
 * or removed here needs the same change there. Below 0.55 this shade is gone and the fade into the
 * page begins.
 */
const SHADE = {
  dark: ['rgba(0, 0, 0, 0.5)', 'rgba(0, 0, 0, 0.25)', 'rgba(0, 0, 0, 0)'],
  light: ['rgba(248, 250, 252, 0.4)', 'rgba(248, 250, 252, 0.2)', 'rgba(248, 250, 252, 0)'],
} as const;
/** Into the colour of the page. */
const PAGE_FADE = {
  dark: ['rgba(10, 22, 40, 0)', nokaPalette.dark.seriesDetailCanvas],
  light: ['rgba(247, 245, 240, 0)', nokaPalette.light.seriesDetailCanvas],
} as const;
