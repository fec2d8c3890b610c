import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import type { ClassificationCode } from '../../state/records';
import { Spinner, ThemedDropdown, useGlass } from '../../ui';
import { westernDigits } from '../../ui/text/typedNumbers';
import {
  CLASS_SEARCH_MIN_CHARS,
  type ClassificationResult,
  useChosenClassification,
  useClassificationSearch,
} from './useClassificationSearch';

interface ClassificationCodeSelectProps {
  value: string | null | undefined;
  /** Gets a classification code, or an empty text when the choice is cleared. */
  onChange: (code: string) => void;
}

const labelOf = ({ itemClsCd, itemClsNm }: ClassificationCode) =>
  itemClsNm ? `${itemClsCd} — ${itemClsNm}` : itemClsCd;

/** Picks one of the tax authority's product categories, which the service searches. */
export function ClassificationCodeSelect({ value, onChange }: ClassificationCodeSelectProps) {
  const glass = useGlass();
  const [text, setText] = useState('');
  const term = westernDigits(text).trim();
  const result = useClassificationSearch(term);
  const [chosen, remember] = useChosenClassification(value);

  const codes = result?.codes ?? [];
  const chosenIsListed = codes.some(({ itemClsCd }) => itemClsCd === chosen?.itemClsCd);
  const rows = chosen && !chosenIsListed && term === '' ? [chosen, ...codes] : codes;

  return (
    <View>
      <ThemedDropdown
        data={rows.map((row) => ({ ...row, label: labelOf(row) }))}
        labelField="label"
        valueField="itemClsCd"
        value={value}
        placeholder={chosen ? labelOf(chosen) : 'Tap to search, e.g. "soap" or "rice"'}
        accessibilityLabel="Classification"
        search
        searchPlaceholder={'Type a word like "soap" or "rice", or a code number'}
        onSearch={setText}
        onBlur={() => setText('')}
        maxHeight={340}
        empty={<NoRows term={term} result={result} />}
        footer={<MoreRows term={term} result={result} />}
        onChange={({ label: _label, ...row }) => {
          remember(row);
          onChange(row.itemClsCd);
        }}
        onClear={() => onChange('')}
      />
      <Text style={[styles.note, { color: glass.mutedFg }]}>
        {chosen
          ? `Current: ${labelOf(chosen)}`
          : 'ZRA product category. Search by name or code, then pick one from the list. Optional.'}
      </Text>
    </View>
  );
}

interface SearchState {
  term: string;
  result: ClassificationResult | null;
}

function NoRows({ term, result }: SearchState) {
  const glass = useGlass();
  const tooShort = term !== '' && term.length < CLASS_SEARCH_MIN_CHARS;
  return (
    <View style={styles.empty}>
      {result || tooShort ? null : <Spinner size="small" />}
      <Text
        style={[styles.emptyText, { color: result?.failed ? glass.dangerSoftFg : glass.mutedFg }]}
      >
        {tooShort
          ? `Type at least ${CLASS_SEARCH_MIN_CHARS} letters or numbers to search`
          : emptyText(term, result)}
      </Text>
    </View>
  );
}

function emptyText(term: string, result: ClassificationResult | null): string {
  if (!result) return term ? 'Searching…' : 'Loading categories…';
  if (result.failed) return "Couldn't reach the server. Check your connection and try again.";
  return term
    ? `No categories match "${term}". Try a simpler word.`
    : 'No categories to show yet. If this stays empty, contact support.';
}

function MoreRows({ term, result }: SearchState) {
  const glass = useGlass();
  if (!result || result.total <= result.codes.length) return null;
  const { codes, total } = result;
  return (
    <Text style={[styles.footer, { color: glass.mutedFg }]}>
      {term
        ? `Showing ${codes.length} of ${total} matches. Type more to narrow the list.`
        : `Showing the first ${codes.length} of ${total}. Type to search the rest.`}
    </Text>
  );
}

const styles = StyleSheet.create({
  note: { fontSize: 12, lineHeight: 17, marginTop: 6 },
  empty: { padding: 20, gap: 10, alignItems: 'center' },
  emptyText: { fontSize: 13, textAlign: 'center' },
  footer: { fontSize: 12, padding: 14 },
});
