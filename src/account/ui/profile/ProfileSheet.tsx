/*
 * Puts two dialogues into a single bottom sheet, which the parent opens through a ref by naming
 * the one it wants. That mode picks both the title and the body, and either body closes the sheet
 * through the same callback. Choosing another language stores it and then reloads the app. Signing
 * out waits for the session to end before the sheet closes and the way leads to sign-in; its
 * progress is held by the parent and comes back down as a prop.
 */
import { useRouter } from 'expo-router';
import Check from 'lucide-react-native/icons/check';
import LogOut from 'lucide-react-native/icons/log-out';
import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { logout } from '@/core/session/logout';
import { showAlert } from '@/platform/alert';
import { reloadAppNow } from '@/shell/direction/reloadApp';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { MainButton } from '@/shell/kit/MainButton';
import { useAppStore, type InterfaceLanguage } from '@/shell/preferences/appStore';
import { leadToSignIn } from '@/shell/routing/leadToSignIn';
import { useColors } from '@/shell/theme/useColors';

type Mode = 'language' | 'logout';

export interface ProfileSheetHandle {
  open(mode: Mode): void;
}

interface ProfileSheetProps {
  ref: Ref<ProfileSheetHandle>;
  /**
   * Held by the parent, which has to pass back what onLeaving reports. Without that the buttons
   * would not show that a sign-out is under way.
   */
  isLeaving: boolean;
  onLeaving: (isLeaving: boolean) => void;
}

const TITLES = { language: 'profile.settings.language', logout: 'profile.actions.logout_confirm_title' } as const;

/** Long enough for the sheet to have begun to close. */
const RELOAD_DELAY_MS = 80;

/** One sheet for the choice of the language and for the question before a sign-out. */
export function ProfileSheet({ ref, isLeaving, onLeaving }: ProfileSheetProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<AppBottomSheetHandle>(null);
  const [mode, setMode] = useState<Mode>('language');
  const close = () => sheet.current?.dismiss();
  // The parent can only open the sheet. Mode and presenting go together here, so that the sheet
  // comes up with the title and body that were asked for.
  useImperativeHandle(ref, () => ({
    open(next) {
      setMode(next);
      sheet.current?.present();
    },
  }));
  // Each dismissal puts the mode back to the language. The bottom padding clears the safe area but
  // never falls below 24: an inset of 34 gives 48, an inset of 0 gives 24.
  return (
    <AppBottomSheet ref={sheet} title={t(TITLES[mode])} onDismiss={() => setMode('language')}>
      <View className="gap-3 px-6" style={{ paddingBottom: Math.max(bottom + 14, 24) }}>
        {mode === 'language' ? (
          <LanguageChoice onDone={close} />
        ) : (
          <SignOutQuestion isLeaving={isLeaving} onLeaving={onLeaving} onDone={close} />
        )}
      </View>
    </AppBottomSheet>
  );
}

function LanguageChoice({ onDone }: { onDone: () => void }) {
  const { t } = useTranslation();
  const { primary } = useColors();
  const language = useAppStore((state) => state.language);
  const setLanguage = useAppStore((state) => state.setLanguage);

  async function choose(chosen: InterfaceLanguage) {
    // Closing comes first for either option, so a tap on the current language does nothing more
    // than close the sheet.
    onDone();
    if (chosen === language) return;
    setLanguage(chosen);
    await new Promise((resolve) => setTimeout(resolve, RELOAD_DELAY_MS));
    // Where the scripts cannot start again, the app goes on in the new language.
    await reloadAppNow();
  }
  return (['fa', 'en'] as const).map((option) => (
    <Pressable
      key={option}
      accessibilityRole="button"
      aria-selected={option === language}
      onPress={() => void choose(option)}
      className={`min-h-14 flex-row items-center justify-between rounded-2xl border px-4 active:opacity-70 ${
        option === language ? 'border-noka-primary bg-noka-primary/15' : 'border-noka-surface-outlineVariant'
      }`}
    >
      <AppText className="text-base font-semibold">{t(`profile.language.${option}`)}</AppText>
      {option === language && <Check size={20} color={primary} />}
    </Pressable>
  ));
}

function SignOutQuestion({
  isLeaving,
  onLeaving,
  onDone,
}: Pick<ProfileSheetProps, 'isLeaving' | 'onLeaving'> & { onDone: () => void }) {
  const { t } = useTranslation();
  const router = useRouter();

  async function leave() {
    onLeaving(true);
    const isSignedOut = await logout();
    // The busy state ends on success and on a reported failure alike. After a failure the sheet
    // stays open, so the learner can try again or cancel.
    onLeaving(false);
    if (!isSignedOut) return showAlert(t('profile.manager.loadError'));
    onDone();
    leadToSignIn(router);
  }
  // While the sign-out runs, the first button shows its progress and the cancel button is
  // disabled.
  return (
    <>
      <View className="rounded-2xl border border-noka-danger/40 bg-noka-danger-glass px-4 py-3">
        <AppText className="text-sm">{t('profile.actions.logout_confirm_message')}</AppText>
      </View>
      <MainButton
        kind="danger"
        icon={LogOut}
        label={t(isLeaving ? 'profile.manager.loggingOut' : 'profile.actions.logout')}
        onPress={() => void leave()}
        loading={isLeaving}
      />
      <MainButton kind="quiet" label={t('profile.actions.logout_cancel')} onPress={onDone} disabled={isLeaving} />
    </>
  );
}
