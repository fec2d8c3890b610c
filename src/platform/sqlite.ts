export type { SqlConnection, SqlValue } from './sqliteConnection';
export { connect as openSqlite } from './sqliteConnection';
