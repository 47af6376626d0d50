/*
 * Shows one exercise: a counter, the sentence, its options and, once one is chosen, a verdict. The
 * card keeps no answer itself; a press goes up through onPick, and the choice comes back down as a
 * prop that sets the state of each option and locks them all. The verdict names the right answer
 * after a wrong choice and adds the explanation if there is one.
 */
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { PathGrammarExercise } from '@/api/shapes/paths';
import { enContentText } from '@/core/text/textStyles';
import type { NokHandle } from '@/mascot/model/nokMood';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { correctOption, isCorrectAnswer } from '../../model/dayRules';
import { GrammarNokAvatar } from '../kit/GrammarNokAvatar';
import { answerLetter, PathAnswerOption, type AnswerState } from '../kit/PathAnswerOption';
import { Line } from './LessonBody';

interface ExerciseCardProps {
  exercise: PathGrammarExercise;
  /** In the order in which they are shown. */
  options: readonly string[];
  /**
   * Counted from 0; the counter shows it plus 1.
   */
  index: number;
  total: number;
  /**
   * Null until an answer is given. The checks compare with null, so even an empty option would
   * count as a choice.
   */
  chosen: string | null;
  /** What Nok says to the answer just given. */
  verdictLine: string | null;
  onPick: (option: string) => void;
}

/** A sentence with a gap, what could fill it, and what the learner's choice was worth. */
export function ExerciseCard({ exercise, options, index, total, chosen, verdictLine, onPick }: ExerciseCardProps) {
  const { t } = useTranslation();
  const { textPrimary, textSecondary } = usePathTheme();
  // Before a choice, all are idle. If the right option is B and the learner picks A, then A is
  // incorrect, B is missed and C stays idle; if the learner picks B, it is correct and the others
  // are idle. Options are told apart by their text, not by their place.
  const stateOf = (option: string): AnswerState => {
    if (chosen === null) return 'idle';
    if (isCorrectAnswer(exercise, option)) return option === chosen ? 'correct' : 'missed';
    return option === chosen ? 'incorrect' : 'idle';
  };
  return (
    <View className="gap-4">
      <AppText className="text-[13px] font-bold" style={{ color: textSecondary }}>
        {t('path.grammar.exerciseCounter', { current: index + 1, total })}
      </AppText>
      <AppText className="text-[20px] font-bold leading-8" style={[enContentText, { color: textPrimary }]}>
        {exercise.promptEn}
      </AppText>
      <View accessibilityRole="radiogroup" className="gap-2.5">
        {options.map((option, place) => (
          <PathAnswerOption
            key={place}
            letter={answerLetter(place)}
            index={place}
            text={option}
            state={stateOf(option)}
            disabled={chosen !== null}
            onPress={() => onPick(option)}
          />
        ))}
      </View>
      {chosen !== null && (
        <Verdict exercise={exercise} isRight={isCorrectAnswer(exercise, chosen)} line={verdictLine} />
      )}
    </View>
  );
}

/**
 * Mounted with the answer and then left in place, as the options are locked by then. Without a
 * line from Nok, for instance when a saved answer is shown again, a fixed translated text stands
 * in for it.
 */
function Verdict({
  exercise,
  isRight,
  line,
}: {
  exercise: PathGrammarExercise;
  isRight: boolean;
  line: string | null;
}) {
  const { t } = useTranslation();
  const { glassFill, nodeDone, wrong, textPrimary } = usePathTheme();
  const color = isRight ? nodeDone : wrong;
  // May be null, in which case a wrong choice still gets its verdict, just without the line that
  // names the answer.
  const rightAnswer = correctOption(exercise);
  return (
    <View
      accessibilityLiveRegion="polite"
      className="gap-2 rounded-2xl border-2 p-3.5"
      style={{ borderColor: color, backgroundColor: glassFill }}
    >
      <View className="flex-row items-center gap-3">
        <VerdictNok isRight={isRight} />
        <View className="flex-1">
          <AppText className="text-[15px] font-bold leading-6" style={{ color }}>
            {line ?? t(isRight ? 'path.grammar.correctFeedback' : 'path.grammar.wrongFeedback')}
          </AppText>
        </View>
      </View>
      {!isRight && rightAnswer !== null && (
        <AppText className="text-[14px] font-semibold" style={{ color: textPrimary }}>
          {t('path.grammar.rightAnswer', { answer: rightAnswer })}
        </AppText>
      )}
      {exercise.explanationFa && <Line text={exercise.explanationFa} />}
    </View>
  );
}

function VerdictNok({ isRight }: { isRight: boolean }) {
  const nok = useRef<NokHandle>(null);
  // Runs once the avatar is mounted, so its handle is there to call. A wrong answer fires the
  // reaction once, on top of the lasting thinking mood; a right one has the happy mood alone.
  useEffect(() => {
    if (!isRight) nok.current?.fire('oops');
  }, [isRight]);
  return <GrammarNokAvatar ref={nok} size={44} mood={isRight ? 'happy' : 'thinking'} />;
}
