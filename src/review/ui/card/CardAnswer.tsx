/*
 * Lays out the answer side of a card in one scroll view: the meaning first, then two groups whose
 * order depends on the form. One group holds pronunciation and definition, the other examples, a
 * link to the sibling player and the film scene. Parts without data are left out, while
 * pronunciation and the example list are always handed their props. The onboarding tour can stop
 * scrolling by touch and bring the end into view.
 */
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, View } from 'react-native';
import { enContentText, rtlPersianHostStyle, rtlPersianTextStyle } from '@/core/text/textStyles';
import { NokPicture } from '@/mascot/ui/NokPicture';
import { useIsReviewGradeCoached, useIsReviewMeaningCoached, useIsReviewSceneCoached } from '@/shell/coach/coachStore';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { AppText } from '@/shell/kit/AppText';
import { useColors } from '@/shell/theme/useColors';
import type { HeadScene } from '../../data/useHeadScene';
import type { ReviewCard } from '../../model/reviewCard';
import { useAccent } from '../accent';
import { ExampleList } from './ExampleList';
import type { CardLayout } from './layouts';
import { SceneContext } from './SceneContext';
import { SectionLabel } from './SectionLabel';
import type { ExploreSentence } from './SentenceToExplore';

/**
 * What is inherited from ExploreSentence is not used here itself: it goes on to the example list
 * and the scene, where sentences can be explored.
 */
export interface CardAnswerProps extends ExploreSentence {
  card: ReviewCard;
  form: CardLayout['answer'];
  /**
   * Null shows a dash, and both pronunciation buttons still speak.
   */
  phonetic: string | null;
  definition: string | null;
  examples: readonly string[];
  /** Null while the same clip shows among the examples. */
  scene: HeadScene | null;
  /** A scene that only the sibling player has. */
  playerLink: { title: string | null; isMissing: boolean; open: () => Promise<void> } | null;
  /**
   * The answer can be mounted before this is true. Only the scene is told about it.
   */
  isRevealed: boolean;
  onSpeak: (locale: 'en-US' | 'en-GB') => void;
  /** Beside starting the clip. */
  onScenePlay?: () => void;
  /** Room under the last line. */
  bottomMargin: number;
}

/** The other side of a card: the meaning, and all that helps to keep it. */
export function CardAnswer({ card, form, bottomMargin, onScenePlay, ...answer }: CardAnswerProps) {
  const { t } = useTranslation();
  const { scroll, isMeaningCoached, isSceneCoached, isHeld } = useTourScrolling();
  // After the named ones are taken out, explore holds just the props for exploring sentences. A
  // new prop of the card that is not named here would travel into ExampleList and SceneContext
  // too.
  const { phonetic, definition, examples, scene, playerLink, isRevealed, onSpeak, ...explore } = answer;
  // The two groups are arrays so that they can change places below; the keys let React tell their
  // members apart after the spread.
  const sounds = [
    <Phonetics key="phonetics" phonetic={phonetic} onSpeak={onSpeak} />,
    definition && (
      <View key="definition" className="gap-1.5">
        <SectionLabel>{t('review.sections.definition_en')}</SectionLabel>
        <AppText className="text-base" style={enContentText}>
          {definition}
        </AppText>
      </View>
    ),
  ];
  // The scene comes last in its group, and only when it has a playback; a scene object alone is
  // not enough.
  const places = [
    <ExampleList key="examples" cardId={card.id} examples={examples} title={t('review.examples')} {...explore} />,
    playerLink && <PlayerLink key="link" {...playerLink} />,
    scene?.playback && (
      <SceneContext
        key="scene"
        card={card}
        scene={scene}
        isRevealed={isRevealed}
        playRingActive={isSceneCoached}
        onPlay={onScenePlay}
        {...explore}
      />
    ),
  ];
  // The inline form reads meaning, sounds, places; the other forms read meaning, places, sounds.
  // Taps on words inside still work with the keyboard open, since handled touches are kept from
  // closing it.
  return (
    <ScrollView
      ref={scroll}
      scrollEnabled={!isHeld}
      keyboardShouldPersistTaps="handled"
      nestedScrollEnabled
      showsVerticalScrollIndicator={false}
      contentContainerClassName={`gap-5 ${form === 'inline' || form === 'bubble' ? 'px-1' : 'px-5'}`}
      contentContainerStyle={{ paddingBottom: bottomMargin }}
    >
      <View className="z-10">
        <Meaning text={card.meaning} form={form} />
        <OnboardingCoachArrow visible={isMeaningCoached} layout="inline" pointing="up" />
      </View>
      {form === 'inline' ? [...sounds, ...places] : [...places, ...sounds]}
    </ScrollView>
  );
}

