/*
 * Presents, in a bottom sheet, what a learner should see about a question: the recap of the
 * answer, the concept's description, its structure, common mistakes and a scene. The parent opens
 * and closes it through the ref and supplies all the content; parts that are null or empty are
 * left out. The sheet tracks for itself whether it is open, and passes that to the scene so that
 * its video is enabled only then. Continuing and dismissing are separate signals, and the button
 * closes nothing by itself.
 */
import { useState, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View, type StyleProp, type TextStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { GrammarConceptDetail } from '@/api/shapes/grammar';
import { formatSceneTimestamp } from '@/core/text/clocks';
import { enContentText, faContentText, scriptContentTextStyle } from '@/core/text/textStyles';
import { GrammarInlineSceneVideo } from '@/player/ui/clips/GrammarInlineSceneVideo';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton } from '@/shell/kit/GoldButton';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import type { SceneExample } from '../../model/reviewSession';
import { GrammarFormula, GrammarMistake, GrammarPanel, GrammarPanelLabel, GrammarSectionTitle } from '../GrammarPanel';
import { HighlightedEnglishText } from '../HighlightedEnglishText';

/**
 * Two fixed heights, measured against the screen. Sizing by content is switched off below, so a
 * long explanation scrolls inside them instead of stretching the sheet.
 */
const SNAP_POINTS = ['55%', '85%'];

interface QuizRecap {
  promptEn: string;
  answerEn: string;
  /** The learner's wrong answer. */
  chosenAnswerEn: string | null;
  /**
   * An empty string leaves out the explanation together with its heading.
   */
  explanationFa: string;
}

interface SmartGrammarExplanationSheetProps {
  /**
   * The parent's handle on the sheet; no prop here says whether it is open.
   */
  ref?: Ref<AppBottomSheetHandle>;
  conceptTitle: string;
  explanation: string;
  quizRecap?: QuizRecap | null;
  structureEn?: string | null;
  commonMistakes?: Pick<
    NonNullable<GrammarConceptDetail['common_mistakes']>[number],
    'mistake_fa' | 'wrong_en' | 'correct_en'
  >[];
  sceneExample?: SceneExample | null;
  onContinue: () => void;
  /** The sheet has closed, in whichever way. */
  onDismiss?: () => void;
  /**
   * Without it the recap has no report button.
   */
  onReport?: () => void;
}

