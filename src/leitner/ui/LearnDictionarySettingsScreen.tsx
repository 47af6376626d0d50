/*
 * Shows the settings for card reviews as a column of cards and writes a choice to its source the
 * moment it is made, with no save step or local copy. Layout, motion and the Nok switch are read
 * from the app store and changed through its setters, so a press travels to the store and comes
 * back as a new selected value. Review style goes through a hook of its own, and the dictionary
 * card at the foot takes its state from the downloader hook.
 */
import Download from 'lucide-react-native/icons/download';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useShallow } from 'zustand/react/shallow';
import { useEnglishDictionaryDownloader } from '@/dictionary/data/useEnglishDictionaryDownloader';
import { ReviewStylePicker } from '@/review/ui/ReviewStylePicker';
import { AppText } from '@/shell/kit/AppText';
import { Banner } from '@/shell/kit/Banner';
import { Card, ListCard } from '@/shell/kit/Card';
import { Chip } from '@/shell/kit/Chip';
import { ListRow } from '@/shell/kit/ListRow';
import { MainButton } from '@/shell/kit/MainButton';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { Segments } from '@/shell/kit/Segments';
import { useAppStore } from '@/shell/preferences/appStore';
import { leitnerNokAnalytics } from '../data/leitnerNokAnalytics';
import { useReviewStyle } from '../data/reviewStyle';

/**
 * In the order of the chips. Each letter is both the stored layout and the end of a translation
 * key, so 'f' is labelled by review.layouts.f, and a new letter needs a label there too.
 */
const LAYOUTS = ['f', 'a', 'c', 'd', 'e'] as const;

/** How reviews look and run, and the larger dictionary. Every choice counts at once. */
export function LearnDictionarySettingsScreen() {
  const { t } = useTranslation();
  // The selector builds a new object on each run. useShallow compares the three fields instead of
  // the object, so unrelated store changes cause no render here; without it the result would look
  // changed each time.
  const { isNokEnabled, layout, motion } = useAppStore(
    useShallow((state) => ({
      isNokEnabled: state.isLeitnerNokEnabled,
      layout: state.reviewLayout,
      motion: state.reviewMotion,
    })),
  );
  // Taken without subscribing, since setters are called and not displayed.
  const { setLeitnerNokEnabled, setReviewLayout, setReviewMotion } = useAppStore.getState();
  const { style, choose } = useReviewStyle();
  const toggleNok = () => {
    // Both calls use the value from this render, so the event tells the state after the press:
    // with Nok on, the store gets false and so does the event.
    setLeitnerNokEnabled(!isNokEnabled);
    leitnerNokAnalytics.nokToggled({ enabled: !isNokEnabled });
  };
  return (
    <Screen>
      <ScreenHeader title={t('dictionary.settings.title')} />
      <ScreenBody>
        <ListCard title={t('leitnerNok.settingsSection')}>
          <ListRow
            title={t('leitnerNok.settingTitle')}
            subtitle={t('leitnerNok.settingBody')}
            isOn={isNokEnabled}
            onPress={toggleNok}
          />
        </ListCard>
        <SettingCard title={t('review.style.settingTitle')} body={t('review.style.settingBody')}>
          <ReviewStylePicker style={style} onChange={(picked) => choose(picked, 'settings')} />
        </SettingCard>
        <SettingCard title={t('review.layouts.title')} body={t('review.layouts.body')}>
          <View className="flex-row flex-wrap gap-2">
            {LAYOUTS.map((own) => (
              <Chip
                key={own}
                label={t(`review.layouts.${own}`)}
                isSolid
                isSelected={own === layout}
                onPress={() => setReviewLayout(own)}
              />
            ))}
          </View>
        </SettingCard>
        <SettingCard title={t('review.motion.title')} body={t('review.motion.body')}>
          <Segments
            options={[
              { value: 'glide', label: t('review.motion.glide') },
              { value: 'quick', label: t('review.motion.quick') },
            ]}
            value={motion}
            onChange={setReviewMotion}
          />
        </SettingCard>
        <EnglishDictionaryCard />
      </ScreenBody>
    </Screen>
  );
}

/**
 * One frame for a titled setting: heading and explanation stay close together, while the control
 * passed as children stands a wider gap below.
 */
function SettingCard({ title, body, children }: { title: string; body: string; children: ReactNode }) {
  return (
    <Card className="gap-3">
      <View className="gap-1">
        <AppText accessibilityRole="header" className="text-base font-bold">
          {title}
        </AppText>
        <AppText className="text-sm text-noka-text-secondary">{body}</AppText>
      </View>
      {children}
    </Card>
  );
}

function EnglishDictionaryCard() {
  const { t } = useTranslation();
  // An error is shown apart from the other states, so its banner can stand beside the button,
  // which is enabled again once isDownloading is false. The press does not wait for the promise;
  // what the card shows comes from these values.
  const { isReady, isDownloading, progress, error, downloadAndPrepare } = useEnglishDictionaryDownloader();
  // For the text alone: a progress of 0.426 reads as 43, while the bar takes the unrounded
  // fraction.
  const percent = Math.round(progress * 100);
  return (
    <SettingCard title={t('player.word_sheet.english_upsell.title')} body={t('dictionary.settings.description')}>
      {isReady && <Banner kind="success" text={t('dictionary.settings.ready')} />}
      {!isReady && (
        <MainButton
          icon={Download}
          label={t(`player.word_sheet.english_upsell.${isDownloading ? 'downloading' : 'download_cta'}`)}
          disabled={isDownloading}
          onPress={() => void downloadAndPrepare()}
        />
      )}
      {isDownloading && (
        <View className="gap-2">
          <ProgressBar fraction={progress} height={8} />
          <AppText className="text-center text-sm text-noka-text-secondary">
            {t('player.word_sheet.english_upsell.progress', { percent })}
          </AppText>
        </View>
      )}
      {error && <Banner kind="danger" text={t('player.word_sheet.english_upsell.error')} />}
    </SettingCard>
  );
}
