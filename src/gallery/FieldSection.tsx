/*
 * Shows the text field plain, with icons, with an error and with several lines.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { GlassInput } from '@/shell/kit/GlassInput';
import { useColors } from '@/shell/theme/useColors';

export function FieldSection() {
  const { primary } = useColors();
  // Only the name is controlled from here; the email and password fields start from defaultValue.
  // The password's error is fixed: its sample has 7 characters, one fewer than the 8 asked for,
  // but typing more does not remove the message.
  const [name, setName] = useState('');
  return (
    <>
      <GlassInput
        label="نام"
        inputProps={{ value: name, onChangeText: setName, placeholder: 'نام و نام خانوادگی پیشین' }}
      />
      <GlassInput
        label="Email"
        leftAdornment={<Ionicons name="mail-outline" size={18} color={primary} />}
        showsAsTyped
        inputProps={{ defaultValue: 'learner2026@example.com', inputMode: 'email' }}
      />
      <GlassInput
        label="رمز عبور"
        errorText="رمز عبور باید دست‌کم ۸ نویسه باشد"
        leftAdornment={<Ionicons name="lock-closed-outline" size={18} color={primary} />}
        rightAdornment={<Ionicons name="eye-outline" size={18} color={primary} />}
        showsAsTyped
        inputProps={{ defaultValue: 'secret1' }}
      />
      <GlassInput label="بازخورد" inputProps={{ multiline: true, numberOfLines: 4, textAlignVertical: 'top' }} />
    </>
  );
}
