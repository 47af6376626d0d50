import { useTranslation } from 'react-i18next';
import { CoachMark } from '@/shell/coach/CoachMark';
import { WhileInFront } from '@/shell/routing/WhileInFront';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import type { PlayerWordActions } from '@/subtitles/data/playerWordActions';
import type { AddedWordKeys } from '@/subtitles/model/savedWordMarks';
import { WordSheets } from '@/subtitles/ui/WordSheets';
import { SwipeTranslateHint } from './SwipeTranslateHint';
import { useSwipeHint } from './useSwipeHint';

interface FilmWordsProps {
  words: PlayerWordActions;
  isSavingCard: boolean;
  addedWordKeys: AddedWordKeys;
  themeColors: PlayerChrome;
  /** A learner who watches a whole film upright may be shown that phrases can be dragged across. */
  mayHint: boolean;
  isPlaying: boolean;
}

/** What opens over the film when a word or a phrase of it is asked about. */
export function FilmWords({ words, isSavingCard, addedWordKeys, themeColors, mayHint, isPlaying }: FilmWordsProps) {
  const { t } = useTranslation();
  const isHintShown = useSwipeHint({ isEligible: mayHint, isPlaying });
  return (
    <WhileInFront>
      <WordSheets words={words} isSavingCard={isSavingCard} addedWordKeys={addedWordKeys} />
      <CoachMark
        visible={isHintShown}
        label={t('onboarding.swipeOptionalHint')}
        placement="aboveSubtitles"
        themeColors={themeColors}
      />
      <SwipeTranslateHint visible={isHintShown} themeColors={themeColors} />
    </WhileInFront>
  );
}
