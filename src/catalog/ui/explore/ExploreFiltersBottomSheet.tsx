/*
 * Draws a bottom sheet of filter pills that edits a private draft of the explore filters and hands
 * it back in one piece. The parent opens the sheet through a ref and passes the filters in force;
 * a tap on a pill changes the draft and nothing outside the sheet. The footer button sends the
 * draft through onApply and closes the sheet, while the header's button calls onClearAll and
 * closes it too. The sections share one pill builder, so what is lit and what is sent come from
 * the same draft record.
 */
import { BottomSheetFooter, type BottomSheetFooterProps } from '@gorhom/bottom-sheet';
import { useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ContentGenre } from '@/api/model/contentGenre';
import { VideoAgeRating } from '@/api/model/videoAgeRating';
import { DirectionView } from '@/shell/direction/DirectionView';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { MainButton } from '@/shell/kit/MainButton';
import { EXPLORE_LEVELS, EXPLORE_SORTS, type ExploreFilterDraft, exploreSortLabelKey } from '../../model/exploreParams';
import { SERIES_FORMAT_ORDER, seriesFormatExploreLabelKey } from '../../model/seriesFormats';
import { useCatalogTexts } from '../useCatalogTexts';
import { FilterPill } from './FilterPill';

/** Genres and music types are two lists of one choice. */
const MUSIC_TYPES: ContentGenre[] = [
  'Music',
  'Pop',
  'Rock',
  'Hip-Hop',
  'Jazz',
  'Classical',
  'Country',
  'R&B',
  'Electronic',
];
/**
 * What is left of the genres once the music types are taken out, so no value is offered in both
 * sections. The order follows the raw values and not the translated labels.
 */
const GENRES = Object.values(ContentGenre)
  .filter((genre) => !MUSIC_TYPES.includes(genre))
  .sort();

interface ExploreFiltersBottomSheetProps {
  /**
   * Taken as an ordinary prop, with no forwardRef around the component.
   */
  ref: Ref<AppBottomSheetHandle>;
  /** The filters in force. A new record takes the place of what was chosen and not applied. */
  initialDraft: ExploreFilterDraft;
  /**
   * Hides the section and no more: a seriesFormat that already stands in the draft stays there and
   * is still sent on apply.
   */
  showSeriesFormatFilter: boolean;
  /**
   * Gets a complete set of filters, not just the changed ones.
   */
  onApply: (draft: ExploreFilterDraft) => void;
  /**
   * Must lead to a new initialDraft record. The sheet does not reset its own draft here, so with
   * the old record the unapplied choices would still be lit at the next opening.
   */
  onClearAll: () => void;
}

