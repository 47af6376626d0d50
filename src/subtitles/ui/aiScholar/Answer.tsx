/*
 * Draws an explanation that may still be growing. Each render takes whatever fields have arrived,
 * chooses the Persian or the English explanation, and works out which field is being written, so
 * that typing dots or a section's writing state appear in that one place. The translation, the
 * explanation and other meanings go into the bubble; the sentence, grammar notes and example
 * follow as sections. No state is kept here between renders: progress is read from the fields
 * alone.
 */
import Volume2 from 'lucide-react-native/icons/volume-2';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { speakWord } from '@/core/speech/speakWord';
import { enContentText, faContentText } from '@/core/text/textStyles';
import { NokPicture } from '@/mascot/ui/NokPicture';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { IconButton } from '@/shell/kit/IconButton';
import { useColors } from '@/shell/theme/useColors';
import type { AiExplainPartial } from '../../model/explanation';
import { splitExplanationParts } from '../../model/explanationParts';
import { AiScholarSection, FadeInView, TypingDots } from './writing';

interface AnswerProps {
  answer: AiExplainPartial;
  /** More is to come. */
  isWriting: boolean;
}

/** The explanation: in Nok's bubble what the phrase means, below it what else there is to know. */
export function Answer({ answer, isWriting }: AnswerProps) {
  const { t } = useTranslation();
  const { text } = useColors();
  // Takes both a right-to-left app and some Persian text. Until explanation_fa has arrived, or if
  // it never does, explanation_en is used instead, along with its font and the side of its typing
  // dots.
  const isPersian = useAppRtl() && Boolean(answer.explanation_fa);
  // Only the Persian explanation is split into parts. The English one is shown whole, as the next
  // line has it.
  const { meaning, otherMeanings, sentence } = splitExplanationParts((isPersian && answer.explanation_fa) || '');
  const explanation = isPersian ? meaning : answer.explanation_en;
  const { translation, grammar_notes: grammarNotes, example } = answer;
  // Null once the answer is complete, which ends the dots and the writing state of the sections.
  // While writing, the grammar and example sections stand even without text; afterwards an empty
  // one disappears. The button that speaks the example also waits for the end, so half a sentence
  // is not read out.
  const written = isWriting ? fieldBeingWritten(answer, explanation) : null;
  return (
    <FadeInView>
      <View className="gap-5">
        <Bubble>
          <AppText style={faContentText} className="text-2xl font-bold">
            {translation}
          </AppText>
          {written === 'translation' && <TypingDots edge="right" />}
          {explanation ? (
            <FadeInView>
              <AppText style={isPersian ? faContentText : enContentText} className="text-base leading-7">
                {explanation}
              </AppText>
            </FadeInView>
          ) : null}
          {written === 'explanation' && <TypingDots edge={isPersian ? 'right' : 'left'} />}
          {otherMeanings.length > 0 && (
            <View className="flex-row flex-wrap items-center gap-2">
              <AppText className="text-sm text-noka-text-secondary">{t('player.ai_scholar.other_meanings')}</AppText>
              {otherMeanings.map((other) => (
                <View key={other} className="rounded-full bg-noka-primary/15 px-3 py-1">
                  <AppText className="text-sm">{other}</AppText>
                </View>
              ))}
            </View>
          )}
        </Bubble>
        {sentence && (
          <AiScholarSection
            title={t('player.ai_scholar.sentence_title')}
            edge="right"
            skeletonLines={1}
            isWriting={false}
          >
            <AppText style={faContentText} className="text-base leading-7">
              {sentence}
            </AppText>
          </AiScholarSection>
        )}
        {(grammarNotes || isWriting) && (
          <AiScholarSection
            title={t('player.ai_scholar.grammar_notes_title')}
            edge="right"
            skeletonLines={2}
            isWriting={written === 'grammar_notes'}
          >
            {grammarNotes && (
              <AppText style={faContentText} className="text-base leading-7">
                {grammarNotes}
              </AppText>
            )}
          </AiScholarSection>
        )}
        {(example || isWriting) && (
          <AiScholarSection
            title={t('player.ai_scholar.example_title')}
            edge="left"
            skeletonLines={1}
            isWriting={written === 'example'}
          >
            {example && (
              <View className="flex-row items-center gap-2" style={{ direction: 'ltr' }}>
                <AppText style={enContentText} className="flex-1 text-base font-italic leading-7">
                  {example}
                </AppText>
                {!isWriting && (
                  <FadeInView>
                    <IconButton
                      filled
                      label={t('player.accessibility.play_pronunciation')}
                      onPress={() => speakWord(example, 'en-US', t('player.pronunciation.unavailable'))}
                    >
                      <Volume2 size={20} color={text} />
                    </IconButton>
                  </FadeInView>
                )}
              </View>
            )}
          </AiScholarSection>
        )}
      </View>
    </FadeInView>
  );
}

/** The AI writes them in this order, so that the last one begun is the one that grows. */
function fieldBeingWritten({ grammar_notes, example }: AiExplainPartial, explanation: string | undefined) {
  // Asked from the last field back to the first. With a translation and an explanation but no
  // notes, the result is 'explanation'; the first characters of grammar_notes move it to
  // 'grammar_notes'. If the notes stay empty and an example begins, it goes straight to 'example'.
  if (example) return 'example';
  if (grammar_notes) return 'grammar_notes';
  // 'translation' is the remaining case. It fits because AiScholarContent mounts Answer only when
  // there is a translation, so that field has begun at least.
  return explanation ? 'explanation' : 'translation';
}

/**
 * Sets the children under the caption that names the speaker, beside the picture. The row is
 * aligned at its foot, so the picture stays by the lower edge as the text grows. The one tighter
 * corner is given as "start", so it stays on the picture's side in either direction of writing.
 */
function Bubble({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  return (
    <View className="flex-row items-end gap-2">
      <NokPicture pose="happy" size={56} />
      <View
        className="flex-1 gap-2 rounded-3xl border border-noka-primary/25 bg-noka-primary/10 px-4 py-3"
        style={{ borderBottomStartRadius: 4 }}
      >
        <AppText className="text-xs font-bold text-noka-primary">{t('player.ai_scholar.nok_says')}</AppText>
        {children}
      </View>
    </View>
  );
}
