/*
 * Shows what OtaDebugInfo knows of the running app, and a row that sends test crash reports. One
 * press sends both a plain message and an exception through the same client as real reports, waits
 * for the flush, and then shows an alert.
 */
import Bug from 'lucide-react-native/icons/bug';
import { useTranslation } from 'react-i18next';
import { crashReportClient } from '@/core/crashReports';
import { showAlert } from '@/platform/alert';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { ListRow } from '@/shell/kit/ListRow';
import { useColors } from '@/shell/theme/useColors';
import { OtaDebugInfo } from '@/shell/updates/OtaDebugInfo';

/** For whoever helps a learner: what runs on this phone, and whether its crash reports arrive. */
export function DeveloperPanel() {
  const { t } = useTranslation();
  const { textSecondary } = useColors();

  // The two calls go different ways through the client, so both are tried. The tag and the context
  // tell these reports from real crashes.
  async function sendTest() {
    crashReportClient.captureMessage('Hello from Production Noka!');
    crashReportClient.captureException(new Error('Sentry test error from profile-manager'), {
      tags: { test: 'manual' },
      level: 'error',
      context: {
        name: 'sentry_test',
        fields: { screen: 'profile-manager', timestamp: new Date().toISOString() },
      },
    });
    // Reports may still be queued on the phone, so the alert waits until the flush is over. If the
    // flush throws, no alert appears.
    await crashReportClient.flush();
    showAlert(t('profile.sentry.testSentTitle'), t('profile.sentry.testSentBody'));
  }
  return (
    <Card>
      <AppText className="text-base font-semibold">OTA</AppText>
      <OtaDebugInfo />
      <AppText className="mt-2 text-base font-semibold">{t('profile.sentry.sectionTitle')}</AppText>
      <ListRow
        icon={<Bug size={18} color={textSecondary} />}
        title={t('profile.sentry.testButton')}
        value={t('profile.manager.open')}
        isValueLit
        onPress={() => void sendTest()}
      />
    </Card>
  );
}
