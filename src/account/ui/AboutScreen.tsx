/*
 * Draws the about screen from the remote configuration. AboutScreen waits for the configuration
 * and hands each part of the screen its own piece of it. The parts pick their texts in the
 * interface's language through usePick, and the lists drop entries with nothing to show. They then
 * tell Section whether anything is left, so that a heading never stands over an empty list. The
 * version and the icon do not depend on the configuration's content, so the top card has something
 * to show even without a description.
 */
import Constants from 'expo-constants';
import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { VERSION_NAME } from '@/platform/appInfo';
import { openUrl } from '@/platform/links';
import { pickRemoteBilingualString } from '@/shell/config/computeFromConfig';
import type { AboutConfig } from '@/shell/config/remoteAppConfig';
import { useAppConfig } from '@/shell/config/useAppConfig';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { Notice } from '@/shell/kit/Notice';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useAppStore } from '@/shell/preferences/appStore';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useColors } from '@/shell/theme/useColors';
import { OtaDebugTrigger } from '@/shell/updates/OtaDebugTrigger';
import { buildContactUrl, CONTACT_KINDS } from '../model/contactUrl';
import { LucideIconByName, loadIconOfSet } from './LucideIconByName';

/** What the product is, what comes next, and how to reach its makers. All texts come with the remote configuration. */
export function AboutScreen() {
  const { t } = useTranslation();
  // The four values are read together below, and their order of precedence matters more than each
  // alone.
  const { isLoading, error, aboutConfig, refetch } = useAppConfig();
  // The icons of the guides come while the texts are still on their way.
  useEffect(() => void loadIconOfSet().catch(() => undefined), []);
  // A configuration at hand wins over an error, so a failed refetch does not take away texts that
  // can be shown. The error comes before the loading state, and the empty notice is left for when
  // nothing is loading, nothing failed and there is still no configuration.
  return (
    <Screen>
      <ScreenHeader title={t('about.title')} backLabel={t('details.accessibility.back')} />
      <ScreenBody>
        {aboutConfig ? (
          <>
            <AboutHero description={aboutConfig.description} />
            <AboutGuide guides={aboutConfig.guides} />
            <AboutFuturePlans futurePlans={aboutConfig.futurePlans} />
            {aboutConfig.contacts && <AboutContacts contacts={aboutConfig.contacts} />}
          </>
        ) : error ? (
          <Notice kind="failed" message={t('about.error')} retryLabel={t('about.retry')} onRetry={refetch} />
        ) : isLoading ? (
          <Notice kind="loading" message={t('about.loading')} />
        ) : (
          <Notice kind="empty" message={t('about.empty')} retryLabel={t('about.retry')} onRetry={refetch} />
        )}
      </ScreenBody>
    </Screen>
  );
}

/**
 * The description is optional on the card: an empty text leaves out its line, so that no gap stays
 * below the version.
 */
function AboutHero({ description }: Pick<AboutConfig, 'description'>) {
  const { t } = useTranslation();
  const pick = usePick();
  // The version is worked out once, when the card mounts. "||" instead of "??" lets a blank name
  // fall through to the Expo configuration, and then to the dash.
  const [version] = useState(() => VERSION_NAME?.trim() || Constants.expoConfig?.version?.trim() || '—');
  const text = pick(description);
  return (
    <Card className="items-center gap-4">
      <LauncherIcon />
      <OtaDebugTrigger>
        <AppText className="text-center text-sm text-noka-text-secondary">
          {t('about.versionLabel')} {version}
        </AppText>
      </OtaDebugTrigger>
      {text !== '' && <AppText className="text-center text-base">{text}</AppText>}
    </Card>
  );
}

/**
 * With 96 the margin is -24, so the image reaches 24 beyond each edge and is 144 wide. The clipped
 * view shows the middle 96 of it, which is two thirds.
 */
const ICON_SIZE = 96;
/** A launcher shows the middle two thirds of an adaptive icon. */
const ICON_MARGIN = -ICON_SIZE / 4;

/** The app's icon as the phone's launcher draws it. */
const LauncherIcon = () => (
  <View
    className="overflow-hidden rounded-3xl"
    style={{ width: ICON_SIZE, height: ICON_SIZE, backgroundColor: nokaPalette.shared.midnightBase }}
  >
    <Image
      source={require('@assets/icons/adaptive-foreground.png')}
      contentFit="cover"
      style={{ position: 'absolute', inset: ICON_MARGIN }}
    />
  </View>
);

