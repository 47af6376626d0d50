import { useEffect, useState } from 'react';
import { Text, type TextStyle } from 'react-native';
import { enContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { findWordInText } from '../model/wordMatching';

const UNDERLINED_MS = 2_200;
const NONE: number[] = [];

interface TranscriptTextProps {
  text: string;
  /** The word that the learner practises; it stands out. */
  target?: string;
  /** Words, by their place, that have just been put right: they are underlined for a moment. */
  corrected?: number[];
  /** It still grows. */
  live?: boolean;
  style?: TextStyle;
}

/** English that the learner said or wrote. */
export function TranscriptText({ text, target, corrected = NONE, live = false, style }: TranscriptTextProps) {
  const theme = useGrammarItemTheme();
  const underlined = useForAMoment(corrected);
  const place = target ? findWordInText(text, target) : null;
  return (
    <AppText
      className="text-[19px] leading-[29px]"
      style={[enContentText, { color: live ? theme.textSecondary : theme.textPrimary }, style]}
    >
      {splitRuns(text).map(({ run, start, wordIndex }) => {
        if (wordIndex === null) return run;
        const isTarget = place !== null && start < place.end && start + run.length > place.start;
        return (
          <Text
            key={start}
            style={[
              { fontFamily: isTarget ? 'Inter_700Bold' : 'Inter_500Medium' },
              isTarget && { color: theme.gold },
              underlined.includes(wordIndex) && {
                textDecorationLine: 'underline',
                textDecorationColor: theme.gold,
                backgroundColor: theme.goldTint,
              },
            ]}
          >
            {run}
          </Text>
        );
      })}
    </AppText>
  );
}

/** The words of a text, each with its number, and the white space between them. */
function splitRuns(text: string) {
  let words = 0;
  return [...text.matchAll(/\s+|\S+/g)].map(({ 0: run, index }) => ({
    run,
    start: index,
    wordIndex: run.trim() === '' ? null : words++,
  }));
}

/** The list when it is new, and soon nothing. */
function useForAMoment(list: number[]): number[] {
  const [ended, setEnded] = useState<number[] | null>(null);
  useEffect(() => {
    if (list.length === 0) return;
    const timer = setTimeout(() => setEnded(list), UNDERLINED_MS);
    return () => clearTimeout(timer);
  }, [list]);
  return ended === list ? NONE : list;
}
