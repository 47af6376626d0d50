/*
 * Shows the update details openly and, below them, the debug trigger around a version label that
 * asks for a long press.
 */
import { AppText } from '@/shell/kit/AppText';
import { OtaDebugInfo } from '@/shell/updates/OtaDebugInfo';
import { OtaDebugTrigger } from '@/shell/updates/OtaDebugTrigger';

export function DiagnosticsSection() {
  return (
    <>
      <OtaDebugInfo />
      <OtaDebugTrigger>
        <AppText className="text-center text-sm text-noka-text-secondary">نسخه‌ی ۱٫۰٫۰ (نگه دارید)</AppText>
      </OtaDebugTrigger>
    </>
  );
}
