/*
 * Lays out the whole kit on one page: a heading with the event's application name, then a section
 * for each group of pieces. The groups come from a table that is walked at each render, and each
 * gets the same configuration.
 */
import type { MobileAppConfiguration } from '../core/records';
import { BoxPieces } from './BoxPieces';
import { MessagePieces } from './MessagePieces';
import { PersonPieces } from './PersonPieces';
import { PicturePieces } from './PicturePieces';
import { RolePieces } from './RolePieces';
import { RoomPieces } from './RoomPieces';
import { RowPieces } from './RowPieces';
import { SectionPieces } from './SectionPieces';
import { SheetPieces } from './SheetPieces';
import './KitPage.css';

/**
 * The key is both the heading and the list key of a group, and the order here is the order on the
 * page. To add a group, add a line.
 */
const PIECES = {
  Roles: RolePieces,
  'Messages and popups': BoxPieces,
  Sheets: SheetPieces,
  Rows: RowPieces,
  'Tabs and sections': SectionPieces,
  Pictures: PicturePieces,
  People: PersonPieces,
  Messages: MessagePieces,
  'Over a video room': RoomPieces,
};

/**
 * Configuration goes to each group alike; those that need nothing from the event, such as
 * BoxPieces, simply don't declare it.
 */
export function KitPage({ configuration }: { configuration: MobileAppConfiguration }) {
  return (
    <>
      <header class="toolbar kitHeading">
        <h1 class="navigationBar__title">The kit</h1>
        <p>What screens are made of, in the look of {configuration.MobileAppPreferences.ApplicationName}</p>
      </header>
      <main class="kit">
        {Object.entries(PIECES).map(([name, Pieces]) => (
          <section key={name} class="kit__group">
            <h2>{name}</h2>
            <div class="kit__pieces">
              <Pieces configuration={configuration} />
            </div>
          </section>
        ))}
      </main>
    </>
  );
}
