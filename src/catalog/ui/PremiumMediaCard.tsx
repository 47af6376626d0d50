/*
 * Draws a catalogue title as a fixed-size card made of three layers: the pressable card with
 * poster and text band, an overlay as high as the poster with play button, time and phrase counts,
 * and the save button on top. All sizes derive from the width. The layout and the badges decide
 * which texts appear, and the light flag picks the colours. Nothing is stored here; presses go to
 * the caller's handlers, and saved or disabled states come back in as props.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { formatDurationMmSs } from '@/core/text/clocks';
import { Scrim } from '@/platform/scrim';
import { AppText } from '@/shell/kit/AppText';
import { boxNone } from '@/shell/kit/boxNone';
import { Picture } from '@/shell/kit/Picture';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { posterCardHeight, type PosterMetrics } from '../model/posterCard';

interface PremiumMediaCardProps {
  title: string;
  /** An object-store key or a full address. */
  posterUrl?: string | null;
  /** Always gives the same title the same blank poster. */
  seed?: string;
  /**
   * The poster is 1.5 times as high as this, and the text band scales with it too: at 160 and the
   * default multiplier the card is 240 + 72 = 312 high.
   */
  width: number;
  /**
   * Passed in by the caller, not read from the theme; it picks the surface, border, poster shade,
   * badge text and muted colour together.
   */
  isLight?: boolean;
  /**
   * Without it the card itself is disabled, while the play and save buttons still work.
   */
  onPress?: () => void;
  /**
   * Any number draws the time pill, 0 included; null or nothing leaves it out.
   */
  durationSeconds?: number | null;
  /** Badges win over subtitle and footnote. */
  badges?: string[];
  /** Two more badges. */
  level?: string;
  accent?: string;
  subtitle?: string | null;
  /**
   * Tested against undefined, so an empty string still makes a row.
   */
  footnote?: string;
  footnoteIcon?: keyof typeof Ionicons.glyphMap;
  /**
   * Spoken in place of the footnote, for one that means little by itself, such as a bare '0'.
   */
  footnoteAccessibilityLabel?: string;
  /**
   * Passing an object is enough to show all four counts in the full layout, even if it is empty;
   * kinds without a number read 0.
   */
  metrics?: PosterMetrics;
  /**
   * Has an effect only together with onPressSave. The icon does not change by itself on a press;
   * the caller has to pass the new value.
   */
  isSaved?: boolean;
  onPressSave?: () => void;
  /** "minimal" is the poster and the title alone. */
  metaLayout?: 'full' | 'minimal';
  /**
   * The band has a fixed height and the card clips what overflows, so more lines may need a larger
   * cardHeightMultiplier.
   */
  titleNumberOfLines?: number;
  /**
   * Card height as a multiple of the width. Values below 1.95 act like 1.95, since the text band
   * keeps at least 0.45 of the width.
   */
  cardHeightMultiplier?: number;
  /**
   * The play button exists only if this is given; playDisabled alone shows nothing.
   */
  onPressPlay?: () => void;
  playAccessibilityLabel?: string;
  /** Shows the play button dimmed; a press on it is one on the card. */
  playDisabled?: boolean;
}

