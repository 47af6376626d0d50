/*
 * Centres one small bold line, in gold when `isGold` is set and muted otherwise. Alignment and
 * colour come last in the style list, so they win over the shared text styles before them.
 */
import { faUiText } from '@/core/text/textStyles';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

/** The small line above a step's content that says what it is. */
export function GrammarEyebrow({ children, isGold = false }: { children: string; isGold?: boolean }) {
  const { eyebrowTransform } = useGrammarUiText();
  const { gold, textMuted } = useGrammarItemTheme();
  return (
    <AppText
      className="text-xs font-bold"
      style={[faUiText, eyebrowTransform, { textAlign: 'center', color: isGold ? gold : textMuted }]}
    >
      {children}
    </AppText>
  );
}
