/*
 * Chooses a question for one concept and holds it steady while the data around it changes. The
 * server's questions come first, preferably those not asked lately; if the server has none, some
 * are built from the concept document. What is chosen goes to Question, which takes a single
 * answer and reports it upwards; a read that fails or finds nothing ends in NoQuestion with its
 * ways out. The parent decides what follows an answer.
 */
import type { TFunction } from 'i18next';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useGetApiV1GrammarConceptsConceptKey } from '@/api/grammar';
import type { GrammarQuizItem } from '@/api/shapes/grammar';
import { HttpError } from '@/core/http/httpError';
import { enContentText, faContentText, scriptContentTextStyle } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton, OutlineButton } from '@/shell/kit/GoldButton';
import { haptics } from '@/shell/kit/haptics';
import { Notice } from '@/shell/kit/Notice';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { useGrammarConceptQuiz } from '../../data/conceptQuiz';
import { buildFallbackGrammarQuizItems, pickStableQuizItem } from '../../model/quizCards';
import {
  conceptTitleOf,
  pickRandomQuizItem,
  shuffleOptions,
  type SmartGrammarReviewEntry,
} from '../../model/reviewSession';
import { GrammarPanel } from '../GrammarPanel';
import { GrammarQuizOption, useQuizShake } from '../GrammarQuizOption';
import { GrammarEyebrow } from '../lesson/GrammarEyebrow';

interface SmartGrammarReviewCardProps {
  /**
   * Its row names the concept, and its retry flag puts a badge beside the title.
   */
  entry: SmartGrammarReviewEntry;
  /** The questions that were asked of this concept lately. */
  recentIds: string[];
  /**
   * Called once for each question shown, for right and wrong answers alike, so the parent has to
   * compare the label itself.
   */
  onAnswer: (item: GrammarQuizItem, label: string) => void;
  /** After a right answer. */
  onContinue: () => void;
  onSkip: () => void;
}

