/*
 * Draws one tappable answer whose border and fill follow its `state`, and supplies the sideways
 * shake for a wrong one. The option decides nothing itself: the parent hands in `state` and
 * `disabled`. The shake stands apart from it, so the caller has to put `animatedStyle` on a view
 * and call `shake`.
 */
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import { useAnimatedStyle, useSharedValue, withSequence, withTiming } from 'react-native-reanimated';
import { enContentText } from '@/core/text/textStyles';
import { announce } from '@/platform/announce';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme, type GrammarItemTheme } from '@/shell/theme/grammarItemTheme';

type QuizOptionState = 'default' | 'correct' | 'wrong';

interface GrammarQuizOptionProps {
  label: string;
  state?: QuizOptionState;
  disabled?: boolean;
  onPress: () => void;
}

/** One answer to a grammar question. A locked one keeps its look. What its colour tells, a screen reader says. */
export function GrammarQuizOption({ label, state = 'default', disabled = false, onPress }: GrammarQuizOptionProps) {
  const { t } = useTranslation();
  const theme = useGrammarItemTheme();
  useEffect(() => {
    // Runs on mount as well as on a change, so an option that first appears already marked is
    // announced too.
    if (state !== 'default') announce(t(`path.grammar.${state}Feedback`));
  }, [state, t]);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      className="rounded-[14px] border px-4 py-3.5 active:opacity-85"
      style={resolveOptionColors(theme, state)}
    >
      <AppText className="text-base font-semibold" style={[enContentText, { color: theme.textPrimary }]}>
        {label}
      </AppText>
    </Pressable>
  );
}

function resolveOptionColors(theme: GrammarItemTheme, state: QuizOptionState) {
  if (state === 'correct') return { borderColor: theme.success, backgroundColor: theme.successGlass };
  if (state === 'wrong') return { borderColor: theme.danger, backgroundColor: theme.dangerGlass };
  return { borderColor: theme.border, backgroundColor: theme.surfaceElevated };
}

/**
 * Offsets in order, each swing no wider than the last; the closing 0 puts the view back in its
 * place. Five moves of 55 ms take 275 ms.
 */
const SHAKE = [-10, 10, -6, 6, 0];
const MOVE = { duration: 55 };

/** Shakes a view sideways after a wrong answer; `animatedStyle` is for that view. */
export function useQuizShake() {
  const offset = useSharedValue(0);
  const animatedStyle = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  // A new sequence replaces one that still runs, so a second call starts from where the view is
  // then.
  const shake = () => offset.set(withSequence(...SHAKE.map((to) => withTiming(to, MOVE))));
  return { animatedStyle, shake };
}
