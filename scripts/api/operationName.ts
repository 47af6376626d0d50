/** The method in lower case and the path in PascalCase: GET /api/v1/home/feed is getApiV1HomeFeed. */
export function operationName(method: string, path: string): string {
  const words = path.split(/[/\-{}]/).filter(Boolean);
  return method.toLowerCase() + words.map(capitalize).join('');
}

export const capitalize = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);
