/*
 * Translates between a center's record and the texts of its form, and holds the limits and checks
 * for those texts. Missing values become empty texts on the way in, and empty texts become null on
 * the way out.
 */
import type { StorageCenterForm } from '../../server/services/payloads';
import type { StorageCenter } from '../../state/records';
import type { FieldCheck } from '../../ui';

export interface CenterFormValues {
  name: string;
  location: string;
  notes: string;
}

export const CENTER_LIMITS: Record<keyof CenterFormValues, number> = {
  name: 100,
  location: 255,
  notes: 500,
};

/**
 * Gives false when the text fits and a message when it does not. Spaces at the ends do not count,
 * just as they are not sent: 100 letters and a space pass, 101 letters do not.
 */
const tooLong = (field: keyof CenterFormValues, subject: string) => (values: CenterFormValues) =>
  values[field].trim().length > CENTER_LIMITS[field] &&
  `${subject} can be at most ${CENTER_LIMITS[field]} characters.`;

/**
 * An empty name cannot be too long as well, so a field has at most one problem at a time.
 */
export const CENTER_FORM_CHECKS: readonly FieldCheck<CenterFormValues>[] = [
  { field: 'name', problem: ({ name }) => !name.trim() && 'Enter a name.' },
  { field: 'name', problem: tooLong('name', 'The name') },
  { field: 'location', problem: tooLong('location', 'The location') },
  { field: 'notes', problem: tooLong('notes', 'Notes') },
];

export const centerFormValues = (center: StorageCenter | null): CenterFormValues => ({
  name: center?.storageCenterName ?? '',
  location: center?.storageCenterLocation ?? '',
  notes: center?.storageCenterNotes ?? '',
});

/** An emptied field clears what the center had. */
export const centerFormBody = ({ name, location, notes }: CenterFormValues): StorageCenterForm => ({
  storageCenterName: name.trim(),
  storageCenterLocation: location.trim() || null,
  storageCenterNotes: notes.trim() || null,
});
