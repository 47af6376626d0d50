import Sparkles from 'lucide-react-native/icons/sparkles';
import { useImperativeHandle, useRef, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { enContentText } from '@/core/text/textStyles';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { APP_FONT_LATIN } from '@/shell/theme/appFonts';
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
  onDismiss: () => void;
}

/** The sentences of a card, to read in peace and to have explained. */
export function ExampleBottomSheet({ ref, examples, scene, ...actions }: ExampleBottomSheetProps) {
  const { t } = useTranslation();
  const sheet = useRef<AppBottomSheetHandle>(null);
  const toExplain = useRef<string | null>(null);
  const bottom = Math.max(useSafeAreaInsets().bottom, 16);
  useImperativeHandle(ref, () => ({
    present: () => sheet.current?.present(),
    dismiss: () => sheet.current?.dismiss(),
  }));
  const explain = (sentence: string) => {
    toExplain.current = sentence;
    sheet.current?.dismiss();
  };
  const takeLeave = () => {
    actions.onDismiss();
    const sentence = toExplain.current;
    toExplain.current = null;
    if (sentence) requestAnimationFrame(() => actions.onExplainExample(sentence));
  };
  return (
    <AppBottomSheet
      ref={sheet}
      title={t('review.example_sheet.title')}
      snapPoints={SNAP_POINTS}
      enableDynamicSizing={false}
      scrollable
      scrollContentContainerStyle={{ paddingHorizontal: 20, paddingBottom: bottom, gap: 12 }}
      onDismiss={takeLeave}
    >
      {scene?.playback && (
        <View className="overflow-hidden rounded-2xl border border-noka-surface-outlineVariant/50">
          <SceneClipSurface scene={scene} />
        </View>
      )}
      {examples.length === 0 && (
        <View className="rounded-2xl border border-noka-surface-outlineVariant/50 px-5 py-8">
          <AppText className="text-center text-sm text-noka-text-secondary">{t('review.example_sheet.empty')}</AppText>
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
    </AppBottomSheet>
  );
}

interface ExampleProps {
  number: number;
  sentence: string;
  onWordPress: (word: string) => void;
  onExplain: () => void;
}

function Example({ number, sentence, onWordPress, onExplain }: ExampleProps) {
  const { t } = useTranslation();
  const { textSecondary } = useColors();
  const accent = useAccent();
  const label = t('review.example_sheet.explain_with_ai');
  return (
    <View
      className="gap-2 rounded-2xl border border-noka-surface-outlineVariant/50 px-4 py-3"
      style={{ direction: 'ltr' }}
    >
      <View className="flex-row items-center justify-between">
        <AppText className="text-xs text-noka-text-secondary" style={[enContentText, { fontFamily: APP_FONT_LATIN }]}>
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
