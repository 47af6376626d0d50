/*
 * Lists the phrases a word belongs to as pressable cards under one heading. PhraseCards receives
 * the cards ready-made and passes the phrase of the pressed card to its onPress. Each card picks
 * its meaning by the current language and takes its chip colours from the table by phrase type.
 * Nothing here holds state, so what is shown follows from the props alone.
 */
import { Pressable, View } from 'react-native';
import { enContentText, scriptContentTextStyle } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { formatEnrichedPhraseTypeLabel, type EnrichedPhraseType } from '../../model/cue';
import type { PhraseCard } from '../../model/subtitleEntity';

/**
 * Being a Record over the phrase types, it stops compiling when a type is added without colours.
 * The card indexes it without a check, so each type needs its entry.
 */
const CHIPS: Record<EnrichedPhraseType, { fill: string; text: string }> = {
  PHRASAL_VERB: { fill: 'rgba(20, 184, 166, 0.2)', text: 'rgba(20, 184, 166, 0.95)' },
  IDIOM: { fill: 'rgba(244, 63, 94, 0.2)', text: 'rgba(244, 63, 94, 0.95)' },
  TARGET_VOCAB: { fill: 'rgba(14, 165, 233, 0.2)', text: 'rgba(56, 189, 248, 0.98)' },
  COLLOCATION: { fill: 'rgba(59, 130, 246, 0.2)', text: 'rgba(59, 130, 246, 0.95)' },
};

interface PhraseCardsProps {
  cards: readonly PhraseCard[];
  /** The meanings in Persian, where they are known. */
  inPersian: boolean;
  /**
   * Receives the phrase itself, not the card or its index.
   */
  onPress: (phrase: string) => void;
}

/** The phrases of the line that the word stands in. */
export function PhraseCards({ cards, inPersian, onPress }: PhraseCardsProps) {
  // Without cards there is no heading either, so the parent gets no empty section to space out.
  if (cards.length === 0) return null;
  return (
    <View className="gap-3">
      <AppText
        accessibilityRole="header"
        style={inPersian ? { ...enContentText, textAlign: 'right' } : enContentText}
        className="text-sm font-semibold text-noka-text-secondary"
      >
        Phrase Cards
      </AppText>
      {cards.map((card, index) => (
        <Card key={index} card={card} inPersian={inPersian} onPress={() => onPress(card.phrase)} />
      ))}
    </View>
  );
}

/**
 * The whole card is one button with one spoken label, made of the phrase and its type. The handler
 * takes no argument because the list has already bound the phrase to it.
 */
function Card({ card, inPersian, onPress }: { card: PhraseCard; inPersian: boolean; onPress: () => void }) {
  const { phrase, type, level, explanation } = card;
  const typeLabel = formatEnrichedPhraseTypeLabel(type);
  // Falls through to the other meaning when Persian is not asked for, and also when meaningFa is
  // missing or empty. The text style is therefore chosen from the meaning found, not from
  // inPersian.
  const meaning = (inPersian && card.meaningFa) || card.meaning;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`Lookup ${phrase} ${typeLabel}`}
      onPress={onPress}
      className="gap-2 rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh p-4 active:opacity-80 dark:bg-noka-surface-containerLow"
    >
      <View className="flex-row flex-wrap items-center gap-2" style={{ direction: 'ltr' }}>
        <AppText style={enContentText} className="text-lg font-bold">
          {phrase}
        </AppText>
        <View className="rounded-full px-2.5 py-0.5" style={{ backgroundColor: CHIPS[type].fill }}>
          <AppText className="text-xs font-semibold" style={{ color: CHIPS[type].text }}>
            {typeLabel}
          </AppText>
        </View>
        {level && (
          <View className="rounded-full bg-noka-text-secondary/15 px-2.5 py-0.5">
            <AppText className="text-xs font-semibold text-noka-text-secondary">{level}</AppText>
          </View>
        )}
      </View>
      <AppText
        style={scriptContentTextStyle(meaning)}
        className={inPersian ? 'text-lg leading-[30px]' : 'text-base leading-6'}
      >
        {meaning}
      </AppText>
      {explanation !== '' && (
        <View className="rounded-xl bg-noka-text-secondary/10 px-3 py-2">
          <AppText style={scriptContentTextStyle(explanation)} className="text-sm text-noka-text-secondary">
            {explanation}
          </AppText>
        </View>
      )}
    </Pressable>
  );
}
