/*
 * Draws one saved word as a pressable line and, when open, its details. The row keeps no state of
 * its own: a press only passes the card's id to a callback, and the change comes back through the
 * props. One flag, selecting, decides which callback is called, which accessibility role and state
 * are announced, and whether details can appear at all. The details take the same card and turn it
 * into actions: speaking the word, opening its detail screen, or playing the video it came from.
 */
import { useRouter } from 'expo-router';
import Check from 'lucide-react-native/icons/check';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Info from 'lucide-react-native/icons/info';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { StartWatchSessionDtoSource } from '@/api/model/startWatchSessionDtoSource';
import { speakWord } from '@/core/speech/speakWord';
import { enContentText, enUiText, scriptUiTextStyle } from '@/core/text/textStyles';
import { wordDetailHref } from '@/dictionary/model/wordDetailParams';
import { playerHref } from '@/player/model/playerHref';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';
import { useColors } from '@/shell/theme/useColors';
import { sceneStartSeconds } from '../../model/cardTimes';
import type { LeitnerWordRow } from '../../model/leitnerWord';
import { LEITNER_LEVEL_DOT } from '../levelDot';
import { useReviewLine } from '../useReviewLine';

interface WordRowProps {
  row: LeitnerWordRow;
  /**
   * Has no effect while selecting is true: an open row closes when selection starts and opens
   * again afterwards if this is still true.
   */
  expanded: boolean;
  /**
   * Called only while selecting is false; the same press goes to onSelect otherwise.
   */
  onToggle: (id: string) => void;
  /** Makes the row a check box. */
  selecting: boolean;
  /**
   * Counts only together with selecting, for the tint as well as the check box, so a value left at
   * true marks nothing once selection is over.
   */
  selected: boolean;
  onSelect: (id: string) => void;
}

/** One card of the saved words: its word and meaning, and below them, once pressed, what can be done with it. */
export function WordRow({ row, expanded, onToggle, selecting, selected, onSelect }: WordRowProps) {
  const { t } = useTranslation();
  const { word, translation } = row;
  // The name of the level goes only into the accessibility label. On screen the level is just the
  // color of the dot, which a screen reader could not convey.
  const level = t(`learn.boxes.${row.level}`);
  return (
    <View
      className={`border-b border-noka-surface-outlineVariant/40 px-5 ${selecting && selected ? 'bg-noka-primary/10' : ''}`}
    >
      <Pressable
        accessibilityRole={selecting ? 'checkbox' : 'button'}
        accessibilityLabel={t('leitner_words.row_accessibility', { word, translation, level })}
        {...(selecting ? { 'aria-checked': selected } : { 'aria-expanded': expanded })}
        onPress={() => (selecting ? onSelect(row.id) : onToggle(row.id))}
        className="min-h-14 flex-row items-center gap-3 py-2 active:opacity-60"
      >
        {selecting && <CheckBox isChecked={selected} />}
        <View className="size-2.5 rounded-full" style={{ backgroundColor: LEITNER_LEVEL_DOT[row.level] }} />
        <AppText numberOfLines={1} style={enUiText} className="max-w-[60%] shrink-0 text-base font-semibold">
          {word}
        </AppText>
        <AppText
          numberOfLines={1}
          style={scriptUiTextStyle(translation)}
          className="flex-1 text-end text-sm text-noka-text-secondary"
        >
          {translation}
        </AppText>
      </Pressable>
      {expanded && !selecting && <WordRowDetails row={row} />}
    </View>
  );
}

/**
 * Only a picture of the state: it handles no press, because the Pressable around it takes the
 * press for the whole line and carries the checked state.
 */
function CheckBox({ isChecked }: { isChecked: boolean }) {
  return (
    <View
      className={`size-6 items-center justify-center rounded-lg border ${isChecked ? 'border-noka-primary bg-noka-primary' : 'border-noka-surface-outlineVariant'}`}
    >
      {isChecked && <Check size={16} strokeWidth={3} color="#0a1628" />}
    </View>
  );
}

/**
 * Mounted only while the row is open and not being selected, so closed rows in a long list do not
 * run these hooks.
 */
function WordRowDetails({ row }: { row: LeitnerWordRow }) {
  const { t } = useTranslation();
  const router = useRouter();
  // The icons take their color as a value, so the theme's colors are read here instead of being
  // set through class names.
  const { text, primary } = useColors();
  const reviewLine = useReviewLine();
  // The sentence and the video are optional: without a sentence the quotation is left out, and
  // without a video id there is no chip for watching.
  const { word, translation, pos, context_sentence: sentence, video_id: videoId } = row;
  // The id is a parameter because videoId may still be missing at this point; the chip that calls
  // this exists only once the id has been checked. The start time is worked out from the card at
  // the moment of the press.
  const watch = (id: string) =>
    router.push(playerHref(id, StartWatchSessionDtoSource.other, { startAtSeconds: sceneStartSeconds(row) }));
  return (
    <View className="gap-3 pb-4">
      {sentence ? (
        <AppText style={enContentText} className="text-[15px] leading-6">
          {`“${sentence}”`}
        </AppText>
      ) : null}
      <AppText className="text-sm text-noka-text-secondary">{reviewLine(row)}</AppText>
      <View className="flex-row flex-wrap gap-2">
        <Chip
          label={t('leitner_words.pronounce')}
          leading={<Volume2 size={16} color={text} />}
          onPress={() => void speakWord(word, 'en-US', t('player.pronunciation.unavailable'))}
        />
        <Chip
          label={t('leitner_words.word_details')}
          leading={<Info size={16} color={text} />}
          onPress={() => router.push(wordDetailHref(word, { translationFa: translation, pos }))}
        />
        {videoId && (
          <Chip
            isSelected
            label={t('leitner_words.watch_scene')}
            leading={<Clapperboard size={16} color={primary} />}
            onPress={() => watch(videoId)}
          />
        )}
      </View>
    </View>
  );
}