/** The question for one concept, or why there is none. */
export function SmartGrammarReviewCard({
  entry,
  recentIds,
  onAnswer,
  onContinue,
  onSkip,
}: SmartGrammarReviewCardProps) {
  const { t } = useTranslation();
  const conceptKey = entry.row.concept_key;
  const quiz = useGrammarConceptQuiz(conceptKey);
  const document = useGetApiV1GrammarConceptsConceptKey(conceptKey);
  // Read here: what only a handler reads of a query is as old as the last drawing.
  const { isError: hasNoDocument } = document;
  const concept = document.data?.data;
  const serverItems = quiz.data?.items ?? [];
  // Only a read that succeeded with an empty list calls for the fallback. While the list is
  // loading, or when it has failed without data, the learner is not given a built question in
  // place of the real ones.
  const needsFallback = quiz.isSuccess && serverItems.length === 0;
  // The function itself is passed, so React calls it once, on mount. The number then stays the
  // same, and a render for some other reason does not draw another question.
  const [chance] = useState(Math.random);

  // Comes out of the concept document, which may still be loading here; the check for that further
  // down keeps the card on its loading notice until it has settled.
  const fallbackItems = needsFallback ? buildFallbackGrammarQuizItems(concept) : [];
  // With questions a, b and c, of which a and b were asked lately, only c is left. If all three
  // were, this is empty and the pick falls back on the whole list, so a concept with few questions
  // can still be asked.
  const fresh = serverItems.filter(({ id }) => !recentIds.includes(id));
  const pick =
    serverItems.length > 0
      ? pickRandomQuizItem(fresh.length > 0 ? fresh : serverItems, chance)
      : pickStableQuizItem(fallbackItems, conceptKey);
  // A question stays once it is shown, also when the list has been loaded again.
  const [shownId, setShownId] = useState<string | null>(null);
  // The shown id is looked up in the full lists and not in the fresh ones. Otherwise a question
  // whose id joins recentIds after the answer would be swapped for another under the learner's
  // eyes. Only if it is gone from both lists does the new pick take over.
  const item = [...serverItems, ...fallbackItems].find(({ id }) => id === shownId) ?? pick;
  // Setting state during the render is allowed here because the condition stops it: React renders
  // again at once, finds the id equal, and goes on. An effect would first let a render through
  // that has no id to hold on to.
  if (item && item.id !== shownId) setShownId(item.id);

  const retry = () => {
    void quiz.refetch();
    // The document is read again only if it matters: when the fallback depends on it, or when its
    // own read failed. In other cases retry leaves it alone.
    if (needsFallback || hasNoDocument) void document.refetch();
  };
  // The document is waited for only when the fallback needs it. A question from the server is
  // shown without it, and the title is worked out from whatever is known of the concept.
  if (quiz.isLoading || (needsFallback && document.isLoading)) {
    return <Notice kind="loading" message={t('smart_grammar.loading_card')} />;
  }
  // A question that is there stays, with its answer, also when reading the list again has failed.
  const error = item ? null : (quiz.error ?? (needsFallback ? document.error : null));
  // The questions' error goes before the document's, and the latter counts only when the fallback
  // was needed. If just the title's source failed, the question is still asked.
  if (error) {
    return (
      <NoQuestion
        title={t('smart_grammar.quiz_load_error_title')}
        message={resolveQuizLoadErrorMessage(error, t)}
        conceptKey={conceptKey}
        onRetry={retry}
        onSkip={onSkip}
      />
    );
  }
  if (!item) {
    // Empty is claimed only when both reads succeeded and still gave no question. Anything else
    // that ends here is told as a failed load, without the concept's key and without the offer to
    // skip.
    const isEmpty = quiz.isSuccess && document.isSuccess;
    return (
      <NoQuestion
        title={t(isEmpty ? 'smart_grammar.quiz_empty_title' : 'smart_grammar.quiz_load_error_title')}
        message={t(isEmpty ? 'smart_grammar.quiz_empty_body' : 'smart_grammar.quiz_load_error')}
        conceptKey={isEmpty ? conceptKey : ''}
        onRetry={retry}
        onSkip={isEmpty ? onSkip : undefined}
      />
    );
  }
  // The key ties the answer and the order of the options to the question: another id mounts a new
  // Question, unanswered and shuffled anew, while a reload that keeps the id leaves both as they
  // are.
  return (
    <Question
      key={item.id}
      item={item}
      title={conceptTitleOf(concept, conceptKey)}
      isRetry={entry.retry}
      onAnswer={(label) => onAnswer(item, label)}
      onContinue={onContinue}
    />
  );
}

/** What a failed read is told as: what its status means, else the message that came with it. */
function resolveQuizLoadErrorMessage(error: unknown, t: TFunction): string {
  // An error without a response, such as a lost connection, skips the statuses and goes straight
  // to its own message.
  if (error instanceof HttpError && error.response) {
    const { status, data } = error.response;
    if (status === 404) return t('smart_grammar.quiz_not_found');
    if (status === 401 || status === 403) return t('smart_grammar.quiz_unauthorized');
    // The server's own words are used for other statuses, if the body has any; without them the
    // error's message is tried, and the general text comes last.
    if (hasMessage(data)) return data.message;
  }
  return hasMessage(error) ? error.message : t('smart_grammar.quiz_load_error');
}

/**
 * Narrows an unknown value step by step: typeof null is also 'object', so null is ruled out before
 * 'in', which would throw on it. A message of spaces alone counts as none.
 */
const hasMessage = (value: unknown): value is { message: string } =>
  typeof value === 'object' &&
  value !== null &&
  'message' in value &&
  typeof value.message === 'string' &&
  value.message.trim() !== '';

interface QuestionProps {
  item: GrammarQuizItem;
  title: string;
  isRetry: boolean;
  onAnswer: (label: string) => void;
  onContinue: () => void;
}

/**
 * Takes one answer and then locks. After a right one it shows the explanation and the button to go
 * on; after a wrong one it offers no button of its own, and the way on is left to the parent,
 * which has been told through onAnswer.
 */
