import { View } from 'react-native';

/** The column at the start of every row; badges and dots stand in its middle. */
export const RAIL_WIDTH = 44;

/** A piece of the line that joins the dots. Without a height it takes what is free. */
export const Connector = ({ color, height }: { color: string; height?: number }) => (
  <View style={[{ width: 2, backgroundColor: color }, height === undefined ? { flex: 1, minHeight: 8 } : { height }]} />
);
