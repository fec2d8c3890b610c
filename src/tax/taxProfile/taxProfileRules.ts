/*
 * Keeps the options, checks and texts of a tax profile together, so that the form and the card use
 * the same words. A saved profile becomes form values here, and stored values become labels.
 */
import type { TaxProfileForm } from '../../server/services/payloads';
import type { TaxProfile } from '../../state/records';
import type { FieldCheck } from '../../ui';

export const TAX_REGISTRATION_OPTIONS = [
  { value: 'vat', label: 'VAT registered' },
  { value: 'turnover', label: 'Turnover tax (not VAT registered)' },
] as const;

/**
 * The switches write to field and leviesText reads it, so each must name a boolean of the form.
 */
export const LEVIES = [
  { field: 'tourismLevy', label: 'Tourism Levy', help: 'Adds the TL tax type' },
  {
    field: 'insuranceLevy',
    label: 'Insurance Premium Levy',
    help: 'Adds the IPL1 and IPL2 tax types',
  },
  { field: 'excise', label: 'Excise Duty', help: 'Adds the ECM and EXEEG tax types' },
] as const;

export const NO_REGISTRATION = 'Choose what your TPIN is registered for.';

/**
 * The empty registration that a form without a profile starts with is what fails this check.
 */
export const TAX_PROFILE_CHECKS: readonly FieldCheck<TaxProfileForm>[] = [
  { field: 'registration', problem: ({ registration }) => !registration && NO_REGISTRATION },
];

/** What the form starts with; nothing is chosen for a store without a profile. */
export const taxProfileChoice = (profile: TaxProfile | null): TaxProfileForm => ({
  registration: profile?.registration ?? '',
  tourismLevy: profile?.tourismLevy ?? false,
  insuranceLevy: profile?.insuranceLevy ?? false,
  excise: profile?.excise ?? false,
});

/**
 * A registration that isn't among the options is shown as it came.
 */
export const registrationLabel = (registration: string): string =>
  TAX_REGISTRATION_OPTIONS.find(({ value }) => value === registration)?.label ?? registration;

/**
 * Tourism and excise give 'Tourism Levy, Excise Duty'; with no levy the empty join becomes 'None'.
 */
export const leviesText = (profile: TaxProfileForm): string =>
  LEVIES.filter(({ field }) => profile[field])
    .map(({ label }) => label)
    .join(', ') || 'None';
