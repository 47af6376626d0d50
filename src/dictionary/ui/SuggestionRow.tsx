/*
 * Draws one suggestion as a compact card that can be pressed, with the headword above its Persian
 * meaning.
 */
import { faUiText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import type { DictionarySuggestion } from '../model/suggestions';

interface SuggestionRowProps {
  suggestion: DictionarySuggestion;
  onPress: () => void;
}

/**
 * A null meaning leaves the word alone on the card. What a press does is up to the caller.
 */
export function SuggestionRow({ suggestion: { word, faTranslation }, onPress }: SuggestionRowProps) {
  return (
    <Card compact onPress={onPress} className="mb-2">
      <AppText className="text-lg font-semibold">{word}</AppText>
      {faTranslation && (
        <AppText numberOfLines={2} style={faUiText} className="text-sm text-noka-text-secondary">
          {faTranslation}
        </AppText>
      )}
    </Card>
  );
}
