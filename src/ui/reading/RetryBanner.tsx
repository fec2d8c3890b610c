import { InfoBanner } from '../banners/InfoBanner';
import { SoftActionButton } from '../buttons/SoftActionButton';

interface RetryBannerProps {
  /** Nothing shows while there is none. */
  error: string | null;
  onRetry?: () => void;
}

/** What a failed read says, with another try. */
export function RetryBanner({ error, onRetry }: RetryBannerProps) {
  if (!error) return null;
  return (
    <>
      <InfoBanner icon="alert-circle-outline" variant="danger">
        {error}
      </InfoBanner>
      {onRetry ? (
        <SoftActionButton
          icon="refresh"
          label="Try again"
          variant="ghost"
          onPress={onRetry}
          style={{ marginBottom: 12 }}
        />
      ) : null}
    </>
  );
}
