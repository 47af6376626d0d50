// What a type can't say of a reply. The generator of `replyShapes.ts` reads these words.

/** Without it, the record that it belongs to is of no use. Of a text: it is not empty either. */
export type Needed<Value> = Value;

/** The record that it belongs to is of no use without its name; there may be nothing under it. */
export type Given<Value> = Value;

/** A list that is of no use when one of its elements is missing, or all are. */
export type Whole<List extends readonly unknown[]> = List;
