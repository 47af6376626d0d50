/*
 * Shows a path from the catalogue as a poster with pills, a description and a button, and reports
 * presses to its parent. The card holds no state: what it offers is worked out on each render from
 * the path's tracks, through ownTrack for the learner's own plan and isOpenable for whether there
 * is a way in at all. Poster and button both call onOpen with the whole entry, and the parent
 * decides whether that enters the path or asks for a plan first.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PathCatalogEntry } from '@/api/shapes/paths';
import { pickLocalized } from '@/core/text/localizedText';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { useAppStore } from '@/shell/preferences/appStore';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { isTrackFinished } from '../../model/finished';
import { genreLabel } from '../../model/missionLabels';
import { isOpenable, ownTrack, trackEntryKey } from '../../model/tracks';
import { PathPoster } from '../kit/PathPoster';
import { PathPressable } from '../kit/PathPressable';

interface PathCatalogCardProps {
  card: PathCatalogEntry;
  /** This path is being entered. */
  busy?: boolean;
  /** Any path is. */
  disabled?: boolean;
  onOpen: (card: PathCatalogEntry) => void;
  /**
   * Left out, the card shows no link for changing the plan.
   */
  onChangeTrack?: (card: PathCatalogEntry) => void;
}

/** One path: what it is about, and the way into it. */
export function PathCatalogCard({ card, busy = false, disabled = false, onOpen, onChangeTrack }: PathCatalogCardProps) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  // The rest goes into theme, because the node colours are needed only for the pill that tells how
  // the learner's own plan stands.
  const { glassBorder, glassFill, gold, textSecondary, ...theme } = usePathTheme();
  const title = pickLocalized(card.title, language);
  const description = pickLocalized(card.description, language);
  // May find nothing. The card then has neither a status pill nor a link to change the plan.
  const own = ownTrack(card.tracks);
  // One openable track is enough to open the card, even if the others are not.
  const isOpen = card.tracks.some(isOpenable);
  // Kept apart from busy, so that the button can show its loading state for this path while the
  // poster adds busy to its own condition.
  const isOff = disabled || !isOpen;
  // The same words serve as the button's label and, after the title, as the poster's accessibility
  // label. Without a plan of the learner's own the percent is undefined, so the key chosen for
  // that case must not need it.
  const label = isOpen ? t(trackEntryKey(own), { percent: own?.progressPercent }) : t('path.catalog.trackSoon');
  // The change link needs an own track and at least two tracks to choose from. It looks at
  // disabled and busy but not at isOpen, so it still works on a path where no track can be opened.
  return (
    <View style={[styles.card, { borderColor: glassBorder, backgroundColor: glassFill }]}>
      <PathPressable
        accessibilityRole="button"
        accessibilityLabel={`${title}، ${label}`}
        disabled={isOff || busy}
        onPress={() => onOpen(card)}
        pressedStyle={styles.pressed}
      >
        <PathPoster category={card.category} imageUrl={card.coverImageUrl} artSize={90} style={styles.poster}>
          <View style={styles.pills}>
            <Pill label={card.level} />
            <Pill label={genreLabel(t, card.category)} />
            {own &&
              (isTrackFinished(own) ? (
                <Pill label={t('path.catalog.trackFinished')} fill={theme.nodeDone} color={theme.onNodeDone} />
              ) : (
                <Pill label={t('path.catalog.enrolled')} fill={theme.nodeCurrent} color={theme.onNodeCurrent} />
              ))}
          </View>
          <AppText numberOfLines={2} className="text-[19px] font-extrabold leading-7 text-white">
            {title}
          </AppText>
        </PathPoster>
        {description ? (
          <AppText className="px-4 pt-3 text-[14px] leading-6" style={{ color: textSecondary }}>
            {description}
          </AppText>
        ) : null}
      </PathPressable>
      <View style={styles.actions}>
        <RaisedButton label={label} withPlayIcon={false} loading={busy} disabled={isOff} onPress={() => onOpen(card)} />
        {own && onChangeTrack && card.tracks.length > 1 && (
          <PathPressable
            accessibilityRole="button"
            hitSlop={6}
            disabled={disabled || busy}
            onPress={() => onChangeTrack(card)}
            style={styles.change}
          >
            <AppText className="text-center text-[13px] font-bold" style={{ color: gold }}>
              {`${t('path.day.minutes', { value: own.trackMinutes })} · ${t('path.catalog.changeTrack')}`}
            </AppText>
          </PathPressable>
        )}
      </View>
    </View>
  );
}

/**
 * The default colours are for pills lying on the poster picture: a see-through dark fill keeps
 * white text readable whatever image is behind it.
 */
function Pill({
  label,
  fill = 'rgba(10,18,34,0.45)',
  color = '#FFFFFF',
}: {
  label: string;
  fill?: string;
  color?: string;
}) {
  return (
    <View style={[styles.pill, { backgroundColor: fill }]}>
      <AppText className="text-[12px] font-bold" style={{ color }}>
        {label}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 26, overflow: 'hidden' },
  poster: { minHeight: 128, justifyContent: 'flex-end', gap: 8, padding: 16 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  pill: { paddingHorizontal: 10, paddingVertical: 4, borderRadius: 12 },
  actions: { gap: 6, padding: 16 },
  change: { minHeight: 36, justifyContent: 'center' },
  pressed: { opacity: 0.9 },
});
