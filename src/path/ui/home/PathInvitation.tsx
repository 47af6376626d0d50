/*
 * Invites a learner to begin a path, with suggestions that can be started from here in one press.
 * The catalog is fetched for the learner's level, suggestedPaths chooses from it, and each row
 * hands its path to enroll. The rows share enrollingPath, which marks the pressed one as busy and
 * locks them all until the request ends. Success leads on to the onboarding or the roadmap,
 * failure to an error message.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRouter } from 'expo-router';
import Clock from 'lucide-react-native/icons/clock';
import Film from 'lucide-react-native/icons/film';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { PathCatalogEntry } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { pickLocalized } from '@/core/text/localizedText';
import { AppText } from '@/shell/kit/AppText';
import { useAppStore } from '@/shell/preferences/appStore';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { pathAnalytics } from '../../data/pathAnalytics';
import { showPathError } from '../../data/pathErrors';
import { useNeedsPathOnboarding } from '../../data/pathPrefsStore';
import { useEnrollPath, usePathCatalog } from '../../data/pathQueries';
import { genreLabel } from '../../model/missionLabels';
import { pathOnboardingHref, pathRoadmapHref } from '../../model/pathHrefs';
import { pathLevelOf } from '../../model/pathLevel';
import { easiestTrack, suggestedPaths } from '../../model/pathToday';
import { PathPoster } from '../kit/PathPoster';
import { PathPressable } from '../kit/PathPressable';
import { PathValueChip } from '../kit/PathValueChip';
import { CatalogLink } from './CatalogLink';

/**
 * What the path is, and for a learner who is in none, two to begin with. Until the backend has said so, no learner is told
 * that.
 */
export function PathInvitation({ isHomeLoaded }: { isHomeLoaded: boolean }) {
  const { t } = useTranslation();
  const { glassBorder, gold, goldTint, goldGlow, rose, textPrimary, textSecondary } = usePathTheme();
  const isGuest = useAuthStore((state) => !state.isAuthenticated);
  const level = useAuthStore((state) => state.user?.cefrLevel);
  // The catalog waits for the home data. If that did not load, no suggestions are asked for, since
  // the learner may be in a challenge already.
  const { data: catalog } = usePathCatalog(pathLevelOf(level), { enabled: isHomeLoaded });
  const paths = suggestedPaths(catalog);
  const { enrollingPath, enroll } = useSuggestionEnrolment();
  // For a guest the body text does not wait for the home data. The heading of the suggestions goes
  // with the rows, so an empty list leaves just the panel and the catalog link.
  return (
    <View style={styles.region}>
      <View style={[styles.panel, { borderColor: glassBorder }]}>
        <LinearGradient
          colors={[goldGlow, goldTint, 'transparent']}
          start={{ x: 1, y: 0 }}
          end={{ x: 0, y: 1 }}
          style={styles.ground}
        />
        <AppText accessibilityRole="header" className="text-[20px] font-extrabold" style={{ color: textPrimary }}>
          {t('path.noka.emptyTitle')}
        </AppText>
        {(isGuest || isHomeLoaded) && (
          <AppText className="text-[14px] leading-6" style={{ color: textSecondary }}>
            {t('path.noka.emptyBody')}
          </AppText>
        )}
        <View style={styles.chips}>
          <PathValueChip icon={Clock} color={gold} label={t('path.noka.valueDaily')} />
          <PathValueChip icon={Film} color={rose} label={t('path.noka.valueReal')} />
        </View>
      </View>
      {paths.length > 0 && (
        <View style={styles.suggestions}>
          <AppText accessibilityRole="header" className="text-[16px] font-extrabold" style={{ color: textPrimary }}>
            {t('path.noka.emptyPick')}
          </AppText>
          {paths.map((path) => (
            <SuggestionRow
              key={path.pathKey}
              path={path}
              isBusy={path.pathKey === enrollingPath}
              disabled={enrollingPath !== null}
              onPress={() => void enroll(path)}
            />
          ))}
        </View>
      )}
      <CatalogLink />
    </View>
  );
}

