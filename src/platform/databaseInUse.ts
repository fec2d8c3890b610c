/** Another tab of the browser holds the offline database; it can be opened once that one is closed. */
export class DatabaseInUse extends Error {
  constructor() {
    super('The offline data is in use in another tab.');
  }
}
