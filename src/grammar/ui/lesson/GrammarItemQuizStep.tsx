/*
 * Asks one multiple-choice question and keeps it open until the right option is tapped. A tap goes
 * through choose, which compares the label with the answer and sets the state from which stateOf
 * gives each option its look on the next render. A wrong tap marks the option for a moment and
 * shakes the step, and the learner may try again at once. The right one locks the options and
 * brings the explanation, where there is one, and the button that calls onComplete.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { enContentText, faContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton } from '@/shell/kit/GoldButton';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import type { QuizData } from '../../model/quizCards';
import { GrammarQuizOption, useQuizShake } from '../GrammarQuizOption';
import { GrammarEyebrow } from './GrammarEyebrow';

const WRONG_MARK_MS = 700;

interface GrammarItemQuizStepProps {
  quiz: QuizData;
  onComplete: () => void;
}

/** One question, open until it is answered right. */
export function GrammarItemQuizStep({ quiz, onComplete }: GrammarItemQuizStepProps) {
  const { t } = useTranslation();
  const { textSecondary } = useGrammarItemTheme();
  const { animatedStyle, shake } = useQuizShake();
  const [isAnswered, setIsAnswered] = useState(false);
  const [wrongLabel, setWrongLabel] = useState<string | null>(null);

  const choose = (label: string) => {
    // Options are told apart by their text alone, so one of them has to equal answerEn exactly,
    // case and spaces included; otherwise the button never comes.
    if (label === quiz.answerEn) {
      setIsAnswered(true);
      // An earlier wrong mark may still be waiting for its timer; clearing it here leaves the
      // right option as the only marked one.
      setWrongLabel(null);
      return;
    }
    setWrongLabel(label);
    shake();
    setTimeout(() => setWrongLabel(null), WRONG_MARK_MS);
  };
  const stateOf = (label: string) => {
    if (isAnswered && label === quiz.answerEn) return 'correct';
    return label === wrongLabel ? 'wrong' : 'default';
  };
  return (
    <Animated.View className="flex-1 gap-4" style={animatedStyle}>
      <ScrollView className="flex-1" contentContainerClassName="gap-4 pb-2" showsVerticalScrollIndicator={false}>
        <GrammarEyebrow>{t('grammar_item.quiz_prompt_hint')}</GrammarEyebrow>
        <AppText className="text-[22px] font-extrabold leading-8" style={enContentText}>
          {quiz.promptEn}
        </AppText>
        <View className="gap-2.5">
          {quiz.options.map((label, index) => (
            <GrammarQuizOption
              key={index}
              label={label}
              state={stateOf(label)}
              disabled={isAnswered}
              onPress={() => choose(label)}
            />
          ))}
        </View>
        {isAnswered && quiz.explanationFa !== '' && (
          <AppText className="w-full text-base leading-7" style={[faContentText, { color: textSecondary }]}>
            {quiz.explanationFa}
          </AppText>
        )}
      </ScrollView>
      {/* The button's room is kept, so that nothing moves when it comes. */}
      <View className="min-h-[54px]">
        {isAnswered && <GoldButton label={t('grammar_item.complete')} onPress={onComplete} />}
      </View>
    </Animated.View>
  );
}
