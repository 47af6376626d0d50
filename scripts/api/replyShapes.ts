/*
 * Runs the type checker over the table and prints, for each reply, an expression made of the words
 * of ./shape. shapeOf, elementOf, recordOf and fieldOf call one another down through a type, and
 * interfaces met on the way are collected as constants of their own. A required field without a
 * substitute stops the run with an error that names it. The endpoints have to be worked out before
 * the constants are printed, because that walk is what fills the collection.
 */
import ts from 'typescript';

/** Says of every reply what its type says, for when the app runs. What is `unknown` in the table is not read. */
export function replyShapeFile(file = 'src/api/operations.ts'): [name: string, text: string] {
  // Without strict the checker would drop null and undefined from the types, and nullable fields
  // would look like plain ones.
  const program = ts.createProgram([file], {
    strict: true,
    noEmit: true,
    types: [],
    lib: ['lib.es2022.d.ts'],
    module: ts.ModuleKind.ESNext,
    moduleResolution: ts.ModuleResolutionKind.Bundler,
    paths: { '@/*': ['./src/*'] },
  });
  const checker = program.getTypeChecker();
  /** Named types, each after those that it is made of. */
  const named = new Map<string, string>();
  /** Records with a part that nothing can take the place of. */
  const withNeeds = new Set<string>();

  // Null means that the value is not checked: its type is unknown or any, or nothing is left of it
  // besides null and undefined.
  const shapeOf = (type: ts.Type): string | null => {
    const kinds = kindsOf(type);
    const isEach = (flags: ts.TypeFlags) => kinds.every((kind) => kind.flags & flags);
    if (kinds.length === 0 || kinds.some((kind) => kind.flags & (ts.TypeFlags.Unknown | ts.TypeFlags.Any))) return null;
    // Set only when a single kind is left, and undefined for a real union.
    const [only] = kinds.length === 1 ? kinds : [];
    if (only?.isStringLiteral()) return `word('${only.value}')`;
    // The union 'film' | 'song' becomes filledText, which does not name the words; a plain string
    // becomes text.
    if (isEach(ts.TypeFlags.StringLike)) return isEach(ts.TypeFlags.StringLiteral) ? 'filledText' : 'text';
    if (isEach(ts.TypeFlags.NumberLike)) return 'number';
    // The checker sees boolean as the union of true and false, so it has to be caught here, before
    // the unions below.
    if (isEach(ts.TypeFlags.BooleanLike)) return 'flag';
    if (only) return checker.isArrayType(only) ? `list(${elementOf(only)})` : recordOf(only);
    // Equal shapes count once, so string | number gives either(text, number). A text beside a
    // record of unknown values has its own word, localizedText.
    const different = new Set(kinds.map((kind) => (kind.flags & ts.TypeFlags.StringLike ? 'text' : shapeOf(kind))));
    const shapes = [...different].join(', ');
    return shapes === 'text, record({})' ? 'localizedText' : `either(${shapes})`;
  };

  /** An empty text in a list is nothing to show. */
  const elementOf = (type: ts.Type) => {
    const [element] = checker.getTypeArguments(type as ts.TypeReference);
    const shape = element && shapeOf(element);
    // A field of unknown type is left out, but a list needs a shape for its elements, so unknown[]
    // throws.
    if (!shape) throw new Error(`Say what is in ${checker.typeToString(type)}`);
    return shape === 'text' ? 'filledText' : shape;
  };

  const recordOf = (type: ts.Type): string => {
    // Record<string, number> becomes recordOf(number). When the values are unknown, only the fact
    // that it is a record remains.
    const values = checker.getIndexTypeOfType(type, ts.IndexKind.String);
    const element = values && shapeOf(values);
    if (element) return `recordOf(${element})`;
    if (values) return 'record({})';
    const { name } = type.symbol;
    const isNamed = Boolean(type.symbol.flags & ts.SymbolFlags.Interface);
    // Found by its bare name, so two different interfaces reached from the table must not share
    // one.
    if (isNamed && named.has(name)) return name;
    const fields = checker.getPropertiesOfType(type).flatMap((field) => {
      const shape = fieldOf(field);
      return shape ? [{ name: field.name, shape }] : [];
    });
    const code = `record({ ${fields.map((field) => `${field.name}: ${field.shape}`).join(', ')} })`;
    // A field counts as a need unless its shape starts with or( or orEmpty(, so given, word,
    // filledText and wholeList all count. The key stored is the same text that this function
    // returns, which lets fieldOf look it up.
    if (fields.some(({ shape }) => !/^or(Empty)?\(/.test(shape))) withNeeds.add(isNamed ? name : code);
    if (!isNamed) return code;
    // Entered after its fields are worked out, so the constants it refers to are printed before
    // it. For the same reason an interface must not contain itself: the walk would not end.
    named.set(name, code);
    return name;
  };

  // The order of the tests decides. Optional comes first, so a field that is both optional and
  // nullable gets undefined as its substitute; null comes next, and only then the marks and the
  // plain substitutes '', 0, false and [].
  const fieldOf = (field: ts.Symbol): string | null => {
    const type = checker.getTypeOfSymbol(field);
    const shape = shapeOf(type);
    if (!shape) return null;
    if (field.flags & ts.SymbolFlags.Optional) return `or(undefined, ${shape})`;
    const mark = markOf(field);
    if (isNullable(type)) return mark === 'Given' ? `given(or(null, ${shape}))` : `or(null, ${shape})`;
    if (mark === 'Needed') return shape === 'text' ? 'filledText' : shape;
    // Only the outer list changes: list(list(text)) would become wholeList(list(text)).
    if (mark === 'Whole') return shape.replace(/^list/, 'wholeList');
    if (shape === 'text') return `or('', text)`;
    if (shape === 'number') return 'or(0, number)';
    if (shape === 'flag') return 'or(false, flag)';
    if (shape.startsWith('list(')) return `or([], ${shape})`;
    // One of several words has no substitute, nor has a record that needs something itself.
    if (shape !== 'filledText' && !shape.startsWith('word(') && !withNeeds.has(shape)) return `orEmpty(${shape})`;
    // For the message only: the interface's name or, for a type written in place, its text.
    const { parent } = field.valueDeclaration ?? {};
    const owner = parent && ts.isInterfaceDeclaration(parent) ? parent.name.text : parent?.getText();
    throw new Error(`Say what ${owner} is without its ${field.name}: make that field Needed, optional or nullable`);
  };

  // PlainOperations has endpoints as direct members, while Operations has tags with endpoints
  // inside. A quoted key that starts with capitals and a space, such as 'GET /a', is taken as an
  // endpoint, and anything else as a tag to open.
  const endpoints = [...interfaceOf('Operations').members, ...interfaceOf('PlainOperations').members]
    .flatMap((member) => {
      const type = checker.getTypeAtLocation(member);
      const tagged = checker.getPropertiesOfType(type);
      return ts.isPropertySignature(member) && /^'[A-Z]+ /.test(member.name.getText())
        ? [[member.name.getText(), type] as const]
        : tagged.map((symbol) => [`'${symbol.name}'`, checker.getTypeOfSymbol(symbol)] as const);
    })
    .flatMap(([endpoint, operation]) => {
      const field = checker.getPropertyOfType(operation, 'reply');
      const reply = field && checker.getTypeOfSymbol(field);
      // Binary replies and those without a shape get no entry, which is why the printed table has
      // optional keys.
      const shape = reply && reply.getSymbol()?.name !== 'ArrayBuffer' ? shapeOf(reply) : null;
      return shape ? [`${endpoint}: ${isNullable(reply) ? `or(null, ${shape})` : shape}`] : [];
    });

  function interfaceOf(name: string): ts.InterfaceDeclaration {
    const found = program
      .getSourceFile(file)
      ?.statements.find(
        (statement): statement is ts.InterfaceDeclaration =>
          ts.isInterfaceDeclaration(statement) && statement.name.text === name,
      );
    if (!found) throw new Error(`No ${name} in the table`);
    return found;
  }

  const shapes = [...named].map(([name, code]) => `const ${name} = ${code};`).join('\n');
  const table = `export const replyShapes: { [Name in Endpoint]?: words.Shape } = { ${endpoints.join(', ')} };`;
  // Whole words are compared, so orEmpty does not count as a use of or.
  const used = WORDS.filter((name) => new RegExp(`\\b${name}\\b`).test(`${shapes}${table}`));
  const imports = "import type { Endpoint } from './operations';\nimport * as words from './shape';";
  // An imported name is written out each time, and this is part of the app's first script.
  const names = `const { ${used.join(', ')} } = words;`;
  return ['replyShapes.ts', `${imports}\n\n${names}\n\n${shapes}\n\n${table}\n`];
}

/**
 * Every word that the functions above can print must stand here; one that is missing would be used
 * in the generated file without being taken from words.
 */
const WORDS = [
  'either',
  'filledText',
  'flag',
  'given',
  'list',
  'localizedText',
  'number',
  'or',
  'orEmpty',
  'record',
  'recordOf',
  'text',
  'wholeList',
  'word',
];

/** What a value can be when it is there. */
const kindsOf = (type: ts.Type): ts.Type[] =>
  (type.isUnion() ? type.types : [type]).filter(({ flags }) => !(flags & (ts.TypeFlags.Undefined | ts.TypeFlags.Null)));

const isNullable = (type: ts.Type | undefined): boolean =>
  Boolean(type?.isUnion() && type.types.some(({ flags }) => flags & ts.TypeFlags.Null));

/** The word of `shapes/needed.ts` that stands before the type of a field. */
function markOf({ valueDeclaration: field }: ts.Symbol): string | undefined {
  // Read from the written type, because an alias such as Needed<T> = T leaves no trace in the type
  // that the checker gives. An ordinary reference returns its own name, which matches no mark.
  const node = field && ts.isPropertySignature(field) ? field.type : undefined;
  return node && ts.isTypeReferenceNode(node) ? node.typeName.getText() : undefined;
}