function Question({ item, title, isRetry, onAnswer, onContinue }: QuestionProps) {
  const { t } = useTranslation();
  const { gold, goldTint, success, successGlass, textSecondary } = useGrammarItemTheme();
  const { animatedStyle, shake } = useQuizShake();
  // Shuffled once, on mount. Doing it in the render would move the options at every change of
  // state, the tap itself included.
  const [options] = useState(() => shuffleOptions(item));
  const [chosen, setChosen] = useState<string | null>(null);
  // False before the first tap too, as null equals no answer; the look of an option therefore asks
  // first whether it was the one chosen.
  const isRight = chosen === item.answer_en;
  const scroll = useRef<ScrollView>(null);

  const choose = (label: string) => {
    // The first answer is the one that counts. The options are disabled as well, but only from the
    // next render on.
    if (chosen !== null) return;
    setChosen(label);
    if (label === item.answer_en) {
      haptics.success();
    } else {
      shake();
      haptics.warning();
    }
    // Comes after the mark and the haptics are set off, so the learner has the feedback whatever
    // the parent then does.
    onAnswer(label);
  };
  // The title stays still while the panel with the question shakes, since only that panel has the
  // animated style. The button to go on stands below the scroll view, so a long explanation does
  // not push it away.
  return (
    <View className="flex-1 gap-4">
      <ScrollView
        ref={scroll}
        className="flex-1"
        contentContainerClassName="gap-4 pb-2 pt-1"
        showsVerticalScrollIndicator={false}
      >
        <View className="flex-row items-center gap-3">
          <AppText
            accessibilityRole="header"
            className="flex-1 text-base font-bold"
            style={[scriptContentTextStyle(title), { color: gold }]}
          >
            {title}
          </AppText>
          {isRetry && (
            <View className="rounded-full px-2.5 py-1" style={{ backgroundColor: goldTint }}>
              <AppText className="text-[11px] font-semibold" style={{ color: gold }}>
                {t('smart_grammar.retry_badge')}
              </AppText>
            </View>
          )}
        </View>
        <Animated.View style={animatedStyle}>
          <GrammarPanel>
            <View className="gap-4">
              <GrammarEyebrow>{t('grammar_item.quiz_prompt_hint')}</GrammarEyebrow>
              <AppText className="text-xl font-extrabold leading-8" style={enContentText}>
                {item.prompt_en}
              </AppText>
              <View className="gap-2.5">
                {options.map((label, index) => (
                  <GrammarQuizOption
                    key={index}
                    label={label}
                    state={label === chosen ? (isRight ? 'correct' : 'wrong') : 'default'}
                    disabled={chosen !== null}
                    onPress={() => choose(label)}
                  />
                ))}
              </View>
            </View>
          </GrammarPanel>
        </Animated.View>
        {isRight && item.explanation_fa !== '' && (
          <View
            className="gap-1 rounded-2xl border p-4"
            style={{ borderColor: success, backgroundColor: successGlass }}
            onLayout={() => scroll.current?.scrollToEnd()} // on a small phone it would stand below the edge
          >
            <AppText className="text-sm font-bold" style={{ color: success }}>
              {t('smart_grammar.correct_title')}
            </AppText>
            <AppText className="text-[15px] leading-7" style={[faContentText, { color: textSecondary }]}>
              {item.explanation_fa}
            </AppText>
          </View>
        )}
      </ScrollView>
      {isRight && <GoldButton label={t('smart_grammar.continue')} onPress={onContinue} />}
    </View>
  );
}

interface NoQuestionProps {
  title: string;
  message: string;
  /**
   * Shown in small print under the message; an empty string hides it.
   */
  conceptKey: string;
  onRetry: () => void;
  onSkip?: () => void;
}

/**
 * Serves both a failed read and an empty list, with the wording left to the caller. Retry is there
 * in either case, and skipping only where onSkip is passed.
 */
function NoQuestion({ title, message, conceptKey, onRetry, onSkip }: NoQuestionProps) {
  const { t } = useTranslation();
  const { textMuted } = useGrammarItemTheme();
  return (
    <Notice kind="failed" title={title} message={message}>
      {conceptKey !== '' && (
        <AppText className="text-xs" style={[enContentText, { color: textMuted }]}>
          {conceptKey}
        </AppText>
      )}
      <View className="w-full max-w-xs gap-3">
        <GoldButton label={t('smart_grammar.retry')} onPress={onRetry} />
        {onSkip && <OutlineButton label={t('smart_grammar.skip_concept')} onPress={onSkip} />}
      </View>
    </Notice>
  );
}
