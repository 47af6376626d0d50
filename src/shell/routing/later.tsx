import { useEffect, useState, type ComponentType } from 'react';
import { logger } from '@/core/logger';
import { Notice } from '@/shell/kit/Notice';

/**
 * Keeps a component, and what only it needs, out of the app's start:
 * `const AboutScreen = later(() => import('@/account/ui/AboutScreen'), 'AboutScreen')`.
 * The first time it comes a moment after what stands around it; from then on it is there at once.
 */
export function later<Props extends object, Name extends string>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name: Name,
): ComponentType<Props> {
  let loaded: ComponentType<Props> | null = null;

  return function Later(props) {
    const [part, setPart] = useState(() => ({ Component: loaded }));
    const [hasFailed, setHasFailed] = useState(false);
    const isMissing = !part.Component && !hasFailed;

    useEffect(() => {
      if (!isMissing) return;
      let isCurrent = true;
      load().then(
        (module) => {
          loaded = module[name];
          if (isCurrent) setPart({ Component: loaded });
        },
        (error: unknown) => {
          logger.warn('later', `${name} did not load`, error);
          if (isCurrent) setHasFailed(true);
        },
      );
      return () => {
        isCurrent = false;
      };
    }, [isMissing]);

    if (part.Component) return <part.Component {...props} />;
    return hasFailed ? <Notice kind="failed" onRetry={() => setHasFailed(false)} /> : null;
  };
}
