/*
 * Puts together the hub for account and settings and leads on from it to the other screens.
 * Language and signing out are handled by one sheet at the end of the tree, which the screen opens
 * through a ref. The sheet reports back when signing out is under way, and the button below the
 * list then rests. Quick taps on the icon of the about row are counted here too, and enough of
 * them add the developer panel.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Info from 'lucide-react-native/icons/info';
import KeyRound from 'lucide-react-native/icons/key-round';
import LogOut from 'lucide-react-native/icons/log-out';
import ScanText from 'lucide-react-native/icons/scan-text';
import Send from 'lucide-react-native/icons/send';
import Smartphone from 'lucide-react-native/icons/smartphone';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { isBubbleAvailable, isBubbleRunning } from '@/bubble/data/bubbleService';
import { showAlert } from '@/platform/alert';
import { openUrl } from '@/platform/links';
import { rtlMirrorStyle, useAppRtl } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { ListCard } from '@/shell/kit/Card';
import type { KitIcon } from '@/shell/kit/icon';
import { ListRow } from '@/shell/kit/ListRow';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useColors } from '@/shell/theme/useColors';
import { feedbackAnalytics, useSupportTelegram } from '../../data/feedback';
import { raziVidoveAnalytics, useRaziVidoveRelease } from '../../data/siblingPlayer';
import { DeveloperPanel } from './DeveloperPanel';
import { AiAllowance, ProfileAccount, WidgetCard } from './ProfileAccount';
import { ProfileSheet, type ProfileSheetHandle } from './ProfileSheet';
import { SettingTiles } from './SettingTiles';

/** The learner's account and settings. It holds nothing itself: every setting lives where it takes effect. */
export function ProfileManagerScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  // The sheet is opened by a call, with the name of what it should show. Until it is mounted the
  // ref is null, hence the optional calls.
  const sheet = useRef<ProfileSheetHandle>(null);
  // Kept here because two children need it: the sheet sets it while the session is being closed,
  // and both the sheet and the sign-out button read it.
  const [isLeaving, setIsLeaving] = useState(false);
  const [showsDeveloperPanel, countTap] = useHiddenTaps();
  return (
    <Screen>
      <ScreenHeader
        backLabel={t('details.accessibility.back')}
        trailing={
          <Pressable
            accessibilityRole="button"
            onPress={() => router.push('/profile-edit')}
            className="min-h-10 justify-center rounded-full border border-noka-primary/50 bg-noka-primary/10 px-4 active:opacity-70"
          >
            <AppText className="text-sm font-semibold text-noka-text-gold">{t('profile.manager.editProfile')}</AppText>
          </Pressable>
        }
      />
      <ScreenBody>
        <ProfileAccount />
        <AiAllowance />
        <WidgetCard />
        <SettingTiles onLanguagePress={() => sheet.current?.open('language')} />
        <SettingsList onAboutIconPress={countTap} />
        <SignOutButton isLeaving={isLeaving} onPress={() => sheet.current?.open('logout')} />
        {showsDeveloperPanel && <DeveloperPanel />}
      </ScreenBody>
      <ProfileSheet ref={sheet} isLeaving={isLeaving} onLeaving={setIsLeaving} />
    </Screen>
  );
}

