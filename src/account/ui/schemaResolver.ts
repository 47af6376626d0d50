import type { FieldErrors, FieldValues, Resolver } from 'react-hook-form';
import type { ZodType } from 'zod';

/** Checks a form against its schema. The error of a field carries the key of its text. */
export const schemaResolver =
  <Values extends FieldValues>(schema: ZodType<Values>): Resolver<Values> =>
  (values) => {
    const { data, error } = schema.safeParse(values);
    if (!error) return { values: data, errors: {} };
    // The first rule that a field breaks is the one to tell.
    const errors = error.issues
      .toReversed()
      .map(({ path, code, message }) => [path.join('.'), { type: code, message }]);
    return { values: {}, errors: Object.fromEntries(errors) as FieldErrors<Values> };
  };
