import type { Route } from '../contract';

interface Match {
  route: Route;
  params: Record<string, string>;
}

/** Finds the route for a request; a literal segment wins over a parameter in its place. */
export function createRouter(routes: Route[]): (method: string, path: string) => Match | null {
  const ordered = routes
    .map((route) => ({ route, segments: route.path.split('/') }))
    .sort((a, b) => (rank(a.route.path) < rank(b.route.path) ? -1 : 1));

  return (method, path) => {
    const segments = path.split('/');
    for (const { route, segments: pattern } of ordered) {
      if (route.method !== method) continue;
      const params = matchSegments(pattern, segments);
      if (params) return { route, params };
    }
    return null;
  };
}

/** The parameters of a path that fits a pattern; null when it does not fit. */
export function matchSegments(pattern: string[], segments: string[]): Record<string, string> | null {
  if (pattern.length !== segments.length) return null;
  const params: Record<string, string> = {};
  for (const [index, expected] of pattern.entries()) {
    const segment = segments[index] ?? '';
    if (!expected.startsWith(':')) {
      if (expected !== segment) return null;
      continue;
    }
    const value = decodeSegment(segment);
    if (!value) return null;
    params[expected.slice(1)] = value;
  }
  return params;
}

function decodeSegment(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return '';
  }
}

const rank = (path: string) => path.replaceAll(':', '\uffff');
