/*
 * Opens the lesson with the concept's title, its formula, its examples and an explanation, all
 * taken from the context it is given. It reads nothing from the server and keeps no state; the
 * only way on is the button, which calls onContinue. Title and explanation follow the interface
 * language, while an example shows its English and, below it, its Persian where there is one.
 * Parts without content are left out, heading included.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';
import { enContentText, faContentText, ltrCenterText, pickGrammarDescription } from '@/core/text/textStyles';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton } from '@/shell/kit/GoldButton';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import type { GrammarItemContext } from '../../model/itemContext';
import { GrammarPanel, GrammarSectionTitle } from '../GrammarPanel';
import { GrammarEyebrow } from './GrammarEyebrow';

interface GrammarItemTheoryStepProps {
  context: GrammarItemContext;
  onContinue: () => void;
}

/** The concept's pattern, before it is met in films. */
export function GrammarItemTheoryStep({ context, onContinue }: GrammarItemTheoryStepProps) {
  const { t } = useTranslation();
  const { isRtl, contentText } = useGrammarUiText();
  const theme = useGrammarItemTheme();
  // Can come back empty, in which case the paragraph is not drawn. The style comes with the text,
  // because it has to suit the language that was picked.
  const explanation = pickGrammarDescription(isRtl, context.explanationFa, context.explanationEn);
  // Curated examples win. Without them the context's own sentence serves as a list of one, with an
  // empty translation that hides the second line; without that too, the list is empty and the
  // section goes.
  const examples =
    context.curatedExamples.length > 0
      ? context.curatedExamples
      : context.exampleEn
        ? [{ en: context.exampleEn, fa: '' }]
        : [];
  // The button stands outside the scroll view, so it stays in reach however long the theory is.
  // The heading over the examples goes by their number: one gets the singular label, two or more
  // the plural.
  return (
    <View className="flex-1 gap-4">
      <ScrollView className="flex-1" contentContainerClassName="gap-4 pb-2" showsVerticalScrollIndicator={false}>
        <GrammarEyebrow isGold>{t('grammar_item.theory_formula_label')}</GrammarEyebrow>
        <AppText accessibilityRole="header" className="text-[28px] font-extrabold leading-9" style={contentText}>
          {isRtl ? context.titleFa : context.title}
        </AppText>
        <View
          className="rounded-2xl border px-4 py-5"
          style={{
            backgroundColor: theme.goldTint,
            borderColor: theme.goldTintBorder,
            boxShadow: `0 0 18px ${theme.goldGlow}`,
          }}
        >
          <AppText
            style={[ltrCenterText, { color: theme.gold, fontSize: 18, fontFamily: 'monospace', fontWeight: '700' }]}
          >
            {context.formula}
          </AppText>
        </View>
        {examples.length > 0 && (
          <View className="gap-2">
            <GrammarSectionTitle>
              {t(examples.length > 1 ? 'grammar_item.theory_examples_label' : 'grammar_item.theory_example_label')}
            </GrammarSectionTitle>
            {examples.map(({ en, fa }, index) => (
              <GrammarPanel key={index}>
                <AppText className="text-base font-semibold" style={enContentText}>
                  {en}
                </AppText>
                {fa !== '' && (
                  <AppText className="text-sm" style={[faContentText, { color: theme.textMuted }]}>
                    {fa}
                  </AppText>
                )}
              </GrammarPanel>
            ))}
          </View>
        )}
        {explanation && (
          <AppText className="text-base leading-7" style={[explanation.style, { color: theme.textSecondary }]}>
            {explanation.text}
          </AppText>
        )}
      </ScrollView>
      <GoldButton label={t('grammar_item.continue')} onPress={onContinue} />
    </View>
  );
}
