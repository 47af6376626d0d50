const PERSIAN_SCRIPT = /[\u0600-\u06FF\u0750-\u077F\u08A0-\u08FF]/;
const RIGHT_TO_LEFT_ISOLATE = '\u2067';
const POP_DIRECTIONAL_ISOLATE = '\u2069';

/** True when the text holds at least one Persian-script character; Persian digits count. */
export const isPersianScript = (text: string | null | undefined): boolean =>
  Boolean(text) && PERSIAN_SCRIPT.test(text ?? '');

/** Makes a Persian fragment read from right to left whatever stands around it. */
export function forcePersianBidi(text: string | null | undefined): string {
  const trimmed = text?.trim();
  if (!trimmed) return '';
  if (trimmed.startsWith(RIGHT_TO_LEFT_ISOLATE) && trimmed.endsWith(POP_DIRECTIONAL_ISOLATE)) return trimmed;
  return RIGHT_TO_LEFT_ISOLATE + trimmed + POP_DIRECTIONAL_ISOLATE;
}

/** Without what nobody sees, such as the marks of direction in copied text. Persian words keep their half-spaces. */
export const removeUnseenMarks = (text: string): string => text.replace(/\p{Cf}(?<![\u0600-\u06FF]\u200C)/gu, '');
