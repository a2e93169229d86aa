import type { HomeEntriesProps } from '../HomeEntriesProps';
import { HomeIcon } from './HomeIcon';
import './IconGrid.css';

/** Plain icons or, with lines between them, tiles. The columns share the width that is left over. */
export function IconGrid({ entries, configuration, onOpen }: HomeEntriesProps) {
  const tiles = configuration.MobileAppPreferences.DesktopIconsType === 'Tiles';
  return (
    <div id="desktopIconPanel" class={tiles ? 'desktop-icon-panel desktop-icon-panel--tiles' : 'desktop-icon-panel'}>
      {entries.map((entry) => (
        <HomeIcon key={entry.id} entry={entry} configuration={configuration} onOpen={onOpen} />
      ))}
    </div>
  );
}
