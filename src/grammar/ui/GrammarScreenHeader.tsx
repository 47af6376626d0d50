/*
 * Puts a title and, when one is given, a muted subtitle into the shared screen header. Both take
 * the grammar interface's text style; the title is cut to one line, while the subtitle may wrap,
 * and the column takes the width that the header leaves it.
 */
import { View } from 'react-native';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

/** The header of the grammar reviews: their name, and a line under it. */
export function GrammarScreenHeader({ title, subtitle }: { title: string; subtitle?: string }) {
  const { contentText } = useGrammarUiText();
  const { textSecondary } = useGrammarItemTheme();
  return (
    <ScreenHeader>
      <View className="flex-1">
        <AppText accessibilityRole="header" numberOfLines={1} className="text-lg font-bold" style={contentText}>
          {title}
        </AppText>
        {subtitle && (
          <AppText keepsLatinDigits className="text-xs" style={[contentText, { color: textSecondary }]}>
            {subtitle}
          </AppText>
        )}
      </View>
    </ScreenHeader>
  );
}
