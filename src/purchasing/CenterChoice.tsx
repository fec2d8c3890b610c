import { primaryOf } from '../centers/centerRecords';
import { StorageCenterSelect } from '../centers/picker/StorageCenterSelect';
import type { useCenterPicker } from '../centers/picker/useCenterPicker';
import { Muted, SurfaceCard } from '../ui';

interface CenterChoiceProps {
  label: string;
  centers: ReturnType<typeof useCenterPicker>;
  /** What it means for the goods that another center than the primary one is chosen. */
  explain: (chosen: string, primary: string) => string;
}

/** Which storage center goods go into or leave, for those who may choose. */
export function CenterChoice({ label, centers, explain }: CenterChoiceProps) {
  if (!centers.showPicker) return null;
  const primary = primaryOf(centers.centers)?.storageCenterName ?? 'Primary';
  return (
    <SurfaceCard>
      <StorageCenterSelect label={label} {...centers} onChange={centers.pick} />
      {centers.otherCenter ? (
        <Muted>{explain(centers.otherCenter.storageCenterName, primary)}</Muted>
      ) : null}
    </SurfaceCard>
  );
}
