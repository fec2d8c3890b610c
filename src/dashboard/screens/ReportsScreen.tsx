import { useState } from 'react';
import { useStorageCenters } from '../../centers/picker/useStorageCenters';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import { useShowAccountingSync } from '../../tax/accountingSync';
import { FormScreen, Muted, showMessage, useStoreMenu } from '../../ui';
import { ReportCard } from '../reports/ReportCard';
import { firstReportChoices, type ReportChoices, reportBody } from '../reports/reportRequest';
import { REPORTS, type ReportDefinition } from '../reports/reports';

/** The reports that the service makes files of. */
export function ReportsScreen() {
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStore()?.storeId;
  const hasAccounting = useShowAccountingSync();
  const [expandedId, setExpandedId] = useState<string | null>(null);
  const [choices, setChoices] = useState(firstReportChoices);

  const expanded = REPORTS.find(({ id }) => id === expandedId);
  const { centers } = useStorageCenters(
    Boolean(expanded?.storageCenterOptions || expanded?.periodCenterOptions),
  );
  const choose = (changes: Partial<ReportChoices>) =>
    setChoices((current) => ({ ...current, ...changes }));
  const showsAccountingSync = (report: ReportDefinition) =>
    hasAccounting && report.supportsAccountingSync === true;

  /** The request for a report as it is chosen now; where there can't be one, the user is told why. */
  const requestFor = (report: ReportDefinition) => {
    if (storeId === undefined) return;
    if (!canUserDo(report.requiredFeature)) {
      showMessage(
        isOwner
          ? "This report isn't available for your store."
          : "You can't run this report. Ask the store owner to give it to you.",
      );
      return;
    }
    const { body, error } = reportBody(report, choices, {
      storeId,
      centers,
      showsAccountingSync: showsAccountingSync(report),
    });
    if (body) return () => report.generate(storeId, body);
    showMessage(error);
  };

  return (
    <FormScreen title="Reports" onMenuPress={openMenu}>
      <Muted style={{ marginBottom: 10 }}>Choose a report to generate</Muted>
      {REPORTS.map((report) => (
        <ReportCard
          key={report.id}
          report={report}
          expanded={report.id === expandedId}
          onToggle={() => setExpandedId(report.id === expandedId ? null : report.id)}
          getRequest={() => requestFor(report)}
          choices={choices}
          choose={choose}
          centers={centers}
          showsAccountingSync={showsAccountingSync(report)}
        />
      ))}
    </FormScreen>
  );
}
