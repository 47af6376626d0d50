/*
 * Lays out the account screen from what useAuthScreen returns and keeps no state itself. The mode
 * picks the texts from AUTH_MODES and decides which fields appear, and user actions go back to the
 * hook as calls. Password submit and Google sign-in share the card but exclude one another while
 * either is running.
 */
import { useTranslation } from 'react-i18next';
import { View, Pressable } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { Banner } from '@/shell/kit/Banner';
import { MainButton } from '@/shell/kit/MainButton';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { BackButton } from '@/shell/kit/ScreenHeader';
import { useIsDark } from '@/shell/theme/useIsDark';
import { AUTH_MODES } from '../model/authModes';
import { AuthCard } from './AuthCard';
import { AuthDivider } from './AuthDivider';
import { AuthFields } from './AuthFields';
import { AuthResetSentState } from './AuthResetSentState';
import { GoogleSignInButton } from './GoogleSignInButton';
import { useAuthScreen } from './useAuthScreen';

/** Where a learner signs in, makes an account or asks for a new password. */
export function AuthScreen() {
  const { t } = useTranslation();
  const colorScheme = useIsDark() ? 'dark' : 'light';
  // One submit function serves both the main button and the keyboard's go key, so whatever guards
  // the hook applies hold for both.
  const screen = useAuthScreen();
  // The two busy flags are crossed below: isSubmitting puts the main button in its loading state
  // and disables Google, and isGoogleBusy does the reverse.
  const { mode, forms, isSubmitting, isGoogleBusy, errorKey } = screen;
  // Holds translation keys, not finished texts, and in switchTo the mode that the link under the
  // form leads to.
  const texts = AUTH_MODES[mode];
  // In forgot mode a sent link swaps fields, button and banner for the confirmation, while the
  // mode switch stays below. The key on AuthFields mounts new inputs whenever the mode changes, so
  // a password made visible is hidden again; the typed values survive because they live in the
  // forms, outside the inputs. Google and its divider are left out in forgot mode, where there is
  // nothing to sign in to.
  return (
    <Screen avoidsKeyboard>
      <ScreenBody style={{ paddingTop: 16, paddingBottom: 24, gap: 0 }}>
        <View className="self-start">
          <BackButton
            label={t(mode === 'forgot' ? 'auth.back_to_login' : 'auth.back_to_home')}
            onPress={screen.goBack}
          />
        </View>
        <View className="flex-1 justify-center py-5">
          <AuthCard mode={mode} t={t} colorScheme={colorScheme} androidGlassFallbackStyle={{ elevation: 12 }}>
            {mode === 'forgot' && screen.isResetLinkSent ? (
              <AuthResetSentState t={t} onBackToLogin={() => screen.switchMode('login')} />
            ) : (
              <>
                <AuthFields
                  key={mode}
                  mode={mode}
                  loginControl={forms.login.control}
                  registerControl={forms.register.control}
                  forgotControl={forms.forgot.control}
                  onForgotPasswordPress={screen.forgetPassword}
                  onSubmit={screen.submit}
                />
                <MainButton
                  label={t(isSubmitting ? texts.submitting : texts.submit)}
                  onPress={screen.submit}
                  loading={isSubmitting}
                  disabled={isGoogleBusy}
                />
                {errorKey && (
                  <View className="mt-4">
                    <Banner kind="danger" text={t(errorKey)} />
                  </View>
                )}
                {mode !== 'forgot' && (
                  <>
                    <AuthDivider label={t('auth.or_divider')} />
                    <GoogleSignInButton
                      label={t(isGoogleBusy ? 'auth.signing_in_with_google' : 'auth.continue_with_google')}
                      onPress={screen.continueWithGoogle}
                      loading={isGoogleBusy}
                      disabled={isSubmitting}
                    />
                  </>
                )}
              </>
            )}
            <AuthModeSwitch
              key={mode} // another button, which a second quick tap does not reach
              promptText={t(texts.switchPrompt)}
              actionText={t(texts.switchAction)}
              onPress={() => screen.switchMode(texts.switchTo)}
            />
          </AuthCard>
        </View>
      </ScreenBody>
    </Screen>
  );
}

/**
 * Both texts arrive translated; the component does not know the modes.
 */
interface AuthModeSwitchProps {
  promptText: string;
  actionText: string;
  onPress: () => void;
}

/**
 * One button holds both texts, so a tap on the prompt works as well as one on the action. The
 * hitSlop of 12 widens the touch area beyond the minimum height on every side.
 */
function AuthModeSwitch({ promptText, actionText, onPress }: AuthModeSwitchProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${promptText} ${actionText}`}
      onPress={onPress}
      hitSlop={12}
      className="mt-3 min-h-12 flex-row flex-wrap content-center items-center justify-center gap-x-1.5 active:opacity-60"
    >
      <AppText className="text-sm text-noka-text-secondary">{promptText}</AppText>
      <AppText className="text-sm font-semibold text-noka-primary">{actionText}</AppText>
    </Pressable>
  );
}
