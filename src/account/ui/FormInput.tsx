/*
 * Ties a GlassInput to one field of a react-hook-form form and shows the field's error below it,
 * translated.
 */
import type { ComponentProps } from 'react';
import { useController, type FieldValues, type UseControllerProps } from 'react-hook-form';
import { useTranslation } from 'react-i18next';
import { GlassInput } from '@/shell/kit/GlassInput';
import { useAppFontFamily } from '@/shell/theme/appFonts';

/**
 * `name` is checked against the fields of `Values`, so a misspelt one does not compile.
 */
type FormInputProps<Values extends FieldValues> = ComponentProps<typeof GlassInput> &
  Pick<UseControllerProps<Values>, 'control' | 'name'>;

/** A text field of a form, with the text of what is wrong with it. */
export function FormInput<Values extends FieldValues>({ control, name, inputProps, ...rest }: FormInputProps<Values>) {
  const { t } = useTranslation();
  const fontFamily = useAppFontFamily();
  const { field, fieldState } = useController({ control, name });
  // The message is a translation key; a key without a translation shows as empty text.
  const errorKey = fieldState.error?.message;
  return (
    <GlassInput
      fontFamily={fontFamily}
      {...rest}
      errorText={errorKey && t(errorKey, { defaultValue: '' })}
      inputProps={{
        ...inputProps,
        ref: field.ref,
        value: field.value,
        // The form takes the text first, so a caller's handler already reads the new value, as the
        // password screen needs when it checks the repetition again.
        onChangeText(text) {
          field.onChange(text);
          inputProps?.onChangeText?.(text);
        },
        onBlur: field.onBlur,
      }}
    />
  );
}
