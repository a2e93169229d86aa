import { useEffect, useRef } from 'preact/hooks';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { DocumentTiles } from '../../../subjects/documents/DocumentTiles';
import { emptyTextOf } from '../../../subjects/lists/ListCard';
import { usePace } from '../../../ui/list/usePace';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { TabStrip } from '../../../ui/tabs/TabStrip';
import { ResourceGalleryModel } from './ResourceGalleryModel';
import './ResourceGalleryCard.css';

/** The library: posters, presenters' documents, brochures and recordings, a tab for each. */
export function ResourceGalleryCard({ card }: { card: Card }) {
  const model = useModel(card, () => new ResourceGalleryModel(card));
  const heading = plainText(card.component.Heading);
  return (
    <Page title={heading} buttons={model.filterButton}>
      <div class="resourceGallery vorlanTabPanel">
        <TabStrip tabs={model.tabs.value} active={model.activeTab} label={heading} />
        <Documents key={model.question.value} model={model} label={heading} />
      </div>
    </Page>
  );
}

/** How far before the last tile the next page is asked for. */
const PAGE_AHEAD = '200px';

/** The answer to one question: another tab or filter gets a list of its own, which starts at its top. */
function Documents({ model, label }: { model: ResourceGalleryModel; label: string }) {
  const scroller = useRef<HTMLDivElement>(null);
  const end = useRef<HTMLDivElement>(null);
  const documents = model.documents.value;
  const emptyText = documents.length === 0 && emptyTextOf(model, 'No matching records found');
  const ids = documents.map(({ Id }) => Id);
  const isDrawn = usePace(ids);
  const tiles = documents.filter(({ Id }) => isDrawn(Id).value);
  const isWhole = tiles.length === documents.length;

  // Anew for every page: in a large window the end may stay in sight.
  useEffect(() => {
    if (!isWhole) return;
    const onEnd = (entries: IntersectionObserverEntry[]) => entries.at(-1)?.isIntersecting && model.nextPage();
    const watcher = new IntersectionObserver(onEnd, { root: scroller.current, rootMargin: PAGE_AHEAD });
    if (end.current) watcher.observe(end.current);
    return () => watcher.disconnect();
  }, [model, documents, isWhole]);

  return (
    <div ref={scroller} class="resourceGalleryDocuments noticeFloor">
      <DocumentTiles documents={tiles} onOpen={model.onResourceTap} label={label} />
      {emptyText && <p class="list__empty">{emptyText}</p>}
      <div ref={end} />
    </div>
  );
}
