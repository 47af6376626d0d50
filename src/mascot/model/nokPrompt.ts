/** A short invitation that Nok delivers on a screen. */
export interface NokPrompt {
  id: string;
  /** Its stable name, for analytics. */
  key: string;
  placement: string;
  message: string;
  buttonLabel: string;
  target: { kind: string; id: string | null };
}

export const BUBBLE_PROMPT_ID = 'local:bubble';
export const BUBBLE_PROMPT_KEY = 'bubble_intro';

/** The app's own prompts are unknown to the backend. */
export const isLocalNokPrompt = ({ id }: NokPrompt): boolean => id.startsWith('local:');

export function readNokPrompt(value: unknown): NokPrompt | null {
  if (!isRecord(value) || !isRecord(value.target)) return null;
  const { id, key, placement, message, buttonLabel, target } = value;
  const texts = [id, key, placement, message, buttonLabel, target.kind];
  if (!texts.every((text) => typeof text === 'string')) return null;
  return {
    id: String(id),
    key: String(key),
    placement: String(placement),
    message: String(message),
    buttonLabel: String(buttonLabel),
    target: { kind: String(target.kind), id: typeof target.id === 'string' ? target.id : null },
  };
}

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;
