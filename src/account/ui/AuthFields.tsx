import type { TFunction } from 'i18next';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import Lock from 'lucide-react-native/icons/lock';
import Mail from 'lucide-react-native/icons/mail';
import UserRound from 'lucide-react-native/icons/user-round';
import type { Control } from 'react-hook-form';
import { Pressable, View } from 'react-native';
import type { AuthMode } from '@/account/model/authModes';
import type { ForgotPasswordForm, LoginForm, SignUpForm } from '@/account/model/formSchemas';
import { AppText } from '@/shell/kit/AppText';
import { IconButton } from '@/shell/kit/IconButton';
import { FormInput } from './FormInput';

interface AuthFieldsProps {
  mode: AuthMode;
  loginControl: Control<LoginForm>;
  registerControl: Control<SignUpForm>;
  forgotControl: Control<ForgotPasswordForm>;
  isPasswordVisible: boolean;
  onTogglePasswordVisibility: () => void;
  onForgotPasswordPress: () => void;
  /** The keyboard's go key. */
  onSubmit: () => void;
  t: TFunction;
  fontFamily: string;
  iconColor: string;
}

export function AuthFields({
  mode,
  loginControl,
  registerControl,
  forgotControl,
  isPasswordVisible,
  onTogglePasswordVisibility,
  onForgotPasswordPress,
  onSubmit,
  t,
  fontFamily,
  iconColor,
}: AuthFieldsProps) {
  const icon = { size: 19, strokeWidth: 1.5, color: iconColor };
  const goKey = { returnKeyType: 'go', onSubmitEditing: onSubmit } as const;
  const fullname = {
    label: t('auth.fullname'),
    leftAdornment: <UserRound {...icon} />,
    fontFamily,
    inputProps: { placeholder: t('auth.fullname_placeholder'), autoComplete: 'name', autoCapitalize: 'words' },
  } as const;
  const email = {
    label: t('auth.email'),
    leftAdornment: <Mail {...icon} />,
    fontFamily,
    showsAsTyped: true,
    inputProps: {
      placeholder: t('auth.email_placeholder'),
      keyboardType: 'email-address',
      autoComplete: 'email',
      autoCapitalize: 'none',
      style: { textAlign: 'left', writingDirection: 'ltr' },
    },
  } as const;
  const VisibilityIcon = isPasswordVisible ? EyeOff : Eye;
  const password = {
    label: t('auth.password'),
    leftAdornment: <Lock {...icon} />,
    rightAdornment: (
      <View className="-me-2.5">
        <IconButton
          label={t(isPasswordVisible ? 'auth.hide_password' : 'auth.show_password')}
          onPress={onTogglePasswordVisibility}
        >
          <VisibilityIcon {...icon} />
        </IconButton>
      </View>
    ),
    fontFamily,
    showsAsTyped: true,
    inputProps: {
      placeholder: t('auth.password_placeholder'),
      secureTextEntry: !isPasswordVisible,
      autoCapitalize: 'none',
      ...goKey,
    },
  } as const;

  if (mode === 'forgot') {
    return <FormInput control={forgotControl} name="email" {...email} inputProps={{ ...email.inputProps, ...goKey }} />;
  }
  if (mode === 'register') {
    return (
      <>
        <FormInput control={registerControl} name="fullname" {...fullname} />
        <FormInput control={registerControl} name="email" {...email} />
        <FormInput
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
      <FormInput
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
