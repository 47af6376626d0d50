import { AppText } from '@/shell/kit/AppText';

/** Above each part of an answer. */
export const SectionLabel = ({ children }: { children: string }) => (
  <AppText accessibilityRole="header" className="text-xs font-semibold uppercase text-noka-text-secondary">
    {children}
  </AppText>
);
