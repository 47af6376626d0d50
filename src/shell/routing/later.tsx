import { useEffect, useState, type ComponentType } from 'react';
import { logger } from '@/core/logger';
import { Notice } from '@/shell/kit/Notice';

/** What `import()` gives: where the module is at hand already, it stands beside the promise. */
type Loading<Module> = Promise<Module> & { _result?: Module | Promise<Module> };

/**
 * Keeps a component, and what only it needs, out of the script that the app starts with:
 * `const AboutScreen = later(() => import('@/account/ui/AboutScreen'), 'AboutScreen')`.
 * On a phone it is there at once; in a browser its own script comes when it is first drawn.
 */
export function later<Props extends object, Name extends string>(
  load: () => Loading<Record<Name, ComponentType<Props>>>,
  name: Name,
): ComponentType<Props> {
  return function Later(props) {
    const [loading, setLoading] = useState(load);
    const [part, setPart] = useState(() => (loading._result instanceof Promise ? undefined : loading._result));
    const [hasFailed, setHasFailed] = useState(false);

    useEffect(() => {
      if (part) return;
      let isCurrent = true;
      loading.then(
        (module) => isCurrent && setPart(module),
        (error: unknown) => {
          logger.warn('later', `${name} did not load`, error);
          if (isCurrent) setHasFailed(true);
        },
      );
      return () => {
        isCurrent = false;
      };
    }, [loading, part]);

    const retry = () => {
      setHasFailed(false);
      setLoading(load());
    };
    if (hasFailed) return <Notice kind="failed" onRetry={retry} />;
    if (!part) return null;
    const Part: ComponentType<Props> = part[name];
    return <Part {...props} />;
  };
}
