import Hourglass from 'lucide-react-native/icons/hourglass';
import { useTranslation } from 'react-i18next';
import { AppText } from './AppText';
import { Notice } from './Notice';
import { Screen } from './Screen';
import { ScreenHeader } from './ScreenHeader';

interface NotBuiltScreenProps {
  route: string;
  params?: Record<string, string | undefined>;
}

/** Stands where a screen is still to come, and leads back. Developers also see what the route was given. */
export function NotBuiltScreen({ route, params = {} }: NotBuiltScreenProps) {
  const { t } = useTranslation();
  return (
    <Screen toTheBottom>
      <ScreenHeader />
      <Notice
        kind="empty"
        icon={Hourglass}
        title={t('profile.coming_soon.title')}
        message={t('profile.coming_soon.body')}
      >
        {__DEV__ && (
          <AppText className="text-center text-sm text-noka-text-secondary">{`${route} ${JSON.stringify(params)}`}</AppText>
        )}
      </Notice>
    </Screen>
  );
}