/** Explains a missed question: the right answer, the concept behind it, and a scene that uses it. */
export function SmartGrammarExplanationSheet({
  ref,
  conceptTitle,
  explanation,
  quizRecap = null,
  structureEn = null,
  commonMistakes = [],
  sceneExample = null,
  onContinue,
  onDismiss,
  onReport,
}: SmartGrammarExplanationSheetProps) {
  const { t } = useTranslation();
  const { contentText, eyebrowTransform } = useGrammarUiText();
  const theme = useGrammarItemTheme();
  const { bottom } = useSafeAreaInsets();
  // Follows the sheet's position, where a negative index means closed. The content may be mounted
  // while the sheet is shut, so being rendered is not enough to let the video run.
  const [isOpen, setIsOpen] = useState(false);
  // The recap's key is made of the question and the chosen answer. When either changes, the recap
  // is mounted anew, and the thanks for an earlier report do not stay on a question that was not
  // reported.
  return (
    <AppBottomSheet
      ref={ref}
      scrollable
      hidesBelow
      snapPoints={SNAP_POINTS}
      enableDynamicSizing={false}
      backgroundStyle={{
        backgroundColor: theme.surfaceElevated,
        borderTopWidth: 1,
        borderColor: theme.goldBorderStrong,
      }}
      handleIndicatorStyle={{ backgroundColor: theme.gold }}
      onChange={(position) => setIsOpen(position >= 0)}
      onDismiss={() => {
        // Set here as well as in onChange, so that the video is off after a dismissal whichever
        // callback brings the news.
        setIsOpen(false);
        onDismiss?.();
      }}
    >
      <View className="gap-4 px-5" style={{ paddingBottom: Math.max(bottom + 14, 32) }}>
        <View className="gap-1">
          <AppText className="text-xs font-semibold" style={[contentText, eyebrowTransform, { color: theme.gold }]}>
            {t('smart_grammar.explanation_title')}
          </AppText>
          <AppText
            accessibilityRole="header"
            className="text-lg font-bold"
            style={scriptContentTextStyle(conceptTitle)}
          >
            {conceptTitle}
          </AppText>
        </View>
        {quizRecap && (
          <Recap key={`${quizRecap.promptEn} ${quizRecap.chosenAnswerEn}`} recap={quizRecap} onReport={onReport} />
        )}
        {explanation !== '' && (
          <View className="gap-1.5">
            <GrammarSectionTitle>{t('smart_grammar.concept_description_label')}</GrammarSectionTitle>
            <AppText className="text-[15px] leading-7" style={[faContentText, { color: theme.textSecondary }]}>
              {explanation}
            </AppText>
          </View>
        )}
        {structureEn && (
          <GrammarPanel>
            <GrammarPanelLabel>{t('grammar_item.theory_formula_label')}</GrammarPanelLabel>
            <GrammarFormula>{structureEn}</GrammarFormula>
          </GrammarPanel>
        )}
        {commonMistakes.length > 0 && (
          <View className="gap-2">
            <GrammarSectionTitle>{t('grammar_roadmap.common_mistakes')}</GrammarSectionTitle>
            {commonMistakes.map((mistake, index) => (
              <GrammarMistake
                key={index}
                explanationFa={mistake.mistake_fa}
                wrong={mistake.wrong_en}
                correct={mistake.correct_en}
                wrongColor={theme.danger}
              />
            ))}
          </View>
        )}
        {sceneExample && <Scene example={sceneExample} isOpen={isOpen} />}
        <GoldButton label={t('smart_grammar.continue')} onPress={onContinue} />
      </View>
    </AppBottomSheet>
  );
}

/**
 * Shows the sentence with the right answer in its gap, then the answers in rows. A null
 * chosenAnswerEn means there is no wrong answer to tell of: its row goes, and so does the report
 * button, even if onReport is given.
 */
function Recap({ recap, onReport }: { recap: QuizRecap; onReport?: () => void }) {
  const { t } = useTranslation();
  const { danger, success, textMuted, textSecondary } = useGrammarItemTheme();
  const [isReported, setIsReported] = useState(false);
  const { chosenAnswerEn } = recap;
  const report = () => {
    // Set before the parent is told, so the button turns into the thanks and is disabled without
    // waiting for any result. The report can thus be sent once for each time the recap is mounted.
    setIsReported(true);
    onReport?.();
  };
  return (
    <GrammarPanel>
      <SentenceWithAnswer
        promptEn={recap.promptEn}
        answerEn={recap.answerEn}
        sentenceStyle={{ ...enContentText, fontSize: 16, lineHeight: 26 }}
        answerStyle={{ color: success }}
      />
      {chosenAnswerEn !== null && (
        <AnswerRow label={t('smart_grammar.your_answer_label')} answer={chosenAnswerEn} color={danger} />
      )}
      <AnswerRow label={t('smart_grammar.correct_answer_label')} answer={recap.answerEn} color={success} />
      {recap.explanationFa !== '' && (
        <View className="gap-1 pt-1.5">
          <GrammarSectionTitle>{t('smart_grammar.quiz_explanation_label')}</GrammarSectionTitle>
          <AppText className="text-[15px] leading-7" style={[faContentText, { color: textSecondary }]}>
            {recap.explanationFa}
          </AppText>
        </View>
      )}
      {chosenAnswerEn !== null && onReport && (
        <Pressable
          accessibilityRole="button"
          accessibilityState={{ disabled: isReported }}
          disabled={isReported}
          hitSlop={10}
          onPress={report}
          className="self-start pt-1.5 active:opacity-70"
        >
          <AppText className={isReported ? 'text-xs' : 'text-xs underline'} style={{ color: textMuted }}>
            {t(isReported ? 'smart_grammar.report_thanks' : 'smart_grammar.report_answer')}
          </AppText>
        </Pressable>
      )}
    </GrammarPanel>
  );
}

