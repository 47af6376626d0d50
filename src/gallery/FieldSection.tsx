import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { GlassInput } from '@/shell/kit/GlassInput';
import { nokaPalette } from '@/shell/theme/nokaPalette';

export function FieldSection() {
  const [name, setName] = useState('');
  return (
    <>
      <GlassInput
        label="نام"
        inputProps={{ value: name, onChangeText: setName, placeholder: 'نام و نام خانوادگی پیشین' }}
      />
      <GlassInput
        label="Email"
        leftAdornment={<Ionicons name="mail-outline" size={18} color={nokaPalette.shared.primary} />}
        inputProps={{ defaultValue: 'learner@example.com', inputMode: 'email' }}
      />
      <GlassInput
        label="رمز عبور"
        errorText="رمز عبور باید دست‌کم ۸ نویسه باشد"
        leftAdornment={<Ionicons name="lock-closed-outline" size={18} color={nokaPalette.shared.primary} />}
        rightAdornment={<Ionicons name="eye-outline" size={18} color={nokaPalette.shared.primary} />}
        inputProps={{ defaultValue: 'secret', secureTextEntry: true }}
      />
      <GlassInput label="بازخورد" inputProps={{ multiline: true, numberOfLines: 4, textAlignVertical: 'top' }} />
    </>
  );
}
