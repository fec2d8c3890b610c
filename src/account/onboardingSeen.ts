/** A value under this key of the plain store means that this phone has shown the introduction. */
export const HAS_SEEN_ONBOARDING_KEY = 'hasSeenOnboarding';
