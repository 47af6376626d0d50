import { Pressable } from 'react-native';
import { faUiText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import type { DictionarySuggestion } from '../model/suggestions';

interface SuggestionRowProps {
  suggestion: DictionarySuggestion;
  onPress: () => void;
}

export function SuggestionRow({ suggestion: { word, faTranslation }, onPress }: SuggestionRowProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      className="mb-2 gap-1 rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh dark:bg-noka-surface-containerLow px-4 py-3 active:opacity-80"
    >
      <AppText className="text-lg font-semibold">{word}</AppText>
      {faTranslation && (
        <AppText numberOfLines={2} style={faUiText} className="text-sm text-noka-text-secondary">
          {faTranslation}
        </AppText>
      )}
    </Pressable>
  );
}
