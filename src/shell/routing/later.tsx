import { useEffect, useState, type ComponentType } from 'react';
import { logger } from '@/core/logger';
import { Notice } from '../kit/Notice';

/** What `import()` gives: a module that is at hand already stands beside the promise. */
type Loading<Module> = Promise<Module> & { _result?: Module | Promise<Module> };

/** Until the first screen is there. It comes after what stands around it, so that this is seen at once. */
let isStarting = true;

/**
 * Keeps a component, and what only it needs, out of the app's start:
 * `const AboutScreen = later(() => import('@/account/ui/AboutScreen'), 'AboutScreen')`.
 */
export function later<Props extends object, Name extends string>(
  load: () => Loading<Record<Name, ComponentType<Props>>>,
  name: Name,
): ComponentType<Props> {
  let loaded: ComponentType<Props> | null = null;

  function atHand(): ComponentType<Props> | null {
    if (loaded || isStarting) return loaded;
    const loading = load();
    loading.catch(() => undefined); // tried again below
    const { _result: module } = loading;
    if (module && !(module instanceof Promise)) loaded = module[name];
    return loaded;
  }

  return function Later(props) {
    const [part, setPart] = useState(() => ({ Component: atHand() }));
    const [hasFailed, setHasFailed] = useState(false);
    const isMissing = !part.Component && !hasFailed;

    useEffect(() => {
      if (!isMissing) return;
      let isCurrent = true;
      load().then(
        (module) => {
          loaded = module[name];
          isStarting = false;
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
