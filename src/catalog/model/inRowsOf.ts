/**
 * The rows of a grid. The list component lays out a grid of its own from left to right in every language; rows follow the
 * direction that they stand in.
 */
export const inRowsOf = <Item>(size: number, items: Item[]): Item[][] =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, row) => items.slice(row * size, (row + 1) * size));
