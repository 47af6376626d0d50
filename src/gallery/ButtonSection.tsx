import { useState } from 'react';
import { GlassButton } from '@/shell/kit/GlassButton';

const PRIMARY = { className: 'bg-noka-primary', textClassName: 'text-noka-text-onPrimary' };

export function ButtonSection() {
  const [isLoading, setIsLoading] = useState(false);
  const load = () => {
    setIsLoading(true);
    setTimeout(() => setIsLoading(false), 2_000);
  };
  return (
    <>
      <GlassButton label="ورود به نوکا" onPress={load} loading={isLoading} {...PRIMARY} />
      <GlassButton label="Always loading" onPress={load} loading {...PRIMARY} />
      <GlassButton label="Disabled" onPress={load} disabled className="bg-noka-primary/40" />
      <GlassButton label="چیزی پیچیده‌تر" onPress={load} className="border border-noka-surface-outlineVariant" />
    </>
  );
}
