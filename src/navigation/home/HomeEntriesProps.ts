import type { MobileAppConfiguration } from '../../core/records';
import type { Entry } from '../entries/entries';

/** What every form of the home screen gets: icons, tiles, pages of icons or a list. */
export interface HomeEntriesProps {
  entries: Entry[];
  configuration: MobileAppConfiguration;
  onOpen: (entry: Entry) => void;
}
