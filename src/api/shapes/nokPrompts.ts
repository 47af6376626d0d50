import type { Needed } from './needed';

/** A short invitation that Nok delivers on a screen. */
export interface NokPrompt {
  id: Needed<string>;
  /** Its stable name, for analytics. */
  key: Needed<string>;
  placement: Needed<string>;
  message: Needed<string>;
  buttonLabel: Needed<string>;
  target: Needed<{ kind: Needed<string>; id: string | null }>;
}