function SettingsList({ onAboutIconPress }: { onAboutIconPress: () => void }) {
  const { t } = useTranslation();
  const router = useRouter();
  const { textSecondary } = useColors();
  // As long as no release is known, the row for the player is left out.
  const release = useRaziVidoveRelease();
  const support = useSupportTelegram();
  const isBubbleOn = useBubbleRunning();
  const icon = (Icon: KitIcon) => <Icon size={18} strokeWidth={1.7} color={textSecondary} />;

  // The version goes into the event, so that it can be told which release was opened. The event
  // comes before the link and does not depend on its success.
  function openDownload(version: string, url: string) {
    raziVidoveAnalytics.downloadOpened({ source: 'settings', version });
    void openUrl(url);
  }
  function openSupport() {
    feedbackAnalytics.telegramOpened({ source: 'profile' });
    void openUrl(support.url);
  }
  // In the last row the icon is a Pressable of its own. The innermost one takes the touch, so taps
  // on the icon are counted, while the rest of the row opens the about screen. It is hidden from
  // screen readers, which find only the row.
  return (
    <ListCard>
      {isBubbleAvailable && (
        <ListRow
          icon={icon(ScanText)}
          title={t('bubble.profileRow')}
          value={t(isBubbleOn ? 'bubble.on' : 'bubble.off')}
          isValueLit={isBubbleOn}
          onPress={() => router.push('/bubble')}
        />
      )}
      {release && (
        <ListRow
          icon={icon(Clapperboard)}
          title={t('player_link.profileRow')}
          value={t('player_link.profileRowAction', { version: release.latestVersion })}
          isValueLit
          onPress={() => openDownload(release.latestVersion, release.downloadUrl)}
        />
      )}
      <ListRow
        icon={icon(KeyRound)}
        title={t('profile.manager.account.changePassword')}
        onPress={() => router.push('/change-password')}
      />
      <ListRow
        icon={icon(Smartphone)}
        title={t('profile.manager.account.devices')}
        onPress={() => showAlert(t('profile.coming_soon.title'), t('profile.coming_soon.body'))}
      />
      <ListRow icon={icon(Send)} title={t('feedback.telegramRow')} value={`@${support.handle}`} onPress={openSupport} />
      <ListRow
        icon={
          <Pressable testID="about-icon" accessible={false} hitSlop={12} onPress={onAboutIconPress}>
            {icon(Info)}
          </Pressable>
        }
        title={t('about.navTitle')}
        onPress={() => router.push('/about')}
      />
    </ListCard>
  );
}

/**
 * Does not sign out itself: a press opens the sheet, where the learner confirms. While that is
 * under way the button is disabled, so the question cannot be opened again.
 */
function SignOutButton({ isLeaving, onPress }: { isLeaving: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const isRtl = useAppRtl();
  const { danger } = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      disabled={isLeaving}
      onPress={onPress}
      className={`min-h-13 flex-row items-center justify-center gap-2 rounded-2xl border border-[#ff4757]/40 bg-[#ff4757]/15 active:opacity-70 ${isLeaving ? 'opacity-50' : ''}`}
    >
      <View style={rtlMirrorStyle(isRtl)}>
        <LogOut size={16} color={danger} />
      </View>
      <AppText className="text-base font-semibold text-noka-danger">
        {t(isLeaving ? 'profile.manager.loggingOut' : 'profile.actions.logout')}
      </AppText>
    </Pressable>
  );
}

/** Read each time the screen comes into view: the bubble is switched on another one, and outside the app. */
function useBubbleRunning(): boolean {
  // False until the first look, and for good where the bubble is not available.
  const [isRunning, setIsRunning] = useState(false);
  // The callback is new with each drawing, so it runs again after each one while the screen is in
  // view. This comes to rest because setting the same boolean again changes nothing.
  useFocusEffect(() => {
    if (isBubbleAvailable) setIsRunning(isBubbleRunning());
  });
  return isRunning;
}

const TAPS = 5;
/**
 * Measured from the latest tap, not the first: five taps a second apart are enough, although they
 * take four seconds together.
 */
const LONGEST_PAUSE_MS = 1_500;

/** Whether something hidden has been found, by enough quick taps on the same place. */
function useHiddenTaps(): [isFound: boolean, countTap: () => void] {
  const [taps, setTaps] = useState(0);
  const isFound = taps >= TAPS;
  // Each tap changes the count, so the clean-up stops the old timer and a new one starts. If 1,500
  // ms pass after the fourth tap, the count returns to 0 and the next tap is the first again.
  useEffect(() => {
    // At 0 there is nothing to forget. Once found, no timer is set any more, so the panel stays
    // until the screen is left.
    if (taps === 0 || isFound) return;
    const timer = setTimeout(() => setTaps(0), LONGEST_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [taps, isFound]);
  // Counts up from the latest value rather than from the one last drawn, so two taps before a new
  // drawing add two.
  return [isFound, () => setTaps((count) => count + 1)];
}