/** Where the learner narrows what the explore screen shows. Nothing changes there before "apply". */
export function ExploreFiltersBottomSheet({
  ref,
  initialDraft,
  showSeriesFormatFilter,
  onApply,
  onClearAll,
}: ExploreFiltersBottomSheetProps) {
  const { t } = useTranslation();
  const { genreText } = useCatalogTexts();
  // The component closes the sheet itself, so it keeps this ref for its own use and gives the
  // parent a separate handle.
  const sheet = useRef<AppBottomSheetHandle>(null);
  // The handle looks up sheet.current at the time of the call, so a call made while no sheet is
  // mounted does nothing instead of throwing.
  useImperativeHandle(ref, () => ({
    present: () => sheet.current?.present(),
    dismiss: () => sheet.current?.dismiss(),
  }));
  // `of` remembers which record the draft was copied from, so that a later render can tell whether
  // the parent has sent another one.
  const [draft, setDraft] = useState({ ...initialDraft, of: initialDraft });
  // Setting state during render makes React start this component again before its children are
  // drawn, so the old pills don't flash up. The test is by reference: an equal but newly built
  // record also wipes the unapplied choices, so the parent should pass the same object for as long
  // as the filters stay the same.
  if (draft.of !== initialDraft) setDraft({ ...initialDraft, of: initialDraft });

  // Builds a press handler that runs the action first and then closes the sheet.
  const end = (action: () => void) => () => {
    action();
    sheet.current?.dismiss();
  };
  // The type parameter ties the value to its field, so a sort value can't be put under 'level'. A
  // second tap on a lit pill sets the same value again and does not clear it; the way back is the
  // 'all' pill. Genres and music types both write `genre`, so picking 'Jazz' puts out the 'all'
  // pill in the genre section.
  const pill = <Field extends keyof ExploreFilterDraft>(
    field: Field,
    value: ExploreFilterDraft[Field],
    label: string,
  ) => (
    <FilterPill
      key={value}
      label={label}
      isActive={draft[field] === value}
      onPress={() => setDraft({ ...draft, [field]: value })}
    />
  );
  const all = t('explore.filters.all');
  // Takes `of` out first, as it is bookkeeping of this sheet and no part of the filters.
  const apply = () => {
    const { of: _, ...filters } = draft;
    onApply(filters);
  };
  // The footer floats over the scrolled content, and the bottom padding of 100 lets the last pills
  // scroll clear of it.
  return (
    <AppBottomSheet
      ref={sheet}
      snapPoints={['90%']}
      enableDynamicSizing={false}
      scrollable
      scrollContentContainerStyle={{ paddingHorizontal: 16, paddingBottom: 100, gap: 24 }}
      headerContent={<SheetHeader onClearAll={end(onClearAll)} />}
      footerComponent={(props) => <SheetFooter {...props} label={t('apply_filters')} onPress={end(apply)} />}
    >
      {showSeriesFormatFilter && (
        <Section title={t('explore.formats.label')}>
          {pill('seriesFormat', 'all', t('explore.formats.all'))}
          {SERIES_FORMAT_ORDER.map((format) => pill('seriesFormat', format, t(seriesFormatExploreLabelKey(format))))}
        </Section>
      )}
      <Section title={t('explore.levelLabel')}>
        {pill('level', 'all', all)}
        {EXPLORE_LEVELS.map((level) => pill('level', level, level))}
      </Section>
      <Section title={t('explore.ageRatingLabel')}>
        {pill('ageRating', 'all', all)}
        {Object.values(VideoAgeRating).map((rating) => pill('ageRating', rating, t(`explore.ageRatings.${rating}`)))}
      </Section>
      <Section title={t('explore.genreLabel')}>
        {pill('genre', 'all', all)}
        {GENRES.map((genre) => pill('genre', genre, genreText(genre)))}
      </Section>
      <Section title={t('explore.musicTypeLabel')}>
        {MUSIC_TYPES.map((genre) => pill('genre', genre, genreText(genre)))}
      </Section>
      <Section title={t('explore.sortLabel')}>
        {EXPLORE_SORTS.map((sort) => pill('sort', sort, t(exploreSortLabelKey(sort))))}
      </Section>
    </AppBottomSheet>
  );
}

function SheetHeader({ onClearAll }: { onClearAll: () => void }) {
  const { t } = useTranslation();
  return (
    <View className="flex-row items-center gap-3 px-4 pb-4 pt-1">
      <AppText accessibilityRole="header" numberOfLines={2} className="flex-1 text-lg font-bold">
        {t('filter_sheet_title')}
      </AppText>
      <Pressable accessibilityRole="button" hitSlop={12} onPress={onClearAll} className="active:opacity-70">
        <AppText className="text-sm font-semibold text-noka-text-gold">{t('clear_all')}</AppText>
      </Pressable>
    </View>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View className="gap-3">
    <AppText accessibilityRole="header" className="text-sm font-semibold text-noka-text-secondary">
      {title}
    </AppText>
    <View className="flex-row flex-wrap gap-2">{children}</View>
  </View>
);

/** It is drawn beside the sheet's content, and needs a direction of its own. */
function SheetFooter({ label, onPress, ...props }: BottomSheetFooterProps & { label: string; onPress: () => void }) {
  // Passed on as bottomInset, which lifts the button above the system's own area at the bottom of
  // the screen.
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheetFooter {...props} bottomInset={bottom}>
      <DirectionView>
        <View className="bg-noka-background px-4 pb-4 pt-2">
          <MainButton label={label} onPress={onPress} />
        </View>
      </DirectionView>
    </BottomSheetFooter>
  );
}
