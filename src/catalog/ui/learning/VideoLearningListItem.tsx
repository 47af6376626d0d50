/*
 * Renders a learning item as a card in the colours of its category: the phrase, a meaning, the
 * line it comes from, and the actions that suit it. Grammar items may lead to a concept, while all
 * others can be heard in two voices and put on a flashcard; the scene can be watched for both. The
 * card keeps no state about saving or playing, which arrive as props, and hands the whole item
 * back in each callback. Only the meaning may need a lookup, which useMeaning makes.
 */
import { useQuery } from '@tanstack/react-query';
import Bookmark from 'lucide-react-native/icons/bookmark';
import BookmarkCheck from 'lucide-react-native/icons/bookmark-check';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { formatSceneTimestamp } from '@/core/text/clocks';
import { enContentText, enUiText, faContentText } from '@/core/text/textStyles';
import { wordDetailsQuery } from '@/dictionary/data/wordQueries';
import { AppText } from '@/shell/kit/AppText';
import { useIsDark } from '@/shell/theme/useIsDark';
import { learningCategoryAccent } from '../../model/learningCategories';
import type { VideoLearningItem } from '../../model/learningItems';
import { PlayGlyph } from '../PlayGlyph';

/**
 * The tag goes to onSpeak as it is; the chip itself knows only its label.
 */
type Voice = 'en-US' | 'en-GB';

interface VideoLearningListItemProps {
  item: VideoLearningItem;
  /** Its scene is shown. */
  isActive: boolean;
  /** Its phrase is on a flashcard. */
  isInLeitner: boolean;
  /**
   * While this is false no lookup starts, and an item without a meaning of its own normally shows
   * none.
   */
  isDictionaryReady: boolean;
  onWatchScene: (item: VideoLearningItem) => void;
  /**
   * One callback both adds and removes. The card only changes its icon, fill and label by
   * isInLeitner, so the caller has to decide which of the two is meant.
   */
  onToggleSaved: (item: VideoLearningItem) => void;
  onSpeak: (item: VideoLearningItem, voice: Voice) => void;
  onOpenConcept: (item: VideoLearningItem) => void;
}

/** One thing that a video teaches, with the line it stands in. */
export function VideoLearningListItem({
  item,
  isActive,
  isInLeitner,
  isDictionaryReady,
  onWatchScene,
  onToggleSaved,
  onSpeak,
  onOpenConcept,
}: VideoLearningListItemProps) {
  const { t } = useTranslation();
  const isDark = useIsDark();
  // The accent depends on the theme as well as the category, so it is worked out on each render
  // and passed on to the chips.
  const accent = learningCategoryAccent(item.category, isDark);
  // Null when there is nothing to show, and the line is then left out. Otherwise the text comes
  // with its own style, because it may be Persian or English.
  const meaning = useMeaning(item, isDictionaryReady);
  // Splits the actions: grammar gets no voices and no bookmark, and its concept button appears
  // only if the item has a conceptKey.
  const isGrammar = item.category === 'grammar';
  return (
    <View
      className="gap-2 rounded-2xl p-4"
      style={{
        backgroundColor: accent.bg,
        borderColor: isActive ? accent.text : accent.border,
        borderWidth: isActive ? 2 : 1,
        padding: isActive ? 15 : 16, // the thicker border moves nothing
      }}
    >
      <AppText numberOfLines={2} className="text-lg font-bold" style={{ color: accent.text }}>
        {item.phrase}
      </AppText>
      {meaning && (
        <AppText numberOfLines={3} className="text-sm leading-[22px]" style={meaning.style}>
          {meaning.text}
        </AppText>
      )}
      {item.contextSentence ? (
        <AppText numberOfLines={2} className="text-xs leading-[18px] text-noka-text-secondary" style={enUiText}>
          {item.contextSentence}
        </AppText>
      ) : null}
      {!isGrammar && (
        <View className="flex-row gap-2">
          <VoiceChip label={t('review.pronunciation.us')} color={accent} onPress={() => onSpeak(item, 'en-US')} />
          <VoiceChip label={t('review.pronunciation.uk')} color={accent} onPress={() => onSpeak(item, 'en-GB')} />
        </View>
      )}
      <View className="flex-row items-center gap-2 pt-1">
        <View className="me-auto rounded-full bg-noka-text-secondary/10 px-2.5 py-1">
          <AppText keepsLatinDigits className="text-xs" style={{ color: accent.text }}>
            {t('details.learning.scene_at', { time: formatSceneTimestamp(item.startMs / 1000) })}
          </AppText>
        </View>
        {isGrammar && item.conceptKey && (
          <Pressable
            accessibilityRole="button"
            onPress={() => onOpenConcept(item)}
            className="rounded-full border px-3.5 py-2 active:opacity-80"
            style={{ borderColor: accent.border }}
          >
            <AppText className="text-[13px] font-semibold" style={{ color: accent.text }}>
              {t('grammar_roadmap.view_concept')}
            </AppText>
          </Pressable>
        )}
        {!isGrammar && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t(
              isInLeitner ? 'details.learning.remove_from_leitner' : 'details.learning.add_to_leitner',
            )}
            aria-selected={isInLeitner}
            hitSlop={6}
            onPress={() => onToggleSaved(item)}
            className="size-9 items-center justify-center rounded-full border active:opacity-80"
            style={{ borderColor: accent.border, backgroundColor: isInLeitner ? accent.border : undefined }}
          >
            {isInLeitner ? <BookmarkCheck size={18} color={accent.text} /> : <Bookmark size={18} color={accent.text} />}
          </Pressable>
        )}
        <Pressable
          accessibilityRole="button"
          onPress={() => onWatchScene(item)}
          className="flex-row items-center gap-1.5 rounded-full px-3.5 py-2 active:opacity-80"
          style={{ backgroundColor: accent.border }}
        >
          <PlayGlyph size={13} color={accent.text} />
          <AppText className="text-[13px] font-semibold" style={{ color: accent.text }}>
            {t('details.learning.watch_scene')}
          </AppText>
        </Pressable>
      </View>
    </View>
  );
}

