/*
 * Builds the colours of the learning path from the item theme of a given name, and adds two lookup
 * tables, one by level and one by status. The path's components use a topic's level and status
 * directly as keys into them, so a value without an entry would break rendering.
 */
import { getGrammarItemTheme, type GrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { GRAMMAR_LEVEL_ORDER, type GrammarLevelKey, type GrammarTopicStatus } from '../../model/roadmap';

/** The same in both themes: they tell the levels apart. */
const GRAMMAR_LEVEL_COLORS: Record<GrammarLevelKey, string> = {
  A2: '#2ED573',
  B1: '#58A6FF',
  B2: '#FFA502',
  C1: '#c9a962',
};

/**
 * Takes the theme because learned and new are coloured from it, while reviewing is fixed. The
 * satisfies clause turns a forgotten status into a type error, and as const keeps the label keys
 * literal.
 */
const statuses = (theme: GrammarItemTheme) =>
  ({
    learned: { labelKey: 'grammar_roadmap.status_mastered', bg: theme.successGlass, color: theme.success },
    reviewing: { labelKey: 'grammar_roadmap.status_reviewing', bg: 'rgba(255,165,2,0.16)', color: '#FFA502' },
    new: { labelKey: 'grammar_roadmap.status_not_started', bg: theme.trackFaint, color: theme.textMuted },
  }) as const satisfies Record<GrammarTopicStatus, object>;

/** What the course's path is drawn in. */
export function createGrammarPathTheme(themeName: string) {
  const theme = getGrammarItemTheme(themeName);
  // Object.fromEntries loses the key type, hence the cast on level: a level absent from
  // GRAMMAR_LEVEL_ORDER would be undefined there without a type error.
  return {
    bg: theme.background,
    card: theme.surface,
    cardBorder: theme.borderMuted,
    surfaceElevated: theme.surfaceElevated,
    border: theme.border,
    trackMuted: theme.trackMuted,
    trackFaint: theme.trackFaint,
    secondarySurface: theme.secondarySurface,
    progressDotInactive: theme.progressDotInactive,
    goldTint: theme.goldTint,
    goldBorder: theme.goldBorder,
    textMuted: theme.textMuted,
    textSub: theme.textSecondary,
    textPrimary: theme.textPrimary,
    gold: theme.gold,
    level: Object.fromEntries(GRAMMAR_LEVEL_ORDER.map((key) => [key, { color: GRAMMAR_LEVEL_COLORS[key] }])) as Record<
      GrammarLevelKey,
      { color: string }
    >,
    status: statuses(theme),
  };
}

export type GrammarPathTheme = ReturnType<typeof createGrammarPathTheme>;
