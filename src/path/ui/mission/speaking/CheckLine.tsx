/*
 * Shows how the check of a take stands: a hint, a spinner while it runs, a note when it gave no
 * result, or a score with a verdict and the text that was heard. The state comes whole from the
 * check prop, and a finished check passes through verdictOf, which picks wording and colour
 * together. Both forms are polite live regions, so a screen reader can announce a change without
 * cutting in.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { enContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import type { ShadowingMatch } from '../../../model/matchShadowing';
import type { TakeCheck } from './useTakeCheck';

/**
 * Has an entry for each status other than 'done'. A status added to TakeCheck needs a text here
 * too, or the lookup below has no key to translate.
 */
const NOTES = {
  idle: 'path.shadowingCheck.hint',
  checking: 'path.shadowingCheck.checking',
  empty: 'path.shadowingCheck.empty',
  failed: 'path.shadowingCheck.failed',
  offline: 'path.shadowingCheck.offline',
  quota: 'path.shadowingCheck.quota',
  too_long: 'path.shadowingCheck.tooLong',
} as const;

/** What Nok understood of the latest take. */
export function CheckLine({ check }: { check: TakeCheck }) {
  const { t } = useTranslation();
  const theme = usePathTheme();
  // This test also narrows the type: match and heardText exist on the 'done' form alone.
  if (check.status !== 'done') {
    return (
      <View accessibilityLiveRegion="polite" style={[styles.line, { backgroundColor: theme.glassInset }]}>
        {check.status === 'checking' && <ActivityIndicator size="small" color={theme.gold} />}
        <AppText className="flex-1 text-[12.5px]" style={{ color: theme.textMuted }}>
          {t(NOTES[check.status])}
        </AppText>
      </View>
    );
  }
  const { textKey, tone } = verdictOf(check.match);
  // The tone is a key of the theme, so a new tone must exist there as a colour.
  const color = theme[tone];
  const { matched, total } = check.match;
  return (
    <View accessibilityLiveRegion="polite" style={[styles.line, { backgroundColor: theme.glassInset }]}>
      <View style={[styles.score, { borderColor: color }]}>
        <AppText className="text-[12px] font-bold" style={{ color }}>
          {t('path.shadowingCheck.score', { matched, total })}
        </AppText>
      </View>
      <View style={styles.texts}>
        <AppText className="text-[12.5px] font-bold" style={{ color }}>
          {t(textKey)}
        </AppText>
        <AppText numberOfLines={2} className="text-[12px]" style={[enContentText, { color: theme.textSecondary }]}>
          {`“${check.heardText}”`}
        </AppText>
      </View>
    </View>
  );
}

/**
 * The full match is tested first because its ratio would also pass the 0.6 limit. Of 5 words, 5
 * give 'all', 3 give 3 / 5 = 0.6 and so 'most', 2 give 'few' and 0 gives 'none'; the last two
 * share the danger colour.
 */
function verdictOf({ matched, total }: ShadowingMatch) {
  if (matched === total) return { textKey: 'path.shadowingCheck.all', tone: 'success' } as const;
  if (matched / Math.max(1, total) >= 0.6) return { textKey: 'path.shadowingCheck.most', tone: 'gold' } as const;
  return { textKey: matched > 0 ? 'path.shadowingCheck.few' : 'path.shadowingCheck.none', tone: 'danger' } as const;
}

const styles = StyleSheet.create({
  line: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 14,
  },
  score: { paddingHorizontal: 10, paddingVertical: 5, borderRadius: 12, borderWidth: 1 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
});
