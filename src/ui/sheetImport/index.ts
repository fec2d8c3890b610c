/**
 * Imports records from a spreadsheet in two screens: one takes the file and has the service check it,
 * the other shows the checked rows for review and sends them.
 *
 * To add a subject, write two thin screens in its feature:
 * - the first draws `SheetStartScreen` with the subject's texts and service, and opens the second with
 *   the checked rows as review rows;
 * - for people and companies (a code, a name, ways to reach them) `contactRowRules` makes the row rules
 *   out of a table of columns, and the second screen draws `ContactReviewScreen` with them;
 * - anything else keeps its own row rules and builds its second screen from `SheetReviewScreen`,
 *   `SheetRowCard` and `SheetField`, holds its rows with `useReviewedRows`, and reads a refusal with
 *   `readRowErrors`.
 */
export * from './contacts/ContactReviewScreen';
export * from './contacts/contactRowRules';
export * from './contacts/useContactExport';
export * from './review/rowErrors';
export * from './review/SheetField';
export * from './review/SheetReviewScreen';
export * from './review/SheetRowCard';
export * from './review/useReviewedRows';
export * from './start/SheetStartScreen';
export type { SheetService } from './start/useSheetStart';
