/*
 * Holds the two pages that can follow the learner's guesses: one for guesses that could not be
 * sent, with a retry, and one for guesses that are in, with the way on to learning. Neither keeps
 * state of its own; both read the mission run and act through it, by run.retry or by setting the
 * mission's step.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { faContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { PathGlass } from '../kit/PathGlass';
import { PathNote } from '../kit/PathNote';
import { MissionPage } from './MissionPage';
import type { MissionRun } from './useMission';

/** The guesses could not be sent: they wait on the device. */
export function GuessesKept({ run }: { run: MissionRun }) {
  const { t } = useTranslation();
  const { textPrimary, textSecondary } = usePathTheme();
  return (
    <MissionPage run={run} footer={<RaisedButton label={t('path.retry')} withPlayIcon={false} onPress={run.retry} />}>
      <View style={styles.message}>
        <AppText accessibilityRole="header" className="text-[18px] font-extrabold" style={{ color: textPrimary }}>
          {t('path.preRetryTitle')}
        </AppText>
        <AppText className="text-[14px] leading-6" style={{ color: textSecondary }}>
          {t('path.preRetryBody')}
        </AppText>
      </View>
    </MissionPage>
  );
}

/** The guesses are in. What was right comes out after practice. */
export function GuessesLocked({ run }: { run: MissionRun }) {
  const { t } = useTranslation();
  const { gold, textPrimary } = usePathTheme();
  // The scene text may be missing or empty. It is tested with a ternary that ends in null, because
  // an empty string left over from && would be a bare string outside a text element, which React
  // Native does not accept.
  const { attempt, nodeType, sceneContext, setStep } = run.mission;
  // Without an attempt the count is 0. It is passed to the text twice: count lets i18next choose
  // the plural form, and value is the figure to print.
  const count = attempt?.preQuestions.length ?? 0;
  // For an assessment the footer is false and shows no button, so this page offers such a mission
  // no step to learning.
  return (
    <MissionPage
      run={run}
      footer={
        nodeType !== 'assessment' && <RaisedButton label={t('path.continueToLearn')} onPress={() => setStep('learn')} />
      }
    >
      <PathNote
        nok="thinking"
        title={t('path.noka.guessLockedTitle')}
        text={t('path.noka.guessLockedBody', { count, value: count })}
      />
      {sceneContext ? (
        <PathGlass style={styles.scene}>
          <AppText className="text-[12px] font-bold" style={{ color: gold }}>
            {t('path.sceneContext')}
          </AppText>
          <AppText className="text-[14px] leading-6" style={[faContentText, { color: textPrimary }]}>
            {sceneContext}
          </AppText>
        </PathGlass>
      ) : null}
    </MissionPage>
  );
}

const styles = StyleSheet.create({
  message: { gap: 8, paddingVertical: 24 },
  scene: { gap: 6, padding: 14, borderRadius: 18 },
});
