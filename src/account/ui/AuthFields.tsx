/*
 * Draws the input fields for one of three modes, each bound to its own react-hook-form control, so
 * text typed in one form does not reach another. The props that modes have in common are built
 * once per render and spread into the inputs, and a mode adds its own on top. Nothing is submitted
 * here: the go key and the forgot-password link call back to the parent.
 */
import Mail from 'lucide-react-native/icons/mail';
import UserRound from 'lucide-react-native/icons/user-round';
import type { Control } from 'react-hook-form';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { useColors } from '@/shell/theme/useColors';
import type { AuthMode } from '../model/authModes';
import type { ForgotPasswordForm, LoginForm, SignUpForm } from '../model/formSchemas';
import { FormInput } from './FormInput';
import { PasswordInput } from './PasswordInput';

interface AuthFieldsProps {
  mode: AuthMode;
  loginControl: Control<LoginForm>;
  registerControl: Control<SignUpForm>;
  forgotControl: Control<ForgotPasswordForm>;
  onForgotPasswordPress: () => void;
  /** The keyboard's go key. */
  onSubmit: () => void;
}

export function AuthFields({
  mode,
  loginControl,
  registerControl,
  forgotControl,
  onForgotPasswordPress,
  onSubmit,
}: AuthFieldsProps) {
  const { t } = useTranslation();
  const icon = { size: 19, strokeWidth: 1.5, color: useColors().textSecondary };
  // Given to the last field of a mode, so the go key submits where nothing is left to fill in. The
  // const assertion keeps 'go' a literal type instead of a plain string.
  const goKey = { returnKeyType: 'go', onSubmitEditing: onSubmit } as const;
  // The address is laid out left to right even when the app's language runs right to left.
  const email = {
    label: t('auth.email'),
    leftAdornment: <Mail {...icon} />,
    showsAsTyped: true,
    inputProps: {
      placeholder: t('auth.email_placeholder'),
      keyboardType: 'email-address',
      autoComplete: 'email',
      autoCapitalize: 'none',
      style: { textAlign: 'left', writingDirection: 'ltr' },
    },
  } as const;
  const password = {
    label: t('auth.password'),
    inputProps: { placeholder: t('auth.password_placeholder'), ...goKey },
  } as const;

  if (mode === 'forgot') {
    // A later prop replaces an earlier one whole, so email.inputProps has to be merged in again
    // here; with goKey alone the placeholder, keyboard type and text direction would be lost.
    return <FormInput control={forgotControl} name="email" {...email} inputProps={{ ...email.inputProps, ...goKey }} />;
  }
  // Here autoComplete is new-password, which lets a password manager offer a fresh one; the login
  // form below asks for the stored one with current-password.
  if (mode === 'register') {
    return (
      <>
        <FormInput
          control={registerControl}
          name="fullname"
          label={t('auth.fullname')}
          leftAdornment={<UserRound {...icon} />}
          inputProps={{ placeholder: t('auth.fullname_placeholder'), autoComplete: 'name', autoCapitalize: 'words' }}
        />
        <FormInput control={registerControl} name="email" {...email} />
        <PasswordInput
          control={registerControl}
          name="password"
          {...password}
          inputProps={{ ...password.inputProps, autoComplete: 'new-password' }}
        />
      </>
    );
  }
  return (
    <>
      <FormInput control={loginControl} name="email" {...email} />
      <PasswordInput
        control={loginControl}
        name="password"
        {...password}
        inputProps={{ ...password.inputProps, autoComplete: 'current-password' }}
      />
      <Pressable
        accessibilityRole="button"
        onPress={onForgotPasswordPress}
        hitSlop={8}
        className="mb-4 -mt-1 self-end active:opacity-60"
      >
        <AppText className="text-sm font-medium text-noka-text-secondary">{t('auth.forgot_password')}</AppText>
      </Pressable>
    </>
  );
}
