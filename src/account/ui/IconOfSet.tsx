import { Circle, Ellipse, Line, Path, Polyline, Rect, Svg } from 'react-native-svg';
import type { LucideIconByNameProps } from './LucideIconByName';

type Shape = [keyof typeof SHAPES, Record<string, string>];

const SHAPES = { path: Path, circle: Circle, rect: Rect, line: Line, ellipse: Ellipse, polyline: Polyline };
/** An icon by its name; another name of the same icon leads there. */
const icons: Partial<Record<string, Shape[] | string>> = require('@assets/icons/set.json');

const UNKNOWN = 'HelpCircle';
const ALIASES = new Map(['Zap', 'Hand', 'Languages', 'Box'].map((name) => [name.toLowerCase(), name]));

/** The name under which the set holds what a document calls by this name. */
export function resolveLucideExportKey(name: string): string {
  const trimmed = name.trim();
  if (!trimmed) return UNKNOWN;
  const capitalised = trimmed.charAt(0).toUpperCase() + trimmed.slice(1);
  const forms = [trimmed, capitalised, `${capitalised}Icon`, `Lucide${capitalised}`];
  return ALIASES.get(trimmed.toLowerCase()) ?? forms.find((form) => shapesOf(form)) ?? UNKNOWN;
}

/** The set calls Zap also ZapIcon and LucideZap. */
function shapesOf(key: string): Shape[] | undefined {
  const name = key.replace(/^Lucide|Icon$/, '');
  const found = Object.hasOwn(icons, name) ? icons[name] : undefined;
  return typeof found === 'string' ? shapesOf(found) : found;
}

/** Loaded late, by `LucideIconByName` alone. */
export default function IconOfSet({ name, size, color, strokeWidth }: LucideIconByNameProps) {
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      color={color}
      stroke={color}
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {shapesOf(resolveLucideExportKey(name))?.map(([shape, attributes], index) => {
        const Element = SHAPES[shape];
        return <Element key={index} {...attributes} />;
      })}
    </Svg>
  );
}
