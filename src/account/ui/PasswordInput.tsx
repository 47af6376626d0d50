import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import Lock from 'lucide-react-native/icons/lock';
import { useState, type ComponentProps } from 'react';
import type { FieldValues } from 'react-hook-form';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { IconButton } from '@/shell/kit/IconButton';
import { useColors } from '@/shell/theme/useColors';
import { FormInput } from './FormInput';

/** A password in a form, hidden until its eye is pressed. */
export function PasswordInput<Values extends FieldValues>({
  inputProps,
  ...field
}: ComponentProps<typeof FormInput<Values>>) {
  const { t } = useTranslation();
  const { textSecondary } = useColors();
  const [isVisible, setIsVisible] = useState(false);
  const icon = { size: 19, strokeWidth: 1.5, color: textSecondary };
  const VisibilityIcon = isVisible ? EyeOff : Eye;
  return (
    <FormInput
      {...field}
      showsAsTyped
      leftAdornment={<Lock {...icon} />}
      rightAdornment={
        <View className="-me-2.5">
          <IconButton
            label={t(isVisible ? 'auth.hide_password' : 'auth.show_password')}
            onPress={() => setIsVisible(!isVisible)}
          >
            <VisibilityIcon {...icon} />
          </IconButton>
        </View>
      }
      // To a keyboard, a password that is shown is a text like any other, to be corrected and learnt.
      inputProps={{ ...inputProps, secureTextEntry: !isVisible, autoCapitalize: 'none', autoCorrect: false }}
    />
  );
}
