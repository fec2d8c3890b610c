import { useMemo, useState } from 'react';
import { RefreshControl, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { UpdateAvailableStrip } from '../../appUpdate/UpdateAvailableStrip';
import { ShiftStatusBar } from '../../shifts/ShiftStatusBar';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { idAsNumber } from '../../state/ids';
import { useCurrency, useOpenStore } from '../../state/openStore';
import { needsRestocking } from '../../state/rules';
import { useAppSelector } from '../../state/store';
import { useIncomingTransfers } from '../../transfers/receiving/useIncomingTransfers';
import { AfterFirstSight, Screen, WhileInSight } from '../../ui';
import { AssistantCard } from '../home/AssistantCard';
import { HomeStats } from '../home/HomeStats';
import { IncomingNotice } from '../home/IncomingNotice';
import { RestockList } from '../home/items/RestockList';
import { TopSellingList } from '../home/items/TopSellingList';
import { MonthCard } from '../home/MonthCard';
import { NewMonthBanner } from '../home/NewMonthBanner';
import { QuickActions } from '../home/QuickActions';
import { StoreHomeHeader } from '../home/StoreHomeHeader';
import { MadeTodayCard } from '../home/sales/MadeTodayCard';
import { RecentSalesCard } from '../home/sales/RecentSalesCard';
import { SalesByStoreCard } from '../home/sales/SalesByStoreCard';
import { SalesOverviewCard } from '../home/sales/SalesOverviewCard';
import { SectionSalesCard } from '../home/sales/SectionSalesCard';
import { useHomeFigures } from '../home/useHomeFigures';
import { useHomeReload } from '../home/useHomeReload';
import { useMenuLink } from '../home/useMenuLink';

const SIDE_MARGIN = 16;
/** From this width on, cards that belong together stand side by side. */
const SIDE_BY_SIDE_MIN_WIDTH = 760;

/** How the day goes in the open store, as far as the user may see it. */
export function HomeScreen() {
  const openStore = useOpenStore();
  const storeId = openStore?.storeId;
  const currency = useCurrency();
  const isOwner = useIsStoreOwner();
  const { canUserDo } = useAppAccessControl();
  const incoming = useIncomingTransfers(storeId);
  const { refreshKey, refreshing, refresh } = useHomeReload(storeId, incoming.ask);
  const linkTo = useMenuLink();

  const { dashboard, statistics, isOfToday } = useHomeFigures(storeId);
  const inventory = useAppSelector((state) => state.businessItemsInventory.businessItemsInventory);
  const topSelling = useAppSelector((state) => state.businessItems.topSellingBusinessItems);
  const restock = useMemo(() => inventory.filter(needsRestocking), [inventory]);

  const window = useWindowDimensions();
  const [measured, setMeasured] = useState(0);
  const width = measured || Math.max(0, window.width - 2 * SIDE_MARGIN);
  const wide = width >= SIDE_BY_SIDE_MIN_WIDTH;
  const pair = wide ? styles.sideBySide : undefined;
  const part = (share: number) => (wide ? { flex: share } : undefined);

  const id = idAsNumber(storeId) ?? 0;
  const openAssistant = linkTo('aiAssistant');
  const seesItems = canUserDo('businessItem.view');
  const seesSections = isOwner && canUserDo('storeSection.list');
  const seesProduction = canUserDo('production.list');
  return (
    <WhileInSight>
      <Screen>
        <StoreHomeHeader />
        <UpdateAvailableStrip style={{ marginHorizontal: SIDE_MARGIN }} />
        <NewMonthBanner />
        <ScrollView
          contentContainerStyle={styles.content}
          refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
        >
          <View onLayout={({ nativeEvent }) => setMeasured(Math.round(nativeEvent.layout.width))}>
            <IncomingNotice
              count={incoming.count}
              onPress={linkTo('stockTransfer', { tab: 'incoming' })}
            />
            {isOwner ? (
              <MonthCard statistics={statistics} syncing={refreshing || !isOfToday} />
            ) : null}
            {/* It stands over the sales for whoever may see those. */}
            {linkTo('sales') ? null : <ShiftStatusBar style={{ marginHorizontal: 0 }} />}
            <QuickActions />
            <HomeStats
              dashboard={dashboard}
              statistics={statistics}
              currency={currency}
              restockCount={inventory.length > 0 ? restock.length : null}
              width={width}
              linkTo={linkTo}
            />
            <AfterFirstSight>
              {seesItems && restock.length > 0 ? (
                <RestockList rows={restock} onPress={linkTo('stockLevels')} />
              ) : null}
              {isOwner && dashboard ? (
                <View style={pair}>
                  <SalesOverviewCard dashboard={dashboard} style={part(2)} />
                  <SalesByStoreCard
                    rows={dashboard.salesByStore}
                    currency={currency}
                    style={part(1)}
                  />
                </View>
              ) : null}
              {id && (seesSections || seesProduction) ? (
                <View style={pair}>
                  {seesSections ? (
                    <SectionSalesCard
                      storeId={id}
                      currency={currency}
                      refreshKey={refreshKey}
                      style={part(1)}
                    />
                  ) : null}
                  {seesProduction ? (
                    <MadeTodayCard storeId={id} refreshKey={refreshKey} style={part(1)} />
                  ) : null}
                </View>
              ) : null}
              {canUserDo('sale.view') && dashboard ? (
                <RecentSalesCard
                  sales={dashboard.recentSales}
                  currency={currency}
                  viewAll={linkTo('sales')}
                />
              ) : null}
              {seesItems && topSelling.length > 0 ? (
                <TopSellingList items={topSelling} onPress={linkTo('businessItems')} />
              ) : null}
              {canUserDo('aiAssistant.chat') && openAssistant ? (
                <AssistantCard onPress={openAssistant} />
              ) : null}
            </AfterFirstSight>
          </View>
        </ScrollView>
      </Screen>
    </WhileInSight>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: SIDE_MARGIN, paddingTop: 4, paddingBottom: 110 },
  sideBySide: { flexDirection: 'row', alignItems: 'stretch', gap: 12 },
});
