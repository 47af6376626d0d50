/*
 * Fills the place of an Android-only feature with a picture, a short explanation and two ways on:
 * the download address from the build settings, or back into the app. It keeps no state of its
 * own. The way back depends on the router's history: a page opened straight from its address has
 * nothing behind it, so the start page then replaces it and does not pile up on top of it.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ANDROID_APP_URL } from '@/core/buildSettings';
import { NokPicture } from '@/mascot/ui/NokPicture';
import { openUrl } from '@/platform/links';
import { AppText } from '@/shell/kit/AppText';
import { MainButton } from '@/shell/kit/MainButton';

/** What a browser shows in the place of things that work over other apps. */
export function AndroidOnlyScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  // Added to the padding of the content and not of the scroll view, so the text can still scroll
  // under the system bars: a top inset of 20 leaves 52 above the picture.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      className="flex-1 bg-noka-background"
      contentContainerClassName="items-center px-6"
      contentContainerStyle={{ paddingTop: top + 32, paddingBottom: bottom + 24 }}
    >
      <View className="w-full max-w-[420px] items-center gap-4">
        <NokPicture pose="wink" size={140} />
        <View className="rounded-full bg-noka-primary/15 px-3 py-1">
          <AppText className="text-xs font-semibold text-noka-text-gold">{t('web.androidOnlyBadge')}</AppText>
        </View>
        <AppText accessibilityRole="header" className="text-center text-xl font-bold">
          {t('web.androidOnlyTitle')}
        </AppText>
        <AppText className="text-center text-sm leading-6 text-noka-text-secondary">{t('web.androidOnlyBody')}</AppText>
        <View className="w-full gap-2 pt-2">
          <MainButton label={t('web.androidOnlyDownload')} onPress={() => void openUrl(ANDROID_APP_URL)} />
          <MainButton
            kind="quiet"
            label={t('web.androidOnlyBack')}
            onPress={() => (router.canGoBack() ? router.back() : router.replace('/'))}
          />
        </View>
      </View>
    </ScrollView>
  );
}
