/*
 * Draws a card's example sentences as numbered rows that run left to right, three at first and the
 * rest once afterInteractions calls back. The only state is the text of the list that may be drawn
 * whole. Comparing it with the current list decides how many rows appear, so a new card falls back
 * to three rows in its very first render, with no reset step.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { enContentText } from '@/core/text/textStyles';
import { afterInteractions } from '@/platform/afterInteractions';
import { AppText } from '@/shell/kit/AppText';
import { SectionLabel } from './SectionLabel';
import { SentenceToExplore, type ExploreSentence } from './SentenceToExplore';

const FIRST = 3;

interface ExampleListProps extends ExploreSentence {
  /** A new card begins with a few rows again. */
  cardId: string;
  examples: readonly string[];
  title: string;
}

/** Sentences with the card's word. All but the first few are drawn once the screen has come to rest. */
export function ExampleList({ cardId, examples, title, ...explore }: ExampleListProps) {
  const [wholeList, setWholeList] = useState('');
  // Card id and sentences in one string, so lists are compared by content. With five examples,
  // three show until the callback stores this string, then all five.
  const list = `${cardId}\n${examples.join('\n')}`;
  // Three or fewer examples schedule nothing, since the slice already holds them all.
  useEffect(
    () => (examples.length > FIRST ? afterInteractions(() => setWholeList(list)) : undefined),
    [examples, list],
  );
  if (examples.length === 0) return null;
  const shown = wholeList === list ? examples : examples.slice(0, FIRST);
  return (
    <View className="gap-2">
      <SectionLabel>{title}</SectionLabel>
      {shown.map((example, index) => (
        <View
          key={`${cardId}-ex-${index}-${example.slice(0, 16)}`}
          className="gap-1 rounded-2xl border border-noka-surface-outlineVariant/50 px-3.5 py-2.5"
          style={{ direction: 'ltr' }}
        >
          <AppText keepsLatinDigits className="text-[11px] text-noka-text-secondary" style={enContentText}>
            {index + 1}
          </AppText>
          <SentenceToExplore sentence={example} {...explore} />
        </View>
      ))}
    </View>
  );
}
