/** The member of an enumeration that a text from outside names, or nothing. */
export function memberOf<T extends string>(enumeration: Record<string, T>, text: unknown): T | undefined {
  return Object.values(enumeration).find((value) => value === text);
}
