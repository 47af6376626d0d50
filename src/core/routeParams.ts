type RouteParam = string | string[] | undefined;

/** The parameter's value, the first one when it came more than once. */
export const firstParam = (value: RouteParam): string | undefined => (Array.isArray(value) ? value[0] : value);

/** The parameter's value; one that came more than once counts as missing. */
export const singleParam = (value: RouteParam): string | undefined => (Array.isArray(value) ? undefined : value);

/** The first value of each named parameter, or nothing where it is absent. */
export const firstParams = <Name extends string>(
  params: Record<string, RouteParam>,
  names: readonly Name[],
): Record<Name, string | undefined> =>
  Object.fromEntries(names.map((name) => [name, firstParam(params[name])])) as Record<Name, string | undefined>;
