import { warns } from '../platform/log';
import {
  lockPortrait,
  onScreenSizeChange,
  type ScreenSize,
  screenSize,
  unlockOrientation,
} from '../platform/orientation';

/** The shorter side, in density-independent pixels, from which a screen counts as a tablet. */
const TABLET_MIN_SIDE_DP = 600;

const isTabletSize = (width: number, height: number): boolean =>
  Math.min(width, height) >= TABLET_MIN_SIDE_DP;

let installed = false;
let isTablet: boolean | null = null;

async function applyRule({ width, height }: ScreenSize): Promise<void> {
  const wanted = isTabletSize(width, height);
  if (wanted === isTablet) return;
  isTablet = wanted;
  const turned = wanted ? unlockOrientation() : lockPortrait();
  await turned.catch(warns('Could not set the screen orientation'));
}

/** Phones stay upright, tablets turn freely. A foldable changes sides when it opens. */
export function installScreenOrientationRule(): void {
  if (installed) return;
  installed = true;
  applyRule(screenSize());
  onScreenSizeChange(applyRule);
}
