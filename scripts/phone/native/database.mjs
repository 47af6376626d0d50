import Database from 'better-sqlite3';

/** Real SQLite in memory. After expo-sqlite/android/src/main/java/expo/modules/sqlite/SQLiteModule.kt. */
export class NativeDatabase {
  #db = new Database(':memory:');
  initSync() {}
  closeSync = () => this.#db.close();
  execSync = (sql) => void this.#db.exec(sql);
  prepareSync = (statement, sql) => statement.take(this.#db.prepare(sql));
  initAsync = async () => this.initSync();
  closeAsync = async () => this.closeSync();
  execAsync = async (sql) => this.execSync(sql);
  prepareAsync = async (statement, sql) => this.prepareSync(statement, sql);
}

export class NativeStatement {
  #statement;
  #rows = [];
  take(statement) {
    this.#statement = statement;
  }
  runSync(_db, values, blobs, isList) {
    const given = { ...values, ...blobs };
    const bound = isList ? Object.values(given) : [given];
    if (this.#statement.reader) {
      this.#rows = this.#statement.raw().all(...bound);
      return { changes: 0, lastInsertRowId: 0, firstRowValues: this.#rows.shift() ?? [] };
    }
    const { changes, lastInsertRowid } = this.#statement.run(...bound);
    return { changes, lastInsertRowId: Number(lastInsertRowid), firstRowValues: [] };
  }
  stepSync = () => this.#rows.shift() ?? null;
  getAllSync = () => this.#rows.splice(0);
  getColumnNamesSync = () => this.#statement.columns().map(({ name }) => name);
  resetSync() {}
  finalizeSync() {}
  runAsync = async (...all) => this.runSync(...all);
  stepAsync = async () => this.stepSync();
  getAllAsync = async () => this.getAllSync();
  getColumnNamesAsync = async () => this.getColumnNamesSync();
  resetAsync = async () => {};
  finalizeAsync = async () => {};
}
