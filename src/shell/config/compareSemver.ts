/** Below 0 when `a` is the lower version, above 0 when it is the higher one. Pre-release and build suffixes do not count. */
export function compareSemver(a: string, b: string): number {
  const right = versionNumbers(b);
  const differences = versionNumbers(a).map((part, index) => part - (right[index] ?? 0));
  return differences.find((difference) => difference !== 0) ?? 0;
}

function versionNumbers(version: string): number[] {
  const [release = ''] = version.trim().split('-');
  const parts = release.split('.');
  return [0, 1, 2].map((index) => Number.parseInt(parts[index] ?? '', 10) || 0);
}