interface VoiceChipProps {
  label: string;
  /**
   * Only the two colours that the chip uses. The full accent fits here too, since TypeScript
   * compares shapes.
   */
  color: { border: string; text: string };
  onPress: () => void;
}

/**
 * The visible label names just the variety of English, so the spoken one adds what the button
 * does.
 */
function VoiceChip({ label, color, onPress }: VoiceChipProps) {
  const { t } = useTranslation();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${label} ${t('details.learning.pronounce')}`}
      hitSlop={6}
      onPress={onPress}
      className="flex-row items-center gap-1.5 rounded-full border bg-noka-text-secondary/8 px-3 py-1.5 active:opacity-80"
      style={{ borderColor: color.border }}
    >
      <Volume2 size={14} color={color.text} />
      <AppText className="text-xs font-semibold" style={{ color: color.text }}>
        {label}
      </AppText>
    </Pressable>
  );
}

/** The item's own meaning; the dictionary helps out with single words. */
function useMeaning({ phrase, meaningFa, meaningEn }: VideoLearningItem, isDictionaryReady: boolean) {
  // Trimming turns a meaning made of spaces into an empty string, which then counts as missing and
  // lets the English one take over.
  const persian = meaningFa?.trim();
  const own = persian || meaningEn?.trim();
  // The condition covers both tests: an own meaning, or a space inside the phrase, leaves the word
  // empty. 'cake' without a meaning is looked up; 'give up' is not.
  const word = own || /\s/.test(phrase.trim()) ? '' : phrase.trim();
  // The hook runs even for an empty word, since hooks may not be skipped; enabled is what holds
  // back the request. For the same reason the early return for an own meaning has to stay below
  // this line.
  const { data: details } = useQuery({ ...wordDetailsQuery(word), enabled: isDictionaryReady && word !== '' });
  if (own) return { text: own, style: persian ? faContentText : enContentText };
  // A query that is switched off can still return cached data, so the word is tested again before
  // its details are used.
  const found = word && details?.faTranslation?.trim();
  // The dictionary supplies only a Persian translation here, hence the fixed style. While the
  // lookup is pending, or if it finds nothing, the result is null.
  return found ? { text: found, style: faContentText } : null;
}
