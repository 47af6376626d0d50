import type { ReactNode } from 'react';
import { View, type TextStyle } from 'react-native';
import { enContentText, faContentText } from '@/core/text/textStyles';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

// What the grammar screens put their texts on.

interface GrammarPanelProps {
  children: ReactNode;
  /** `raised` stands on another panel or beside a film; `gold` asks for attention. */
  tone?: 'plain' | 'raised' | 'gold' | 'due';
}

export function GrammarPanel({ children, tone = 'plain' }: GrammarPanelProps) {
  const theme = useGrammarItemTheme();
  const [backgroundColor, borderColor] = {
    plain: [theme.surface, theme.borderMuted],
    raised: [theme.surfaceElevated, theme.borderMuted],
    gold: [theme.goldTint, theme.goldTintBorder],
    due: [theme.surface, theme.goldBorder],
  }[tone];
  return (
    <View className="gap-1.5 rounded-2xl border p-4" style={{ backgroundColor, borderColor }}>
      {children}
    </View>
  );
}

/** Names a group of panels. */
export const GrammarSectionTitle = ({ children }: { children: string }) => (
  <AppText
    accessibilityRole="header"
    className="text-sm font-semibold text-noka-primary"
    style={useGrammarUiText().contentText}
  >
    {children}
  </AppText>
);

/** Names one panel, inside it. */
export function GrammarPanelLabel({ children }: { children: string }) {
  const { textMuted } = useGrammarItemTheme();
  return (
    <AppText className="text-xs" style={[useGrammarUiText().contentText, { color: textMuted }]}>
      {children}
    </AppText>
  );
}

/** The pattern of a structure; its words are no sentence, so they stand in type of one width. */
export const GrammarFormula = ({ children, style }: { children: string; style?: TextStyle }) => (
  <AppText className="text-sm" style={[enContentText, FORMULA, style]}>
    {children}
  </AppText>
);

const FORMULA: TextStyle = { fontFamily: 'monospace', fontWeight: '700' };

/** A mistake that Persian speakers often make: why it is one, how it sounds, and how it should. */
export function GrammarMistake({
  explanationFa,
  wrong,
  correct,
  wrongColor,
}: {
  explanationFa: string;
  wrong: string;
  correct: string;
  wrongColor?: string;
}) {
  const { success, textPrimary, textSecondary } = useGrammarItemTheme();
  return (
    <GrammarPanel>
      <AppText className="text-sm" style={[faContentText, { color: textSecondary }]}>
        {explanationFa}
      </AppText>
      <AppText className="text-[15px]" style={[enContentText, { color: wrongColor ?? textPrimary }]}>
        {wrong}
      </AppText>
      <AppText className="text-[15px]" style={[enContentText, { color: success }]}>
        {correct}
      </AppText>
    </GrammarPanel>
  );
}