/**
 * The label keeps its width and the answer shrinks, so a long answer wraps inside the row instead
 * of running over the edge.
 */
const AnswerRow = ({ label, answer, color }: { label: string; answer: string; color: string }) => (
  <View className="flex-row items-center justify-between gap-3">
    <AppText className="text-xs" style={{ color: useGrammarItemTheme().textMuted }}>
      {label}
    </AppText>
    <AppText className="shrink text-[15px] font-bold" style={[enContentText, { color }]}>
      {answer}
    </AppText>
  </View>
);

interface SentenceWithAnswerProps {
  promptEn: string;
  answerEn: string;
  /**
   * Applied to the whole sentence and again to the answer, where answerStyle comes after it and
   * wins.
   */
  sentenceStyle?: StyleProp<TextStyle>;
  answerStyle?: StyleProp<TextStyle>;
}

/** The question's sentence with its gap filled. */
function SentenceWithAnswer({ promptEn, answerEn, sentenceStyle, answerStyle }: SentenceWithAnswerProps) {
  // The gap is written as three underscores, and the first one found is filled; a second would be
  // shown as it stands.
  const gap = promptEn.indexOf('___');
  // Without a gap there is no place for the answer, so the sentence is shown unchanged. The recap
  // still names the answer in its own row.
  if (gap < 0) return <AppText style={sentenceStyle}>{promptEn}</AppText>;
  // For 'She ___ home.' and 'went' the gap is at 4: slice(0, 4) gives 'She ', the answer follows
  // in bold, and slice(7) gives ' home.'. The 3 is the length of the marker and has to change with
  // it. The nested text flows with the line, so the sentence wraps as one.
  return (
    <AppText style={sentenceStyle}>
      {promptEn.slice(0, gap)}
      <AppText className="font-bold" style={[sentenceStyle, answerStyle]}>
        {answerEn}
      </AppText>
      {promptEn.slice(gap + 3)}
    </AppText>
  );
}

/**
 * Draws the sentence with its highlight, the time in the film and the clip itself. The sentence
 * and the time stay even when the example has no video.
 */
function Scene({ example, isOpen }: { example: SceneExample; isOpen: boolean }) {
  const { t } = useTranslation();
  const { gold } = useGrammarItemTheme();
  // Whole seconds, rounded down so that the clip starts no later than its subtitle: 83.7 becomes
  // 83. Anything below zero, such as -0.5, which floors to -1, becomes 0.
  const clipStartSec = Math.max(0, Math.floor(example.subtitle_timestamp));
  // The video needs both an open sheet and a video id. Its scene key joins the id and the start,
  // so two scenes of one film count as different scenes. The time shown is formatted from the
  // unrounded timestamp.
  return (
    <GrammarPanel>
      <GrammarPanelLabel>{t('grammar_item.context_scene_label')}</GrammarPanelLabel>
      <HighlightedEnglishText
        snippet={example.example_sentence}
        highlight={example.highlight_en ?? ''}
        textStyle={{ ...enContentText, fontSize: 15, lineHeight: 22 }}
        highlightStyle={{ color: gold }}
      />
      <AppText keepsLatinDigits className="self-start pb-1 text-xs font-bold" style={{ color: gold }}>
        {formatSceneTimestamp(example.subtitle_timestamp)}
      </AppText>
      <GrammarInlineSceneVideo
        videoId={example.video_id}
        clipStartSec={clipStartSec}
        enabled={isOpen && example.video_id !== ''}
        sceneKey={`${example.video_id}-${clipStartSec}`}
        containerStyle={{ width: '100%', aspectRatio: 16 / 9, borderRadius: 12 }}
      />
    </GrammarPanel>
  );
}