/** A title of the catalogue: its poster with the buttons on it, and what there is to know about it at a glance. */
export function PremiumMediaCard({
  title,
  posterUrl,
  seed = title,
  width,
  isLight = false,
  onPress,
  durationSeconds,
  badges = [],
  level,
  accent,
  subtitle,
  footnote,
  footnoteIcon,
  footnoteAccessibilityLabel,
  metrics,
  isSaved = false,
  onPressSave,
  metaLayout = 'full',
  titleNumberOfLines = 2,
  cardHeightMultiplier = 1.95,
  onPressPlay,
  playAccessibilityLabel = 'Play',
  playDisabled = false,
}: PremiumMediaCardProps) {
  const isFull = metaLayout === 'full';
  // Empty texts are removed before the length is tested. Badges ['Soon'] with level 'B1' and no
  // accent give two badges and hide subtitle and footnote; no badges with level '' give none, and
  // both can show.
  const shownBadges = isFull ? [...badges, level ?? '', accent ?? ''].filter(Boolean) : [];
  // Picture and overlay share this height, so what the overlay aligns to its bottom sits on the
  // poster's lower edge and not on the title.
  const posterHeight = 1.5 * width;
  return (
    <View style={{ width, height: posterCardHeight(width, cardHeightMultiplier), marginEnd: GAP }}>
      <Pressable
        accessibilityRole="button"
        disabled={!onPress}
        onPress={onPress}
        className={`flex-1 overflow-hidden rounded-[10px] border active:opacity-90 ${
          isLight ? 'border-noka-background-dark/10 bg-[#F3EFE5]' : 'border-white/10 bg-[#111A2B]'
        }`}
      >
        <Picture source={posterUrl} seed={seed} style={{ height: posterHeight }}>
          <Scrim colors={isLight ? POSTER_SHADE_LIGHT : POSTER_SHADE_DARK} locations={POSTER_SHADE_LOCATIONS} />
        </Picture>
        <View className="flex-1 justify-between p-2 pt-1.5">
          <AppText numberOfLines={titleNumberOfLines} className="text-[13px] font-semibold leading-[17px]">
            {title}
          </AppText>
          {shownBadges.length > 0 && <Badges badges={shownBadges} isLight={isLight} />}
          {isFull && shownBadges.length === 0 && (
            <View>
              {subtitle ? <MutedText isLight={isLight}>{subtitle}</MutedText> : null}
              {footnote !== undefined && (
                <View
                  accessible
                  accessibilityLabel={footnoteAccessibilityLabel ?? footnote}
                  className="flex-row items-center gap-1"
                >
                  {footnoteIcon && <Ionicons name={footnoteIcon} size={11} color={mutedColor(isLight)} />}
                  <MutedText isLight={isLight}>{footnote}</MutedText>
                </View>
              )}
            </View>
          )}
        </View>
      </Pressable>

      {/* Over the card and not in it: a button cannot hold other buttons. */}
      <View className="absolute inset-x-0 top-0 justify-end gap-1.5 p-2" style={[boxNone, { height: posterHeight }]}>
        <View className="flex-row items-end justify-between" style={boxNone}>
          {onPressPlay && (
            <PosterButton
              label={playAccessibilityLabel}
              onPress={onPressPlay}
              isDisabled={playDisabled}
              className="border-white/20"
            >
              <Ionicons name="play" size={14} color={primaryFixed} />
            </PosterButton>
          )}
          {typeof durationSeconds === 'number' && (
            <TimePill seconds={durationSeconds} isAtEnd={Boolean(onPressPlay) || (isFull && metrics !== undefined)} />
          )}
        </View>
        {isFull && metrics && <Metrics metrics={metrics} />}
      </View>
      {onPressSave && (
        <PosterButton
          label={isSaved ? 'Remove from watchlist' : 'Add to watchlist'}
          onPress={onPressSave}
          isSelected={isSaved}
          className={`absolute end-2 top-2 ${isSaved ? 'border-noka-primary/55 bg-noka-primary' : 'border-white/20'}`}
        >
          <Ionicons
            name={isSaved ? 'bookmark' : 'bookmark-outline'}
            size={13}
            color={isSaved ? midnightBase : primaryFixed}
          />
        </PosterButton>
      )}
    </View>
  );
}

/**
 * Lies outside the card's width, on the end side in reading direction: a card of 160 takes 172 in
 * a row.
 */
const GAP = 12;
const { primaryFixed, midnightBase } = nokaPalette.shared;

/**
 * Clear down to 55% of the poster, then darkening to its foot, where the white time and counts
 * need contrast.
 */
const POSTER_SHADE_LOCATIONS = [0.55, 1] as const;
const POSTER_SHADE_LIGHT = ['rgba(10, 22, 40, 0)', 'rgba(10, 22, 40, 0.45)'] as const;
const POSTER_SHADE_DARK = ['rgba(10, 22, 40, 0)', 'rgba(10, 22, 40, 0.7)'] as const;

interface PosterButtonProps {
  label: string;
  onPress: () => void;
  isDisabled?: boolean;
  /**
   * Left undefined by the play button, which has no such state. When true, the dark fill is
   * dropped so that it does not compete with the background that className brings.
   */
  isSelected?: boolean;
  className: string;
  children: ReactNode;
}

