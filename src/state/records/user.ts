export interface ServiceDate {
  date: string;
  timezone_type: number;
  timezone: string;
}

/** The signed-in user. An `id` of 0 stands for nobody. */
export interface User {
  id: number;
  firstName?: string;
  lastName?: string;
  phone?: string;
  email?: string;
  /** The service's own name for the e-mail address. */
  emailAddress?: string;
  /** A third name for it, which only some sign-in answers use. */
  emailId?: string;
  emailVerified?: unknown;
  phoneVerified?: unknown;
  phoneVerificationCode?: unknown;
  phoneVerificationCodeExpiry?: unknown;
  acceptedTermsAndConditions?: unknown;
  acceptedTaxCompliance?: unknown;
  avatar?: string | null;
  last_active?: ServiceDate;
  activeStoreId?: number | null;
  created_at?: ServiceDate;
  updated_at?: ServiceDate;
  deleted_at?: unknown;
}

/** A sign-in that waits for the code from the user's e-mail. */
export interface TwoFactorChallenge {
  challengeId: string;
  sentTo: string | null;
  expiresAt: string | null;
  resendAfterSeconds: number;
}
