/*
 * Writes a small table with one reply to a temporary folder for each case and examines the text
 * that replyShapeFile returns. A part without a substitute must throw, and must pass once it is
 * optional, nullable or Needed.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { replyShapeFile } from './replyShapes';

const folder = mkdtempSync(join(tmpdir(), 'reply-shapes-'));
afterAll(() => rmSync(folder, { recursive: true }));

const shapesOf = (reply: string) => {
  const table = join(folder, 'operations.ts');
  const types = 'type Needed<T> = T; interface Film { id: Needed<string> } interface Place { street: string }';
  // Operations is empty but present, because replyShapeFile throws when either interface is
  // missing.
  writeFileSync(table, `${types} interface Operations {} interface PlainOperations { 'GET /a': { reply: ${reply} } }`);
  return replyShapeFile(table)[1];
};

it('has a person decide on each part that nothing can take the place of', () => {
  for (const part of ["kind: 'film' | 'song'", "kind: 'film'", 'film: Film']) {
    const [name = '', type = ''] = part.split(': ');
    expect(() => shapesOf(`{ ${part} }`)).toThrow(`without its ${name}`);
    for (const decided of [`${name}?: ${type}`, `${name}: ${type} | null`, `${name}: Needed<${type}>`]) {
      expect(shapesOf(`{ ${decided} }`)).toContain(`${name}: `);
    }
  }
  // The only field of Place is a plain text, which has a substitute, so the whole record has one
  // too.
  expect(shapesOf('{ place: Place }')).toContain('place: orEmpty(Place)');
});
