/*
 * Draws the head of the word screen: the word in large type and, below it, its sounds between
 * slashes and its part of speech as a pill. Either of the two is left out when there is nothing to
 * show.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { enContentText } from '@/core/text/textStyles';
import { formatPartOfSpeechLabel } from '@/shell/i18n/partOfSpeech';
import { AppText, wordTitle } from '@/shell/kit/AppText';
import { betweenSlashes } from '../model/wordContent';

interface WordHeadProps {
  word: string;
  /**
   * May come with or without slashes: betweenSlashes strips one at each end before adding its own,
   * so "rʌn" and "/rʌn/" look the same.
   */
  phonetic: string;
  pos: string;
}

/** The word as a title, always read from the left. */
export function WordHead({ word, phonetic, pos }: WordHeadProps) {
  const { t } = useTranslation();
  const posLabel = formatPartOfSpeechLabel(pos, t);
  // A dash keeps the title's place when the route brought no word.
  return (
    <View className="gap-2" style={{ direction: 'ltr' }}>
      <AppText {...wordTitle(word)} accessibilityRole="header" style={enContentText} className="text-4xl font-bold">
        {word || '—'}
      </AppText>
      <View className="flex-row flex-wrap items-center gap-3">
        {phonetic !== '' && (
          <AppText style={enContentText} className="text-lg text-noka-text-secondary">
            {betweenSlashes(phonetic)}
          </AppText>
        )}
        {posLabel && (
          <View className="rounded-full bg-noka-primary/20 px-3 py-1">
            <AppText className="text-xs font-semibold text-noka-text-primary">{posLabel}</AppText>
          </View>
        )}
      </View>
    </View>
  );
}
