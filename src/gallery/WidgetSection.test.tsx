import { updateHomeWidgets } from '@/platform/homeWidget';
import { nokWidgetTree } from '@/widget/data/nokWidgetTree';
import { LOOKS, SIZES } from './WidgetSection';

/** What the phone's own library hands to the system. */
interface Drawing {
  type: string;
  props: {
    width?: number | string;
    height?: number | string;
    orientation?: string;
    weight?: number;
    margin?: Edges;
    padding?: Edges;
    borderWidth?: Edges;
    imageHeight?: number;
    fontSize?: number;
    maxLines?: number;
    allowFontScaling?: boolean;
  };
  children?: Drawing[];
}
interface Edges {
  top: number;
  bottom: number;
}

const mockPlaced: { widgetId: number; width: number; height: number }[] = [];
const mockDrawn = new Map<number, Drawing>();
jest.mock('@/platform/homeWidget', () => {
  jest.requireActual('react-native').NativeModules.AndroidWidget = {
    getWidgetInfo: async () => mockPlaced,
    drawWidgetById: ({ light }: { light: Drawing }, _name: string, id: number) => mockDrawn.set(id, light),
  };
  return jest.requireActual('../platform/homeWidget');
});

it.each(SIZES)('is drawn whole by the phone in every state at %i x %i', async (width, height) => {
  mockDrawn.clear();
  mockPlaced.splice(0, Infinity, ...LOOKS.map((_, widgetId) => ({ widgetId, width, height })));
  await updateHomeWidgets('NokStreak', async ({ widgetId }) => {
    const look = LOOKS[widgetId];
    if (!look) throw new Error('No such widget');
    return nokWidgetTree({ ...look, width, height });
  });
  await new Promise(setImmediate);
  expect(mockDrawn.size).toBe(LOOKS.length);
  for (const [id, drawing] of mockDrawn) {
    expect([LOOKS[id]?.name, heightOf(drawing) <= height]).toEqual([LOOKS[id]?.name, true]);
  }
});

/** How high it is with all lines of its texts; the system cuts whatever has no room. */
function heightOf({ type, props, children = [] }: Drawing): number {
  const around = sum(props.padding) + sum(props.borderWidth);
  const margin = sum(props.margin);
  if (typeof props.height === 'number') return props.height + margin;
  if (type === 'TextWidget') {
    expect(props.allowFontScaling).toBe(false);
    return (props.maxLines ?? 1) * (props.fontSize ?? 12) * 1.611 + around + margin;
  }
  if (type === 'ImageWidget') return (props.imageHeight ?? 0) + margin;
  // What takes the remaining room needs none of its own.
  const isRow = props.orientation === 'HORIZONTAL';
  const heights = children.filter((child) => isRow || !child.props.weight).map(heightOf);
  const inner = isRow || type !== 'LinearLayoutWidget' ? Math.max(0, ...heights) : heights.reduce((a, b) => a + b, 0);
  return inner + around + margin;
}

const sum = (edges?: Edges) => (edges ? edges.top + edges.bottom : 0);
