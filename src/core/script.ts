const PERSIAN_SCRIPT = /[\u0600-\u06FF\u0750-\u077F\u08A0-\u08FF]/;

/** True when the text holds at least one Persian-script character; Persian digits count. */
export const isPersianScript = (text: string | null | undefined): boolean =>
  Boolean(text) && PERSIAN_SCRIPT.test(text ?? '');
