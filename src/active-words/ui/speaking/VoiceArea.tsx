/*
 * Shows one spoken answer through its whole course, driven by the `phase` of the speech input it
 * is given. The orb starts and stops listening, the bars follow the level until the phase is done,
 * and the box above shows the text as it comes in. Recognised and hand-edited text live in the
 * same `speech` object, so there is no second copy to keep in step. Whether the text is being
 * edited is the parent's decision; the pencil only asks for it.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import { useTranslation } from 'react-i18next';
import { Pressable, useWindowDimensions, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { AnswerInput } from '../AnswerInput';
import { TranscriptText } from '../TranscriptText';
import type { SpeechInput } from './useSpeechInput';
import { VoiceBars } from './VoiceBars';
import { VoiceOrb } from './VoiceOrb';

/** Lower ones have no room for both the question and tall bars. */
const SMALL_PHONE = 700;

interface VoiceAreaProps {
  speech: SpeechInput;
  /** The word to be used. */
  word: string;
  /** The learner puts the text right by hand. */
  isEditing: boolean;
  /**
   * Called by the pencil, which is there only in the done phase; the parent must then set
   * `isEditing`.
   */
  onEdit: () => void;
}

/** Where the learner speaks an answer and sees what was understood. */
export function VoiceArea({ speech, word, isEditing, onEdit }: VoiceAreaProps) {
  const { t } = useTranslation();
  const { danger, textMuted } = useGrammarItemTheme();
  const { phase, level } = speech;
  // A window 667 high gets bars of 36. At 700 or more undefined is passed, which lets `VoiceBars`
  // use its own default of 60.
  const { height } = useWindowDimensions();
  const isListening = phase === 'listening';
  const isDone = phase === 'done';
  // A press on the orb stops only while listening; in any other phase, done included, it calls
  // start. The promise from start is dropped on purpose with void, so its outcome is seen here
  // only through `phase` and `error`.
  return (
    <View className="items-center gap-3">
      <Transcript {...{ speech, word, isEditing, onEdit }} />
      {!isDone && <VoiceBars level={level} active={isListening} height={height < SMALL_PHONE ? 36 : undefined} />}
      <VoiceOrb
        phase={phase}
        level={level}
        halo={false}
        size={isDone ? 60 : 76}
        accessibilityLabel={t(isListening ? 'active_words.mic_listening' : 'active_words.mic_start')}
        onPress={() => (isListening ? speech.stop() : void speech.start())}
      />
      <View accessibilityLiveRegion="polite">
        <AppText className="text-center text-sm leading-6" style={{ color: speech.error ? danger : textMuted }}>
          {t(`active_words.${statusOf(speech)}`)}
        </AppText>
      </View>
    </View>
  );
}

function Transcript({ speech, word, isEditing, onEdit }: VoiceAreaProps) {
  const { t } = useTranslation();
  const { borderMuted, surface, textMuted } = useGrammarItemTheme();
  const { phase, text, correctedIndexes } = speech;
  // Editing comes before the phase, and each change goes straight to `speech.setText`, so leaving
  // the editor needs no save step.
  if (isEditing) {
    return (
      <AnswerInput
        autoFocus
        multiline
        value={text}
        onChangeText={speech.setText}
        accessibilityLabel={t('active_words.your_answer')}
        textAlignVertical="top"
        className="min-h-24 self-stretch"
        style={{ writingDirection: 'ltr' }}
      />
    );
  }
  // The pencil is placed absolutely and takes no room itself, hence the deeper bottom padding in
  // the done phase; without it the last line of text could run beneath the icon.
  return (
    <View
      className={`min-h-24 justify-center self-stretch rounded-2xl border px-4 pt-4 ${phase === 'done' ? 'pb-10' : 'pb-4'}`}
      style={{ backgroundColor: surface, borderColor: borderMuted }}
    >
      {text ? (
        <TranscriptText
          text={text}
          target={word}
          corrected={correctedIndexes}
          live={phase === 'listening' || phase === 'settling'}
        />
      ) : (
        <AppText className="text-center text-sm leading-6" style={{ color: textMuted }}>
          {t('active_words.speak_hint', { word })}
        </AppText>
      )}
      {phase === 'done' && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('active_words.mic_edit_hint')}
          hitSlop={10}
          onPress={onEdit}
          className="absolute bottom-2 end-2 size-8 items-center justify-center active:opacity-60"
        >
          <Pencil size={16} color={textMuted} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * Endings of `active_words.` translation keys, one for each error the speech input can report.
 */
const ERRORS = {
  permission: 'mic_permission',
  mic: 'mic_error',
  empty: 'mic_empty',
  interrupted: 'mic_interrupted',
} as const;

/**
 * Starting and settling share one text, so the learner sees both as the same short wait.
 */
const PHASES = {
  listening: 'mic_listening',
  starting: 'mic_settling',
  settling: 'mic_settling',
  correcting: 'mic_correcting',
  done: 'mic_edit_hint',
  idle: 'mic_start',
} as const;

/**
 * The order is the priority: an error hides everything else, and a loading model hides the server
 * notice. Listening with both `modelLoading` and the server engine therefore gives
 * `mic_model_loading`. Outside listening neither of those two is looked at.
 */
function statusOf({ error, phase, modelLoading, engine }: SpeechInput) {
  if (error) return ERRORS[error];
  if (phase === 'listening' && modelLoading) return 'mic_model_loading';
  if (phase === 'listening' && engine === 'server') return 'mic_server_only';
  return PHASES[phase];
}
