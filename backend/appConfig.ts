/**
 * Gives the document that the backend sends as `app-config.json` below a store path, as long as
 * the switches hold no other one. It is plain data: `sendContent` hands the object to `sendJson`
 * as it stands, so whoever changes it in place changes it for each later request of the process.
 * Texts for readers come in English and Persian, and both have to be kept in step. One constant
 * feeds `latestVersion` and `minVersion` of Android, so raising it moves the newest and the oldest
 * accepted version together. The player has a version of its own, which stays as it is then.
 */
const APP_VERSION = '1.0.0';

/** The remote configuration document: nothing to update, no maintenance, the first run on. */
export const appConfig = {
  isMaintenanceMode: false,
  maintenanceMessage: {
    en: 'Nok is tidying up the server. We will be back in a few minutes.',
    fa: 'نوک دارد سرور را مرتب می‌کند. تا چند دقیقه‌ی دیگر برمی‌گردیم.',
  },
  isOnboardingEnabled: true,
  isPathTabEnabled: true,
  android: {
    latestVersion: APP_VERSION,
    minVersion: APP_VERSION,
    releaseNotes: {
      en: ['Smoother review sessions', 'New films on the home page'],
      fa: ['مرور روان‌تر کارت‌ها', 'فیلم‌های تازه در صفحه‌ی خانه'],
    },
    updateUrls: {
      bazaar: 'https://noka.example/bazaar',
      myket: 'https://noka.example/myket',
      directWeb: 'https://noka.example/download',
    },
  },
  aboutConfig: {
    description: {
      en: 'Noka teaches you English with films, songs and short scenes. Tap a word, keep it, and meet it again when you are about to forget it.',
      fa: 'نوکا با فیلم، آهنگ و صحنه‌های کوتاه به شما انگلیسی یاد می‌دهد. روی کلمه بزنید، نگهش دارید و درست پیش از آن‌که یادتان برود دوباره ببینیدش.',
    },
    guides: [
      {
        id: 'words',
        iconName: 'Languages',
        title: { en: 'Catch words while you watch', fa: 'شکار کلمه هنگام تماشا' },
        content: {
          en: 'Tap any word or phrase in the subtitles. The film waits while you read its meaning and save it as a card.',
          fa: 'روی هر کلمه یا عبارتِ زیرنویس بزنید. فیلم صبر می‌کند تا معنی را بخوانید و آن را کارت کنید.',
        },
      },
      {
        id: 'review',
        iconName: 'Layers',
        title: { en: 'Review a little every day', fa: 'هر روز کمی مرور کنید' },
        content: {
          en: 'Cards come back after one day, then after longer and longer breaks. Five minutes a day are enough.',
          fa: 'کارت‌ها پس از یک روز برمی‌گردند و بعد هر بار با فاصله‌ی بیشتر. روزی پنج دقیقه کافی است.',
        },
      },
      {
        id: 'path',
        iconName: 'Map',
        title: { en: 'Follow a path', fa: 'یک مسیر را دنبال کنید' },
        content: {
          en: 'Choose how many minutes a day you have. The path gives you a scene and a short lesson for each day.',
          fa: 'بگویید روزی چند دقیقه وقت دارید. مسیر برای هر روز یک صحنه و یک درس کوتاه دارد.',
        },
      },
    ],
    futurePlans: [
      { en: 'More series for beginners', fa: 'سریال‌های بیشتر برای تازه‌کارها' },
      { en: 'Speaking practice with Nok', fa: 'تمرین مکالمه با نوک' },
    ],
    contacts: {
      email: 'hello@noka.example',
      telegram: 'https://t.me/noka_example',
      instagram: 'https://instagram.com/noka_example',
      website: 'https://noka.example',
    },
  },
  player: {
    latestVersion: '1.0.0',
    versionCode: 1,
    downloadUrl: 'https://noka.example/player',
    releaseNotes: { en: ['First release'], fa: ['نخستین انتشار'] },
  },
};
