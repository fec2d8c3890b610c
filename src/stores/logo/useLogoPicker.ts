/*
 * Lets the user pick a picture, has prepareLogo check it, and keeps the outcome in one state value
 * from which both logo and problem are read.
 */
import { useState } from 'react';
import { pickPicture } from '../../platform/pictures';
import { type LogoResult, type PreparedLogo, prepareLogo } from './prepareLogo';

/** The picked logo or what is wrong with the picture, never both. */
export interface LogoPicker {
  logo: PreparedLogo | null;
  problem: string | null;
  preparing: boolean;
  pick: () => Promise<void>;
  drop: () => void;
}

export function useLogoPicker(onNoLibrary: () => void): LogoPicker {
  const [result, setResult] = useState<LogoResult | null>(null);
  const [preparing, setPreparing] = useState(false);

  const pick = async () => {
    // A failed library becomes undefined and is reported. Any other empty answer ends the pick
    // quietly and keeps the earlier result.
    const picked = await pickPicture().catch(() => undefined);
    if (picked === undefined) onNoLibrary();
    if (!picked) return;
    // Cleared first, so that no old logo or problem stands while the new picture is prepared.
    setResult(null);
    setPreparing(true);
    setResult(await prepareLogo(picked));
    setPreparing(false);
  };

  return {
    logo: result && 'logo' in result ? result.logo : null,
    problem: result && 'problem' in result ? result.problem : null,
    preparing,
    pick,
    drop: () => setResult(null),
  };
}