/** A disabled one lets its presses through to the card. */
function PosterButton({ label, onPress, isDisabled = false, isSelected, className, children }: PosterButtonProps) {
  // The circle measures 34 and hitSlop adds 8 on each side, for a touch target of up to 50.
  // Disabling alone would still let the button catch the touch, hence NO_TOUCH as well. The label
  // is needed because the content is only an icon.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={isSelected}
      disabled={isDisabled}
      hitSlop={8}
      onPress={onPress}
      className={`size-[34px] items-center justify-center rounded-full border active:opacity-80 ${
        isSelected ? '' : 'bg-black/55'
      } ${isDisabled ? 'opacity-45' : ''} ${className}`}
      style={[RAISED, isDisabled && NO_TOUCH]}
    >
      {children}
    </Pressable>
  );
}

const RAISED = { boxShadow: '0 2px 6px rgba(0, 0, 0, 0.35)' };

/**
 * Also set on the time pill and the phrase counts, which lie over the card but should not block a
 * press on it.
 */
const NO_TOUCH = { pointerEvents: 'none' } as const;

/**
 * Next to a play button, or above the counts, the pill is pushed to the end; otherwise it stands
 * at the start of its row.
 */
const TimePill = ({ seconds, isAtEnd }: { seconds: number; isAtEnd: boolean }) => (
  <View className={`rounded-full bg-black/55 px-2 py-0.5 ${isAtEnd ? 'ms-auto' : ''}`} style={NO_TOUCH}>
    <AppText keepsLatinDigits className="text-[10px] leading-[14px] text-white">
      {formatDurationMmSs(seconds)}
    </AppText>
  </View>
);

/**
 * Each name must be a key of PosterMetrics; "as const" keeps the names literal so that the lookup
 * by name type-checks. The order here is the order on the poster.
 */
const METRICS = [
  { name: 'targetVocab', icon: 'book-outline', label: 'target vocabulary count' },
  { name: 'phrasalVerb', icon: 'flash-outline', label: 'phrasal verb count' },
  { name: 'idiom', icon: 'chatbubble-ellipses-outline', label: 'idiom count' },
  { name: 'collocation', icon: 'git-network-outline', label: 'collocation count' },
] as const;

/** How many phrases of each kind the video teaches. */
const Metrics = ({ metrics }: { metrics: PosterMetrics }) => (
  <View className="flex-row flex-wrap gap-[3px]" style={NO_TOUCH}>
    {METRICS.map(({ name, icon, label }) => {
      // Null and missing both become 0. Such a chip is dimmed and not hidden, so the row keeps its
      // four places from card to card.
      const count = metrics[name] ?? 0;
      const isNone = count <= 0;
      return (
        <View
          key={name}
          accessible
          accessibilityLabel={`${label} ${count}`}
          className="flex-row items-center gap-0.5 rounded bg-[#0a1628]/65 px-[3px] py-px"
        >
          <Ionicons name={icon} size={9} color={isNone ? 'rgba(255, 255, 255, 0.45)' : 'rgba(255, 255, 255, 0.95)'} />
          <AppText className={`text-[10px] font-medium leading-[14px] ${isNone ? 'text-white/50' : 'text-white'}`}>
            {count}
          </AppText>
        </View>
      );
    })}
  </View>
);

/**
 * The text serves as the React key, so the texts in one list have to differ.
 */
const Badges = ({ badges, isLight }: { badges: string[]; isLight: boolean }) => (
  <View className="flex-row flex-wrap gap-1">
    {badges.map((badge) => (
      <View key={badge} className="rounded-full border border-noka-primary/50 px-2 py-px">
        <AppText
          numberOfLines={1}
          className={`text-[10px] font-medium leading-[15px] ${isLight ? 'text-[#0a1628]' : 'text-[#e8dcc4]'}`}
        >
          {badge}
        </AppText>
      </View>
    ))}
  </View>
);

/**
 * Returned as a plain value because the footnote icon takes a colour prop; sharing it keeps icon
 * and text alike.
 */
const mutedColor = (isLight: boolean) => (isLight ? '#4a5870' : '#9fb0c8');

const MutedText = ({ isLight, children }: { isLight: boolean; children: string }) => (
  <AppText numberOfLines={1} className="text-[10.5px] leading-[14px]" style={{ color: mutedColor(isLight) }}>
    {children}
  </AppText>
);
