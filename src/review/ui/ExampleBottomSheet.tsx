/*
 * Shows a card's example sentences in a bottom sheet, under its clip if there is one, and lets the
 * learner tap a word or ask for an explanation. The parent opens and closes it through the ref.
 * Closing has two steps: first the sheet is told to close, then, once it reports that it has gone,
 * its content is unmounted. A sentence to be explained waits in a ref between the two, so that its
 * explanation starts only after the second step.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { enContentText } from '@/core/text/textStyles';
import type { AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { ReadySheet } from '@/shell/kit/ReadySheet';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useColors } from '@/shell/theme/useColors';
import { ClickableSentence } from '@/subtitles/ui/ClickableSentence';
import type { HeadScene } from '../data/useHeadScene';
import { useAccent } from './accent';
import { SceneClipSurface } from './SceneClipSurface';

const SNAP_POINTS = ['72%', '92%'];
const { primary, primaryFixed, primaryDim } = nokaPalette.shared;

interface ExampleBottomSheetProps {
  ref: Ref<AppBottomSheetHandle>;
  examples: readonly string[];
  /** The card's clip stands above the sentences. */
  scene: HeadScene | null;
  onWordPress: (word: string, sentence: string) => void;
  /** Called once the sheet has gone: the explanation has a sheet of its own. */
  onExplainExample: (sentence: string) => void;
  /**
   * Called as soon as closing begins, before the sheet has gone, and also when it closes for an
   * explanation.
   */
  onDismiss: () => void;
}

/** The sentences of a card, to read in peace and to have explained. The sheet of a word that is tapped rises over it. */
export function ExampleBottomSheet({ ref, examples, scene, ...actions }: ExampleBottomSheetProps) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  // Outlives isOpen: the sheet stays mounted while it closes, or it would vanish at once and never
  // report that it has gone.
  const [isNeeded, setIsNeeded] = useState(false);
  // The sentence chosen for an explanation; null when the sheet is simply closed.
  const toExplain = useRef<string | null>(null);
  // At least 16 below the content: an inset of 34 stays 34, one of 0 becomes 16.
  const bottom = Math.max(useSafeAreaInsets().bottom, 16);
  // The one way out, shared by the sheet itself, the parent's dismiss and the explain button.
  const close = () => {
    setIsOpen(false);
    actions.onDismiss();
  };
  // Set before the early return below, so the parent can call present while nothing is drawn.
  useImperativeHandle(ref, () => ({
    present() {
      setIsNeeded(true);
      setIsOpen(true);
    },
    dismiss: close,
  }));
  const explain = (sentence: string) => {
    // Stored before closing, as takeLeave reads it afterwards.
    toExplain.current = sentence;
    close();
  };
  const takeLeave = () => {
    setIsNeeded(false);
    const sentence = toExplain.current;
    // Emptied at once, or the next plain closing would ask for the same explanation again.
    toExplain.current = null;
    // Put off to the next frame, so that the request to unmount this sheet goes ahead of whatever
    // the parent opens.
    if (sentence) requestAnimationFrame(() => actions.onExplainExample(sentence));
  };
  // Until the first present, and again after each closing, neither the clip nor the sentences are
  // mounted.
  if (!isNeeded) return null;
  return (
    <ReadySheet
      open={isOpen}
      title={t('review.example_sheet.title')}
      snapPoints={SNAP_POINTS}
      padding={{ paddingHorizontal: 20, paddingBottom: bottom }}
      onClose={close}
      onGone={takeLeave}
    >
      <View className="gap-3">
        {scene?.playback && (
          <View className="overflow-hidden rounded-2xl border border-noka-surface-outlineVariant/50">
            <SceneClipSurface scene={scene} />
          </View>
        )}
        {examples.length === 0 && (
          <View className="rounded-2xl border border-noka-surface-outlineVariant/50 px-5 py-8">
            <AppText className="text-center text-sm text-noka-text-secondary">
              {t('review.example_sheet.empty')}
            </AppText>
          </View>
        )}
        {examples.map((sentence, index) => (
          <Example
            key={`${index}-${sentence.slice(0, 24)}`}
            number={index + 1}
            sentence={sentence}
            onWordPress={(word) => actions.onWordPress(word, sentence)}
            onExplain={() => explain(sentence)}
          />
        ))}
      </View>
    </ReadySheet>
  );
}

interface ExampleProps {
  number: number;
  sentence: string;
  onWordPress: (word: string) => void;
  onExplain: () => void;
}

/**
 * One numbered sentence with its explain button. The box is laid out from left to right even where
 * the app runs from right to left. Its callbacks need no sentence for the explanation, since the
 * parent has bound it already.
 */
function Example({ number, sentence, onWordPress, onExplain }: ExampleProps) {
  const { t } = useTranslation();
  const { textSecondary } = useColors();
  const accent = useAccent();
  // Both the button's visible text and what a screen reader says.
  const label = t('review.example_sheet.explain_with_ai');
  return (
    <View
      className="gap-2 rounded-2xl border border-noka-surface-outlineVariant/50 px-4 py-3"
      style={{ direction: 'ltr' }}
    >
      <View className="flex-row items-center justify-between">
        <AppText keepsLatinDigits className="text-xs text-noka-text-secondary" style={enContentText}>
          {number}
        </AppText>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={label}
          hitSlop={8}
          onPress={onExplain}
          className="flex-row items-center gap-1.5 rounded-full border px-3 py-1.5 active:opacity-80"
          style={{ borderColor: primary, backgroundColor: primaryFixed }}
        >
          <Sparkles size={14} color={primaryDim} />
          <AppText className="text-xs font-semibold" style={{ color: primaryDim }}>
            {label}
          </AppText>
        </Pressable>
      </View>
      <ClickableSentence
        sentence={sentence}
        onWordPress={onWordPress}
        wordStyle={{ color: accent, textDecorationColor: primary }}
        punctuationStyle={{ color: textSecondary }}
      />
    </View>
  );
}
