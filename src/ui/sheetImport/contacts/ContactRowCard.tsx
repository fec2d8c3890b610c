import { memo } from 'react';
import { SheetField } from '../review/SheetField';
import { SheetRowCard } from '../review/SheetRowCard';
import type { RowChange } from '../review/useReviewedRows';
import { type ContactColumns, type ContactRow, keepsField } from './contactRowRules';

export const KEPT_FIELD_LABEL = 'Not in file (kept)';

interface ContactRowCardProps {
  row: ContactRow;
  position: number;
  columns: ContactColumns;
  onChange: (change: RowChange) => void;
}

/** One customer or supplier of the file, to be mended or removed. */
export const ContactRowCard = memo(function ContactRowCard({
  row,
  position,
  columns: { code, columns },
  onChange,
}: ContactRowCardProps) {
  return (
    <SheetRowCard
      position={position}
      fileRow={row.row}
      updates={row.action === 'update' ? (row[code] ?? '') : undefined}
      messages={row.errors}
      codeField={code}
      shownFields={columns.map(({ field }) => field)}
      onRemove={() => onChange({ rowId: row.rowId })}
    >
      {columns.map(({ field, label, blank, input }) => {
        const kept = keepsField(row, field) ? KEPT_FIELD_LABEL : undefined;
        return (
          <SheetField
            key={field}
            label={blank ? `${label} *` : label}
            value={String(row[field] ?? '')}
            error={row.errors[field]}
            placeholder={kept}
            note={kept}
            onChange={(text) => onChange({ rowId: row.rowId, field, text })}
            {...input}
          />
        );
      })}
    </SheetRowCard>
  );
});
