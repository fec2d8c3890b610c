import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useOpenStoreId } from '../../state/openStore';
import {
  column,
  type IconName,
  InfoBanner,
  KeptTab,
  Screen,
  Segments,
  useMenuParams,
  useStoreMenu,
} from '../../ui';
import { StockTransferHistoryList } from '../history/StockTransferHistoryList';
import { IncomingTransfersList } from '../receiving/IncomingTransfersList';
import { useIncomingTransfers } from '../receiving/useIncomingTransfers';
import { SendTab } from '../sending/SendTab';
import { pickTransferTab, type TransferTab, transferTabLabel, transferTabs } from '../transferTabs';
import { NO_SEND_RIGHT_TEXT } from '../transferTexts';
import { useTransferRights } from '../useTransferRights';

const TAB_ICONS: Record<TransferTab, IconName> = {
  send: 'truck-fast-outline',
  incoming: 'inbox-arrow-down-outline',
  history: 'history',
};

/** Transfers between the open store and others: to send, to receive, and all earlier ones. */
export function StockTransferScreen() {
  const { openMenu } = useStoreMenu();
  const params = useMenuParams('stockTransfer');
  const storeId = useOpenStoreId();
  const { maySend, mayReceive } = useTransferRights();
  const tabs = transferTabs(maySend, mayReceive);
  const [chosen, setChosen] = useState(params?.tab);
  const { count, setCount } = useIncomingTransfers(storeId);
  const shown = pickTransferTab(tabs, chosen);

  // New parameters count even when they name the tab that they named before.
  useEffect(() => {
    if (params?.tab) setChosen(params.tab);
  }, [params]);

  return (
    <Screen title="Stock Transfer" onMenuPress={openMenu}>
      <View style={[column, styles.top]}>
        {maySend ? null : <InfoBanner icon="lock-outline">{NO_SEND_RIGHT_TEXT}</InfoBanner>}
        <Segments
          wide
          segments={tabs.map((tab) => ({
            value: tab,
            label: transferTabLabel(tab, count),
            icon: TAB_ICONS[tab],
          }))}
          value={shown}
          onChange={setChosen}
        />
      </View>
      {storeId > 0 ? (
        <>
          {maySend ? (
            <KeptTab shown={shown === 'send'}>
              <SendTab />
            </KeptTab>
          ) : null}
          {mayReceive ? (
            <KeptTab shown={shown === 'incoming'}>
              <IncomingTransfersList storeId={storeId} onCountChange={setCount} />
            </KeptTab>
          ) : null}
          <KeptTab shown={shown === 'history'}>
            <StockTransferHistoryList storeId={storeId} />
          </KeptTab>
        </>
      ) : null}
    </Screen>
  );
}

const styles = StyleSheet.create({ top: { marginBottom: 12 } });
