/*
 * Draws a centred gold text link that pushes the catalogue route, so that going back returns to
 * the screen it was pressed on.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { PATH_CATALOG_HREF } from '../../model/pathHrefs';
import { PathPressable } from '../kit/PathPressable';

/** The way to all challenges, below what the learner has. */
export function CatalogLink() {
  const { t } = useTranslation();
  const router = useRouter();
  const { gold } = usePathTheme();
  // The slop asks for 8 points more on each side, so the 36-point minimum height becomes a touch
  // height of at least 52.
  return (
    <PathPressable
      accessibilityRole="link"
      hitSlop={8}
      onPress={() => router.push(PATH_CATALOG_HREF)}
      style={{ minHeight: 36, justifyContent: 'center' }}
    >
      <AppText className="text-center text-[14px] font-bold" style={{ color: gold }}>
        {t('path.noka.seeAll')}
      </AppText>
    </PathPressable>
  );
}