function useSuggestionEnrolment() {
  const { t } = useTranslation();
  const router = useRouter();
  const isStillHere = useIsStillHere();
  const needsOnboarding = useNeedsPathOnboarding();
  const { mutateAsync: enrollPath } = useEnrollPath();
  // Holds a pathKey rather than a flag, so that the rows can tell which of them shows the spinner.
  // Null means that no enrolment is running.
  const [enrollingPath, setEnrollingPath] = useState<string | null>(null);
  const enroll = async (path: PathCatalogEntry) => {
    const track = easiestTrack(path);
    // A path without a track gives nothing to enrol in. The return comes before the state is set,
    // so no row gets locked.
    if (!track) return;
    const { pathKey, level } = path;
    // Set before the request, so that the rows are disabled while it runs and a second press does
    // not start another enrolment.
    setEnrollingPath(pathKey);
    try {
      const { trackMinutes, challengeId: known } = track;
      // The track may already carry a challengeId, which goes along with the request; from here on
      // the id that comes back is the one used.
      const challengeId = await enrollPath({ pathKey, trackMinutes, challengeId: known });
      // Without an id there is no roadmap to open and no start to count.
      if (!challengeId) return;
      pathAnalytics.challengeStarted({ challengeId, level, source: 'catalog' });
      // The learner may have gone elsewhere while the request ran, and a push would pull them away
      // from there. The start is reported before this check, because it happened either way.
      if (!isStillHere()) return;
      // A learner who still needs the onboarding gets it first, with the id of the new challenge
      // and the word that enrolment is done.
      router.push(needsOnboarding ? pathOnboardingHref(challengeId, { enrolled: true }) : pathRoadmapHref(challengeId));
    } catch (error) {
      showPathError(t, error);
    } finally {
      // Runs after success, after a failure and after the early returns inside the try, so the
      // rows do not stay locked.
      setEnrollingPath(null);
    }
  };
  return { enrollingPath, enroll };
}

interface SuggestionRowProps {
  path: PathCatalogEntry;
  isBusy: boolean;
  disabled: boolean;
  onPress: () => void;
}

/**
 * While the row is busy, a spinner replaces the word in the pill, whose height is fixed and whose
 * width is at least 64, and aria-busy tells a screen reader the same. The title is the row's whole
 * label, so level and genre are for the eye.
 */
function SuggestionRow({ path, isBusy, disabled, onPress }: SuggestionRowProps) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  const { glassBorder, glassFill, nodeCurrent, onNodeCurrent, textPrimary, textSecondary } = usePathTheme();
  const title = pickLocalized(path.title, language);
  return (
    <PathPressable
      accessibilityRole="button"
      accessibilityLabel={title}
      aria-busy={isBusy}
      disabled={disabled}
      onPress={onPress}
      style={[styles.row, { borderColor: glassBorder, backgroundColor: glassFill }]}
    >
      <PathPoster category={path.category} imageUrl={path.coverImageUrl} artSize={40} style={styles.poster} />
      <View style={styles.texts}>
        <AppText numberOfLines={1} className="text-[16px] font-extrabold" style={{ color: textPrimary }}>
          {title}
        </AppText>
        <AppText numberOfLines={1} className="text-[13px]" style={{ color: textSecondary }}>
          {`${path.level} · ${genreLabel(t, path.category)}`}
        </AppText>
      </View>
      <View style={[styles.pill, { backgroundColor: nodeCurrent }]}>
        {isBusy ? (
          <ActivityIndicator size="small" color={onNodeCurrent} />
        ) : (
          <AppText className="text-[13px] font-extrabold" style={{ color: onNodeCurrent }}>
            {t('path.startShort')}
          </AppText>
        )}
      </View>
    </PathPressable>
  );
}

/**
 * In the row, flex: 1 with minWidth: 0 lets the texts shrink to one cut-off line instead of
 * pushing the pill out.
 */
const styles = StyleSheet.create({
  region: { gap: 20 },
  panel: { gap: 8, padding: 20, borderWidth: 1, borderRadius: 28, overflow: 'hidden' },
  ground: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 6 },
  suggestions: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 10, borderWidth: 1, borderRadius: 24 },
  poster: { width: 72, height: 72, borderRadius: 18 },
  texts: { flex: 1, minWidth: 0, gap: 4 },
  pill: {
    minWidth: 64,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 17,
  },
});
