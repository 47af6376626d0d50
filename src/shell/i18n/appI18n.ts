import i18next, { type PostProcessorModule } from 'i18next';
import { initReactI18next } from 'react-i18next';
import { setAlertOkText } from '@/platform/alert';
import { syncDirectionForLanguage } from '../direction/languageDirection';
import en from './en.json';
import fa from './fa.json';

const SUPPORTED_LANGUAGES = ['en', 'fa'] as const;
const DEFAULT_LANGUAGE = 'fa';

/** Every text that the app shows comes from this instance; it starts in Persian and falls back to it. */
const appI18n = i18next.createInstance();

appI18n.on('languageChanged', (language) => void syncDirectionForLanguage(language, { shouldReloadApp: false }));

appI18n.on('languageChanged', () => setAlertOkText(appI18n.t('common.ok')));

/** English texts are written for several things; their numbers come formatted, so that i18next cannot tell one from many. */
const ONE_THING =
  /\b1 (card|collocation|concept|day|episode|freeze|guess|idiom|item|learner|mission|movie|part|phrase|play|question|result|step|title|word)e?s( are)?\b/g;
const singular: PostProcessorModule = {
  type: 'postProcessor',
  name: 'singular',
  process: (text: string) => text.replace(ONE_THING, (_, thing, verb) => `1 ${thing}${verb ? ' is' : ''}`),
};

void appI18n
  .use(initReactI18next)
  .use(singular)
  .init({
    postProcess: singular.name,
    lng: DEFAULT_LANGUAGE,
    fallbackLng: DEFAULT_LANGUAGE,
    supportedLngs: [...SUPPORTED_LANGUAGES],
    resources: { en: { translation: en }, fa: { translation: fa } },
    interpolation: { escapeValue: false },
    initAsync: false,
    showSupportNotice: false,
  });

export default appI18n;
