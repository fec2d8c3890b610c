/*
 * Lays out the receipt of a sale: a warning where the receipt is incomplete, then the supplier,
 * invoice, customer and device values in one card, and the QR code below. The values go in as
 * label and value pairs, and those of one group stand side by side on a line. A part that the
 * receipt lacks leaves its labels in place without a value.
 */
import { StyleSheet, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';
import type { ZraReceipt } from '../../server/services/payloads';
import { DetailRow, Muted, SurfaceCard, useGlass } from '../../ui';
import { NoticeCard } from './NoticeCard';

/**
 * The label is also the React key, so labels must differ within a line. The fallback uses ||, so
 * an empty string or a 0 counts as missing, just like undefined.
 */
type Value = [label: string, value: string | number | undefined];

/** Values that share a line, with a dash for what is missing. */
const Values = ({ of }: { of: Value[] }) => (
  <View style={styles.line}>
    {of.map(([label, value]) => (
      <DetailRow
        key={label}
        label={label}
        value={value || null}
        divider={false}
        style={styles.value}
      />
    ))}
  </View>
);

/** What the tax authority gave back for a sale, with the code that anyone can check it by. */
export function FiscalReceipt({ receipt }: { receipt: ZraReceipt }) {
  const glass = useGlass();
  // Only an explicit false in receiptComplete brings up the notice, and only together with a
  // warning text; a receipt without the flag passes as complete.
  const { supplier, invoice, customer, sdc, warning, qrData } = receipt;
  return (
    <>
      {receipt.receiptComplete === false && warning ? (
        <NoticeCard tone="warning" text={warning} />
      ) : null}
      <SurfaceCard>
        <Values
          of={[
            ['Supplier TPIN', supplier?.tpin],
            ['Branch', supplier?.bhfId],
          ]}
        />
        <Values
          of={[
            ['Invoice No (RCPT)', invoice?.rcptNo],
            ['CIS Invoice No', invoice?.cisInvoiceNo],
          ]}
        />
        <Values of={[['Customer', customer?.name]]} />
        <View style={[styles.divider, { backgroundColor: glass.divider }]} />
        <Values
          of={[
            ['SDC ID', sdc?.sdcId],
            ['MRC No', sdc?.mrcNo],
          ]}
        />
        <Values of={[['VSDC Date', sdc?.vsdcDate]]} />
        <Values of={[['Internal Data', sdc?.internalData]]} />
        <Values of={[['Signature', sdc?.signature]]} />
      </SurfaceCard>
      {qrData ? (
        <View style={styles.code}>
          <View
            accessible
            accessibilityRole="image"
            accessibilityLabel="QR code"
            style={styles.paper}
          >
            <QRCode value={qrData} size={180} />
          </View>
          <Muted>Scan to verify with ZRA</Muted>
        </View>
      ) : null}
    </>
  );
}

/**
 * Equal flex shares a line evenly: two values get half each, and a single one, such as the
 * signature, the full width.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 16 },
  value: { flex: 1, minWidth: 0, paddingVertical: 6 },
  divider: { height: 1, marginVertical: 8 },
  code: { alignItems: 'center', gap: 10, paddingVertical: 8 },
  // White in the dark theme too, or no camera reads it.
  paper: { backgroundColor: 'white', padding: 12, borderRadius: 12 },
});
