/*
 * Three blocks at the top of the hub, which take no props and fetch what they show themselves. The
 * learner's details come from the session query, with the auth store behind it; the AI allowance
 * from a query that runs for signed-in learners; the widget card from the state of the phone's
 * widget. They share no state with one another, so one that is still loading does not hold up the
 * others.
 */
import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useGetApiV1AiUsage } from '@/api/ai';
import { useAuthStore } from '@/core/session/authStore';
import { PictureView } from '@/platform/pictureView';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { Skeleton } from '@/shell/kit/Skeleton';
import { usePicture } from '@/shell/kit/usePicture';
import { useIsDark } from '@/shell/theme/useIsDark';
import { useNokWidgetInstalled, useNokWidgetPin } from '@/widget/data/nokWidget';
import { useAuthSessionQuery } from '../../data/authSessionQuery';

/** Picture, name and address of the learner. */
export function ProfileAccount() {
  const { t } = useTranslation();
  const { data: session, isPending } = useAuthSessionQuery();
  // What the app knows already needs no waiting, and stays when the service cannot be reached.
  const held = useAuthStore((state) => state.user);
  // The fetched session wins over the stored user as soon as it has one. After a failed request,
  // or before the first answer, the stored user is shown.
  const user = session?.user ?? held;
  // With a stored user there is nothing to wait for, so the loading text appears only when neither
  // source has anybody yet.
  const isLoading = isPending && !user;
  // A name of nothing but spaces is trimmed away and replaced by the default. Below, the name is
  // spread into characters before the first is taken, so that a letter or emoji made of two code
  // units is not cut in half.
  const name = user?.name?.trim() || t('header.defaultName');
  const picture = usePicture(user?.image);
  return (
    <View className="items-center gap-1 pb-2">
      <View className="mb-2 size-21 items-center justify-center overflow-hidden rounded-full border-2 border-noka-primary bg-noka-primary/10">
        {picture ? (
          <PictureView {...picture} />
        ) : (
          !isLoading && (
            <AppText maxFontSizeMultiplier={1} className="text-3xl font-bold text-noka-text-gold">
              {([...name][0] ?? '').toLocaleUpperCase()}
            </AppText>
          )
        )}
      </View>
      <AppText className="text-center text-xl font-bold">{isLoading ? ' ' : name}</AppText>
      <AppText className="text-center text-sm text-noka-text-secondary">
        {isLoading ? t('profile.manager.loading') : user?.email || t('profile.manager.noEmail')}
      </AppText>
    </View>
  );
}

/** How much the learner may still ask the AI today. */
export function AiAllowance() {
  const { t } = useTranslation();
  const isDark = useIsDark();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  // The query stays off for a guest. The first data is the query's result, the second the field
  // inside the answer.
  const usage = useGetApiV1AiUsage({ query: { enabled: isAuthenticated } }).data?.data;
  if (!isAuthenticated) return null;
  // As high as what takes its place, so that nothing below moves.
  if (!usage) return <Skeleton isDark={isDark} rounded="2xl" className="h-14" />;
  // A limit of -1 means no limit and gets its own text; with 3 used of 10, both numbers go into
  // the other one. An answer without a limit counts as 0.
  const { used, limit = 0 } = usage;
  return (
    <Card className="min-h-14 justify-center">
      <AppText className="text-center text-sm font-semibold">
        {limit === -1 ? t('profile.membership.aiUnlimited') : t('profile.membership.aiToday', { used, limit })}
      </AppText>
    </Card>
  );
}

/** Nok on the phone's home screen, or the way to put him there. */
export function WidgetCard() {
  const { t } = useTranslation();
  const { installed, setInstalled } = useNokWidgetInstalled();
  const { phase, pin } = useNokWidgetPin('profile');
  // Null means that it is not known yet whether the widget is there. Drawing nothing keeps the
  // offer to add it from flashing up for those who have it.
  if (installed === null) return null;
  // Only the outcome "added" marks the widget as installed; after any other the button stays. The
  // button rests while the phase is "waiting", so a second request cannot start meanwhile, and the
  // phase "guide" brings up the steps for doing it by hand.
  const add = async () => {
    if ((await pin()) === 'added') setInstalled(true);
  };
  return (
    <Card className="gap-3">
      <View className="flex-row items-center gap-3">
        <View aria-hidden>
          <Image
            source={require('@assets/widget/nok/wink.png')}
            contentFit="contain"
            style={{ width: 60, height: 60 }}
          />
        </View>
        <View className="flex-1 gap-0.5">
          <AppText className="text-base font-semibold">{t('widget.profileRow')}</AppText>
          <AppText className="text-sm text-noka-text-secondary">{t('profile.membership.widgetBody')}</AppText>
        </View>
        {installed ? (
          <AppText className="text-sm font-semibold text-noka-text-gold">{t('widget.profileInstalled')}</AppText>
        ) : (
          <Pressable
            accessibilityRole="button"
            disabled={phase === 'waiting'}
            onPress={() => void add()}
            hitSlop={4}
            className={`min-h-10 justify-center rounded-full bg-noka-primary px-4 active:opacity-80 ${phase === 'waiting' ? 'opacity-50' : ''}`}
          >
            <AppText className="text-sm font-semibold text-noka-text-onPrimary">
              {t(phase === 'waiting' ? 'widget.adding' : 'widget.add')}
            </AppText>
          </Pressable>
        )}
      </View>
      {phase === 'guide' && !installed && (
        <View accessibilityLiveRegion="polite" className="gap-0.5">
          <AppText className="text-sm font-semibold">{t('widget.guideTitle')}</AppText>
          <AppText className="text-sm text-noka-text-secondary">{t('widget.guide')}</AppText>
        </View>
      )}
    </Card>
  );
}
