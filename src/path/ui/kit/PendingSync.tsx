import { useTranslation } from 'react-i18next';
import type { ChallengeDayItem } from '@/api/shapes/paths';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { useWaitingSteps } from '../../data/waitingSteps';
import { isStepOf } from '../../model/waitingSteps';

/** Under work that is done, while some of it, or some of these items, has yet to reach the backend. */
export function PendingSync({ items }: { items?: readonly ChallengeDayItem[] }) {
  const { t } = useTranslation();
  const { gold } = usePathTheme();
  const isWaiting = useWaitingSteps(({ steps }) =>
    steps.some((step) => !items || items.some((item) => isStepOf(step, item))),
  );
  if (!isWaiting) return null;
  return (
    <AppText className="text-[12px]" style={{ color: gold }}>
      {t('path.pendingSync')}
    </AppText>
  );
}
