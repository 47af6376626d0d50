import { useTranslation } from 'react-i18next';
import { Keyboard, KeyboardAvoidingView, Pressable, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AUTH_MODES } from '@/account/model/authModes';
import { BackChevronIcon } from '@/shell/header/BackChevronIcon';
import { roundButtonLook } from '@/shell/header/roundButtonLook';
import { AppText } from '@/shell/kit/AppText';
import { GlassButton } from '@/shell/kit/GlassButton';
import { useAppFontFamily } from '@/shell/theme/appFonts';
import { Colors } from '@/shell/theme/colors';
import { useIsDark } from '@/shell/theme/useIsDark';
import { AuthCard } from './AuthCard';
import { AuthDivider } from './AuthDivider';
import { AuthFields } from './AuthFields';
import { AuthModeSwitch } from './AuthModeSwitch';
import { AuthResetSentState } from './AuthResetSentState';
import { GoogleSignInButton } from './GoogleSignInButton';
import { useAuthScreen } from './useAuthScreen';

const PRIMARY_BUTTON = { className: 'bg-noka-primary', textClassName: 'text-noka-text-onPrimary' };

/** Where a learner signs in, makes an account or asks for a new password. */
export function AuthScreen() {
  const { t } = useTranslation();
  const { top, bottom } = useSafeAreaInsets();
  const colorScheme = useIsDark() ? 'dark' : 'light';
  const fontFamily = useAppFontFamily();
  const screen = useAuthScreen();
  const { mode, forms, isSubmitting, isGoogleBusy, errorKey } = screen;
  const texts = AUTH_MODES[mode];
  const { primary, secondary } = Colors.noka.text;
  return (
    <KeyboardAvoidingView behavior="padding" className="flex-1">
      <ScrollView
        keyboardShouldPersistTaps="handled"
        // The browser's stand-in for `keyboardDismissMode` also fires when a focused field is scrolled into view.
        onScrollBeginDrag={Keyboard.dismiss}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ flexGrow: 1, paddingTop: top + 16, paddingBottom: bottom + 24, paddingHorizontal: 20 }}
      >
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t(mode === 'forgot' ? 'auth.back_to_login' : 'auth.back_to_home')}
          onPress={screen.goBack}
          hitSlop={8}
          className={`h-11 w-11 items-center justify-center self-start rounded-full active:opacity-60 ${roundButtonLook(colorScheme === 'light')}`}
        >
          <BackChevronIcon size={20} strokeWidth={1.5} color={primary[colorScheme]} />
        </Pressable>
        <View className="flex-1 justify-center py-5">
          <AuthCard mode={mode} t={t} colorScheme={colorScheme} androidGlassFallbackStyle={{ elevation: 12 }}>
            {mode === 'forgot' && screen.isResetLinkSent ? (
              <AuthResetSentState
                t={t}
                onBackToLogin={() => screen.switchMode('login')}
                primaryButtonStyle={PRIMARY_BUTTON}
              />
            ) : (
              <>
                <AuthFields
                  key={mode}
                  mode={mode}
                  loginControl={forms.login.control}
                  registerControl={forms.register.control}
                  forgotControl={forms.forgot.control}
                  isPasswordVisible={screen.isPasswordVisible}
                  onTogglePasswordVisibility={screen.togglePasswordVisibility}
                  onForgotPasswordPress={screen.forgetPassword}
                  onSubmit={screen.submit}
                  t={t}
                  fontFamily={fontFamily}
                  iconColor={secondary[colorScheme]}
                />
                <GlassButton
                  label={t(isSubmitting ? texts.submitting : texts.submit)}
                  onPress={screen.submit}
                  loading={isSubmitting}
                  disabled={isGoogleBusy}
                  style={isGoogleBusy && { opacity: 0.6 }}
                  {...PRIMARY_BUTTON}
                />
                {errorKey && (
                  <View
                    accessibilityRole="alert"
                    accessibilityLiveRegion="assertive"
                    className="mt-4 rounded-2xl border border-noka-danger/30 bg-noka-danger-glass px-4 py-3"
                  >
                    <AppText className="text-center text-sm font-medium text-[#b91c1c] dark:text-[#fecaca]">
                      {t(errorKey)}
                    </AppText>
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
              promptText={t(texts.switchPrompt)}
              actionText={t(texts.switchAction)}
              onPress={() => screen.switchMode(texts.switchTo)}
            />
          </AuthCard>
        </View>
      </ScrollView>
    </KeyboardAvoidingView>
  );
}
