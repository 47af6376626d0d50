import 'i18next';
import type en from './en.json';
import type fa from './fa.json';

declare module 'i18next' {
  interface CustomTypeOptions {
    // Persian writes one text where English has a form for each count, so both tables name keys.
    resources: { translation: typeof en & typeof fa };
    returnNull: false;
  }
}
