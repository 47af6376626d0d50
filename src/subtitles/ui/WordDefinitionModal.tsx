import { useEffect, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { perfSpanEnd } from '@/core/perf';
import { useIsAddToLeitnerCoached } from '@/shell/coach/coachStore';
import { SheetCoachMark } from '@/shell/coach/SheetCoachMark';
import { SheetHandleLabel } from '@/shell/kit/sheetParts';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';
import { useSelectedSubtitleEntity, useWordSheetOpen } from '../data/wordSheetStore';
import type { AddedWordKeys } from '../model/savedWordMarks';
import { LookupSheet } from './LookupSheet';
import { WordSheetContent, type WordSheetActions } from './wordSheet/WordSheetContent';

interface WordDefinitionModalProps extends WordSheetActions {
  /** The learner closed the sheet. */
  onClose: () => void;
  /** Words that are flashcards already. */
  addedWordKeys?: AddedWordKeys;
  overlayContent?: ReactNode;
}

/** The word sheet. It shows what the word-sheet store holds; what its buttons do is up to the screen that mounts it. */
export function WordDefinitionModal({ onClose, overlayContent, ...content }: WordDefinitionModalProps) {
  const { t } = useTranslation();
  const open = useWordSheetOpen();
  const entity = useSelectedSubtitleEntity();
  const isCoached = useIsAddToLeitnerCoached();
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  useEffect(() => {
    if (open) perfSpanEnd('tap_to_popup');
  }, [open]);
  return (
    <SheetHandleLabel value={t('player.modal.word_detail')}>
      <LookupSheet
        open={open}
        onClose={onClose}
        // The caption must not cover the meaning.
        snapPoints={isCoached ? ['90%'] : ['60%', '90%']}
        dismissible={!isCoached}
        coachMark={<SheetCoachMark target="addToLeitner" themeColors={themeColors} placement="aboveFooter" />}
        overlayContent={overlayContent}
      >
        <WordSheetContent entity={entity} {...content} />
      </LookupSheet>
    </SheetHandleLabel>
  );
}
