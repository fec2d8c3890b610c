import { useNavigation } from '@react-navigation/native';
import { type ComponentProps, type ReactElement, type ReactNode, useCallback, useRef } from 'react';
import {
  FlatList,
  type ListRenderItem,
  type ScrollViewProps,
  StyleSheet,
  View,
} from 'react-native';
import { Text } from 'react-native-paper';
import { KeyboardAwareScrollView } from '../../../platform/keyboard';
import { counted } from '../../../state/counted';
import { Pressable } from '../../buttons/Pressable';
import { SoftActionButton } from '../../buttons/SoftActionButton';
import { ABOVE_BOTTOM_BAR, BottomBar } from '../../surfaces/BottomBar';
import { Icon } from '../../surfaces/Icon';
import { column, Screen } from '../../surfaces/Screen';
import { SurfaceCard } from '../../surfaces/SurfaceCard';
import { Badge } from '../../tags/Badge';
import { fonts, useGlass } from '../../theme';

export interface SheetCounts {
  invalid: number;
  create: number;
  update: number;
}

interface SheetReviewScreenProps<Row extends { rowId: string }> {
  /** "Review Customers". */
  title: string;
  /** "customer": a plural takes an s. */
  noun: string;
  rows: readonly Row[];
  counts: SheetCounts;
  /** Whether a row is among the invalid ones. */
  isInvalid: (row: Row) => boolean;
  /** Under the counts in the card at the top. */
  summary?: ReactNode;
  /** Gets a row and its place from 1. Keep the function and the card memoised, or typing stutters. */
  renderRow: (row: Row, position: number) => ReactElement;
  importing: boolean;
  onImport: () => void;
  backDisabled?: boolean;
}

const rowKey = ({ rowId }: { rowId: string }) => rowId;

/** A list that scrolls by itself, so it can't stand in a form; this keeps its focused field in view. */
const keyboardAwareList = (props: ScrollViewProps) => (
  <KeyboardAwareScrollView
    {...(props as ComponentProps<typeof KeyboardAwareScrollView>)}
    bottomOffset={ABOVE_BOTTOM_BAR}
  />
);

/** The second step of an import: every row of the file as an editable card, and the button that sends them. */
export function SheetReviewScreen<Row extends { rowId: string }>({
  title,
  noun,
  rows,
  counts,
  isInvalid,
  summary,
  renderRow,
  importing,
  onImport,
  backDisabled,
}: SheetReviewScreenProps<Row>) {
  const navigation = useNavigation();
  const glass = useGlass();
  const { invalid, create, update } = counts;
  const renderItem = useCallback<ListRenderItem<Row>>(
    ({ item, index }) => renderRow(item, index + 1),
    [renderRow],
  );
  const list = useRef<FlatList<Row>>(null);
  const lastShown = useRef(-1);
  const nextLook = useRef<ReturnType<typeof setTimeout>>(undefined);
  const lookAgain = (afterMs: number, look: () => void) => {
    clearTimeout(nextLook.current);
    nextLook.current = setTimeout(look, afterMs);
  };
  const showRow = (index: number, looks = 0) => {
    // The rows above get their true heights only once they are drawn, which takes a cheap phone a while.
    if (looks < 3) lookAgain(150 * 2 ** looks, () => showRow(index, looks + 1));
    list.current?.scrollToIndex({ index, animated: false });
  };
  const showNextInvalid = () => {
    const further = rows.findIndex((row, index) => index > lastShown.current && isInvalid(row));
    const index = further >= 0 ? further : rows.findIndex(isInvalid);
    lastShown.current = index;
    if (index >= 0) showRow(index);
  };
  const state = invalid === 0 ? 'all good' : `${invalid} need${invalid === 1 ? 's' : ''} attention`;
  return (
    <Screen title={title} onBackPress={navigation.goBack} backDisabled={backDisabled}>
      <FlatList
        ref={list}
        data={rows}
        renderItem={renderItem}
        keyExtractor={rowKey}
        renderScrollComponent={keyboardAwareList}
        keyboardShouldPersistTaps="handled"
        onScrollBeginDrag={() => clearTimeout(nextLook.current)}
        onScrollToIndexFailed={({ index, averageItemLength }) => {
          // The rows in between have no height yet: go about there, and then to the row itself.
          list.current?.scrollToOffset({ offset: index * averageItemLength, animated: false });
          lookAgain(100, () => showRow(index));
        }}
        initialNumToRender={4}
        maxToRenderPerBatch={4}
        windowSize={7}
        contentContainerStyle={styles.list}
        ListHeaderComponent={
          <SurfaceCard style={styles.summary}>
            <Text accessibilityRole="header" style={[styles.count, { color: glass.titleColor }]}>
              {`${counted(rows.length, noun)} · ${state}`}
            </Text>
            {create + update > 0 ? (
              <View style={styles.badges}>
                {create > 0 ? <Badge label={`${create} new`} variant="success" /> : null}
                {update > 0 ? <Badge label={`${update} to update`} /> : null}
              </View>
            ) : null}
            {summary}
          </SurfaceCard>
        }
        ListEmptyComponent={
          <Text
            style={[styles.empty, { color: glass.mutedFg }]}
          >{`No ${noun}s left to import.`}</Text>
        }
      />
      <BottomBar>
        <SoftActionButton
          icon="cloud-upload-outline"
          label={importing ? 'Importing...' : `Import ${counted(rows.length, noun)}`}
          size="lg"
          busy={importing}
          disabled={rows.length === 0 || invalid > 0}
          onPress={onImport}
        />
        {invalid > 0 ? (
          <Pressable
            accessibilityRole="button"
            accessibilityHint="Shows the next one"
            hitSlop={10}
            onPress={showNextInvalid}
            style={styles.hint}
          >
            <Text style={[styles.hintText, { color: glass.dangerSoftFg }]}>
              {`Fix or remove the ${counted(invalid, `highlighted ${noun}`)} to import.`}
            </Text>
            <Icon name="arrow-down" size={18} color={glass.dangerSoftFg} />
          </Pressable>
        ) : null}
      </BottomBar>
    </Screen>
  );
}

const styles = StyleSheet.create({
  list: { ...column, paddingTop: 8, paddingBottom: 24 },
  summary: { gap: 10 },
  count: { fontFamily: fonts.bold, fontSize: 17 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  empty: { textAlign: 'center', marginTop: 32, fontSize: 15 },
  hint: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  hintText: { flexShrink: 1, fontFamily: fonts.medium, fontSize: 13, textAlign: 'center' },
});
