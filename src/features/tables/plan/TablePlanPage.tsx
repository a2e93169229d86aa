import { useEffect, useRef, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import { whenBehind } from '../../../core/waiting/whenBehind';
import type { TablePlanData } from '../../../data/records/tablePlan';
import type { TableAllocation } from '../../../data/records/tables';
import { ZoomFrame } from '../../../ui/imageViewer/ZoomFrame';
import { Page } from '../../../ui/pages/Pages';
import { loadTablePlan, readTablePlan } from './loadTablePlan';
import { takeMeasures } from './placing/measures';
import { type PlacedPlan, placePlan } from './placing/placePlan';
import { TablePlan } from './TablePlan';

interface Props {
  componentId: string;
  /** The registration for which a table is sought. */
  allocation: TableAllocation;
  /** Takes a table with free seats that the attendee has chosen. Whoever opened the page closes it, perhaps later. */
  onTableClick(tableId: string): unknown;
}

/** The drawn floor of a function, where the attendee chooses a table. It is asked for anew at each opening, and while it stays open. */
export function TablePlanPage({ componentId, allocation, onTableClick }: Props) {
  const container = useRef<HTMLDivElement>(null);
  const [plan, setPlan] = useState<PlacedPlan | null>(null);
  const [isBusy, setIsBusy] = useState(true);
  const title = getMessage('TablePlan', 'Table Plan');

  const functionId = allocation.AgendaItemId ?? '';
  useEffect(() => {
    open();
    return whenBehind(() =>
      readTablePlan(componentId, functionId)
        .then(show)
        .catch((error) => logFailure('Renewing the table plan', error)),
    );
  }, []);

  async function open() {
    try {
      await show(await loadTablePlan(componentId, functionId));
    } finally {
      setIsBusy(false);
    }
  }

  async function show(data: TablePlanData | null) {
    if (!data || !container.current) return;
    // All in one frame would hold a slow phone up for longer than a tenth of a second.
    const measures = takeMeasures(data, getComputedStyle(container.current));
    await new Promise(requestAnimationFrame);
    const placed = placePlan(data, allocation, measures);
    await new Promise(requestAnimationFrame);
    setPlan(placed);
  }

  async function choose(tableId: string) {
    if (isBusy) return;
    setIsBusy(true);
    await onTableClick(tableId);
    setIsBusy(false);
  }

  return (
    <Page title={title}>
      <div id="tablePlan" ref={container} aria-busy={isBusy}>
        {isBusy && <div class="page__opening" />}
        {plan && (
          <ZoomFrame
            size={plan.box}
            legible={1}
            label={title}
            buttonsBelow
            zoomInLabel={getMessage('ZoomIn', 'Zoom in')}
            zoomOutLabel={getMessage('ZoomOut', 'Zoom out')}
            resetLabel={getMessage('Reset', 'Reset')}
          >
            <TablePlan plan={plan} label={title} onTableClick={choose} />
          </ZoomFrame>
        )}
      </div>
    </Page>
  );
}