/**
 * Shows a guide as long as it has a title or a content; whichever of them is empty is left out of
 * its card.
 */
function AboutGuide({ guides }: Pick<AboutConfig, 'guides'>) {
  const { t } = useTranslation();
  const { textSecondary } = useColors();
  const pick = usePick();
  // The texts are picked before the filter, so a guide is judged by what would be shown in the
  // current language. The id goes along as the key of its card.
  const shown = guides
    .map(({ id, iconName, title, content }) => ({ id, iconName, title: pick(title), content: pick(content) }))
    .filter(({ title, content }) => title || content);
  return (
    <Section title={t('about.sections.guides')} isEmpty={shown.length === 0}>
      {shown.map(({ id, iconName, title, content }) => (
        <Card key={id} className="flex-row gap-3">
          <View className="size-10 items-center justify-center rounded-xl border border-noka-surface-outlineVariant/60">
            <LucideIconByName name={iconName} size={20} color={textSecondary} />
          </View>
          <View className="flex-1 gap-1">
            {title !== '' && <AppText className="text-base font-semibold">{title}</AppText>}
            {content !== '' && <AppText className="text-sm text-noka-text-secondary">{content}</AppText>}
          </View>
        </Card>
      ))}
    </Section>
  );
}

/**
 * All plans share one card, so it must not be drawn for an empty list; the isEmpty flag sees to
 * that.
 */
function AboutFuturePlans({ futurePlans }: Pick<AboutConfig, 'futurePlans'>) {
  const { t } = useTranslation();
  const pick = usePick();
  // map also passes the index, which pick ignores as it takes one argument. Empty texts are
  // dropped here, before the bullets are drawn.
  const plans = futurePlans.map(pick).filter(Boolean);
  return (
    <Section title={t('about.sections.futurePlans')} isEmpty={plans.length === 0}>
      <Card>
        {plans.map((plan, index) => (
          <View key={index} className="flex-row gap-2">
            <AppText aria-hidden className="text-base text-noka-primary">
              •
            </AppText>
            <AppText className="flex-1 text-base">{plan}</AppText>
          </View>
        ))}
      </Card>
    </Section>
  );
}

function AboutContacts({ contacts }: { contacts: NonNullable<AboutConfig['contacts']> }) {
  const { t } = useTranslation();
  // Going through CONTACT_KINDS fixes the order of the rows, whatever the order in the
  // configuration. A kind that is absent becomes an empty text, for which buildContactUrl gives
  // null, and the empty array then leaves the row out.
  const rows = CONTACT_KINDS.flatMap((kind) => {
    const text = contacts[kind] ?? '';
    const url = buildContactUrl(kind, text);
    return url ? [{ kind, text, url }] : [];
  });
  return (
    <Section title={t('about.sections.contacts')} isEmpty={rows.length === 0}>
      <Card className="gap-0">
        {rows.map(({ kind, text, url }) => (
          <Pressable
            key={kind}
            accessibilityRole="link"
            accessibilityLabel={t(`about.contacts.${kind}`)}
            onPress={() => void openUrl(url)}
            className="min-h-12 justify-center gap-0.5 py-2 active:opacity-60"
          >
            <AppText className="text-xs font-semibold uppercase text-noka-text-secondary">
              {t(`about.contacts.${kind}`)}
            </AppText>
            <AppText numberOfLines={2} className="text-base text-noka-text-gold">
              {text}
            </AppText>
          </Pressable>
        ))}
      </Card>
    </Section>
  );
}

/**
 * Whether there is anything to show is the caller's to say: children may be a card without
 * content, which Section could not tell from a full one.
 */
function Section({ title, isEmpty, children }: { title: string; isEmpty: boolean; children: React.ReactNode }) {
  // The caller has already created the children by now; returning null only keeps them from being
  // mounted.
  if (isEmpty) return null;
  return (
    <View className="gap-3">
      <AppText accessibilityRole="header" className="mt-2 text-lg font-bold">
        {title}
      </AppText>
      {children}
    </View>
  );
}

/** Picks a text of the configuration in the interface's language. */
function usePick() {
  // Selecting the language alone draws the caller again when it changes, and not for other
  // preferences. The function returned is a new one on each render, so it does not suit a list of
  // hook dependencies.
  const language = useAppStore((state) => state.language);
  return (message: { fa: string; en: string }) => pickRemoteBilingualString(message, language);
}