/** What the tour speaks of stays in sight. */
function useTourScrolling() {
  // Held here rather than in CardAnswer, so that the effect below can move the list by itself.
  const scroll = useRef<ScrollView>(null);
  const isMeaningCoached = useIsReviewMeaningCoached();
  const isSceneCoached = useIsReviewSceneCoached();
  // The hook stands inside an array on purpose: joined with ||, it would be skipped whenever an
  // earlier flag is true, and the number of hooks would change between renders.
  const isHeld = [isMeaningCoached, isSceneCoached, useIsReviewGradeCoached()].includes(true);
  // Runs when the scene step begins. Scrolling from code still works while scrollEnabled is false,
  // so the hold does not get in its way. There is no animation, so the arrow's target does not
  // glide past.
  useEffect(() => {
    if (isSceneCoached) scroll.current?.scrollToEnd({ animated: false });
  }, [isSceneCoached]);
  return { scroll, isMeaningCoached, isSceneCoached, isHeld };
}

function Meaning({ text, form }: { text: string; form: CardLayout['answer'] }) {
  const { t } = useTranslation();
  const color = useAccent();
  // The inline form stands right under the word: centred, in the accent colour and without a
  // heading. Its text grows with the system's font size up to 1.15 times, so 22 becomes 25.3 at
  // most.
  if (form === 'inline') {
    return (
      <View className="items-center gap-4">
        <View className="h-0.5 w-10 rounded-full bg-noka-primary/50" />
        <View style={rtlPersianHostStyle}>
          <AppText
            maxFontSizeMultiplier={1.15}
            className="text-[22px] font-bold leading-9"
            style={rtlPersianTextStyle({ color, textAlign: 'center' })}
          >
            {text}
          </AppText>
        </View>
      </View>
    );
  }
  // Shared by the bubble and the headed form. The bubble passes no font limit of its own, while
  // the other stops growing at 1.15 times.
  const meaning = (
    <View style={rtlPersianHostStyle}>
      <AppText
        maxFontSizeMultiplier={form === 'bubble' ? undefined : 1.15}
        className="text-2xl font-bold leading-10"
        style={rtlPersianTextStyle()}
      >
        {text}
      </AppText>
    </View>
  );
  // The mascot says the meaning here, so the label stands inside the bubble and the accent colour
  // is not used.
  if (form === 'bubble') {
    return (
      <View className="flex-row items-end gap-2">
        <NokPicture pose="wink" size={52} />
        <View className="flex-1 gap-1 rounded-3xl rounded-es-md border border-noka-primary/40 bg-noka-primary/10 px-4 py-3">
          <AppText className="text-sm text-noka-text-secondary">{t('review.layouts.means')}</AppText>
          {meaning}
        </View>
      </View>
    );
  }
  // Any other form, such as the sheet or the card, gets a heading in the accent colour over the
  // text.
  return (
    <View className="gap-1">
      <AppText className="text-sm font-semibold" style={{ color }}>
        {t('review.sections.meaning')}
      </AppText>
      {meaning}
    </View>
  );
}

/**
 * With "as const" the locales keep their literal types, which onSpeak asks for; as plain strings
 * they would not fit.
 */
const ACCENTS = [
  { locale: 'en-US', label: 'review.pronunciation.us' },
  { locale: 'en-GB', label: 'review.pronunciation.uk' },
] as const;

/**
 * There is one phonetic text for both accents, so the two buttons show the same one and differ in
 * label and voice locale.
 */
function Phonetics({ phonetic, onSpeak }: Pick<CardAnswerProps, 'phonetic' | 'onSpeak'>) {
  const { t } = useTranslation();
  const { text } = useColors();
  return (
    <View className="gap-2">
      <SectionLabel>{t('review.sections.phonetics')}</SectionLabel>
      <View className="flex-row gap-2.5">
        {ACCENTS.map(({ locale, label }) => (
          <Pressable
            key={locale}
            accessibilityRole="button"
            accessibilityLabel={`${t(label)} ${t('details.actions.play')}`}
            onPress={() => onSpeak(locale)}
            className="min-h-12 flex-1 flex-row flex-wrap content-center items-center justify-center gap-x-2 rounded-2xl border border-noka-surface-outlineVariant/60 px-2 py-1 active:scale-98 active:opacity-[0.88]"
          >
            <Volume2 size={16} color={text} />
            <AppText className="text-sm font-semibold">{t(label)}</AppText>
            <AppText numberOfLines={1} className="shrink text-sm text-noka-text-secondary" style={enContentText}>
              {phonetic ?? '—'}
            </AppText>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

function PlayerLink({ title, isMissing, open }: NonNullable<CardAnswerProps['playerLink']>) {
  const { t } = useTranslation();
  const { primary } = useColors();
  // The missing note takes the place of the title. The button stays pressable, so that opening can
  // be tried again. With neither note nor title the second line is left out.
  const note = isMissing ? t('review.noka_player_missing') : title;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => void open()}
      className="flex-row items-center gap-3 rounded-2xl border border-noka-surface-outlineVariant/50 px-4 py-3 active:opacity-80"
    >
      <Clapperboard size={22} strokeWidth={1.5} color={primary} />
      <View className="flex-1 gap-0.5">
        <AppText className="text-sm font-semibold">{t('review.play_in_noka_player')}</AppText>
        {note ? (
          <AppText numberOfLines={2} className="text-xs text-noka-text-secondary">
            {note}
          </AppText>
        ) : null}
      </View>
    </Pressable>
  );
}
