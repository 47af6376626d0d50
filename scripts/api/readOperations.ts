/*
 * Parses the table as source text, without checking types, and flattens its Operations interface
 * into one list, by tag and then by endpoint. Types are carried along as the text that stands
 * there, and a second map says which module each name comes from, so that the bindings can import
 * it. Tags and endpoints must be written out in place, since a reference to another type cannot be
 * followed here and throws.
 */
import { readFileSync } from 'node:fs';
import ts from 'typescript';

/** One endpoint of the table in `src/api/operations.ts`, types as they are written there. */
export interface Operation {
  tag: string;
  method: string;
  path: string;
  /** Names of the path parameters, in path order. */
  ids: string[];
  params?: string;
  body?: string;
  form?: string;
  formFields: string[];
  reply: string;
}

interface OperationTable {
  operations: Operation[];
  /** Where each named type of the table comes from. */
  typeSources: Map<string, string>;
}

export function readOperations(file = 'src/api/operations.ts'): OperationTable {
  // The last argument links each node to its parent, which getText needs to find the source it
  // belongs to.
  const source = ts.createSourceFile(file, readFileSync(file, 'utf8'), ts.ScriptTarget.Latest, true);
  const typeSources = new Map<string, string>();
  const operations: Operation[] = [];

  for (const statement of source.statements) {
    if (ts.isImportDeclaration(statement)) {
      const bindings = statement.importClause?.namedBindings;
      // Imports without names in braces add nothing to the map.
      if (!bindings || !ts.isNamedImports(bindings)) continue;
      for (const { name } of bindings.elements) typeSources.set(name.text, literalText(statement.moduleSpecifier));
    } else if (ts.isInterfaceDeclaration(statement) && statement.name.text === 'Operations') {
      for (const [tag, endpoints] of membersOf(statement)) {
        for (const [endpoint, shape] of membersOf(endpoints)) operations.push(readOperation(tag, endpoint, shape));
      }
    } else if (ts.isTypeAliasDeclaration(statement)) {
      // A type declared in the table itself is imported from the table.
      typeSources.set(statement.name.text, './operations');
    }
  }
  return { operations, typeSources };
}

/**
 * The key 'GET /films/{id}' gives the method GET, the path /films/{id} and the ids ['id']. A
 * missing reply becomes unknown, and other missing parts stay undefined.
 */
function readOperation(tag: string, endpoint: string, shape: ts.Node): Operation {
  const [method = '', path = ''] = endpoint.split(' ');
  const parts = new Map(membersOf(shape));
  const form = parts.get('form');
  return {
    tag,
    method,
    path,
    ids: Array.from(path.matchAll(/\{(\w+)\}/g), ([, name = '']) => name),
    params: parts.get('params')?.getText(),
    body: parts.get('body')?.getText(),
    form: form?.getText(),
    formFields: form ? membersOf(form).map(([name]) => name) : [],
    reply: parts.get('reply')?.getText() ?? 'unknown',
  };
}

function membersOf(node: ts.Node): [name: string, type: ts.Node][] {
  if (!ts.isInterfaceDeclaration(node) && !ts.isTypeLiteralNode(node)) {
    throw new Error(`Write the members out here: ${node.getText()}`);
  }
  return node.members.map((member) => {
    if (!ts.isPropertySignature(member) || !member.type) throw new Error(`Not a plain member: ${member.getText()}`);
    return [literalText(member.name), member.type];
  });
}

/**
 * Gives a quoted key without its quotes; getText would keep them.
 */
const literalText = (node: ts.Node) => (ts.isStringLiteral(node) || ts.isIdentifier(node) ? node.text : node.getText());
