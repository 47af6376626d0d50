import i18next, { type FormatFunction } from 'i18next';
import { initReactI18next } from 'react-i18next';
import { formatAppInteger } from '@/core/text/numbers';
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

/**
 * Texts are given numbers as they are, and write them here, in Persian with Persian digits; `latinDigits` keeps the
 * Latin ones. The number called `count` also chooses the English form for one thing (`_one`).
 */
const writeValue: FormatFunction = (value, _format, language, options) =>
  typeof value === 'number' && !options?.latinDigits ? formatAppInteger(value, language ?? DEFAULT_LANGUAGE) : value;

void appI18n.use(initReactI18next).init({
  lng: DEFAULT_LANGUAGE,
  fallbackLng: DEFAULT_LANGUAGE,
  supportedLngs: [...SUPPORTED_LANGUAGES],
  resources: { en: { translation: en }, fa: { translation: fa } },
  interpolation: { escapeValue: false, alwaysFormat: true, format: writeValue },
  initAsync: false,
  showSupportNotice: false,
});

export default appI18n;
