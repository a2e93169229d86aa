/*
 * Runs a list card in a real page against a table that can answer, fail or stay silent, and checks
 * what the attendee reads at each step. Each test opens a card over a store entry, changes the
 * table or the connection, and polls the visible texts, since loading and rendering take their
 * time.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { beforeEach, expect, it, vi } from 'vitest';
import { platformAnswered, platformIsSilent } from '../../core/offline/connection';
import { storeComponentData, whileDownloading } from '../../data/ComponentDataHelper';
import type { StoreEntry } from '../../data/stores/StoreEntry';
import { Card } from '../../navigation/cards/Card';
import { useModel } from '../../navigation/cards/useModel';
import { LayersView } from '../../ui/layers/LayersView';
import { goBack } from '../../ui/layers/layers';
import { ListCard } from './ListCard';
import { ListModel } from './ListModel';

type Note = { Id: string };

/** What the cloud table holds; null while it doesn't answer. */
let table: string[] | null;
/**
 * The table is looked up at each read, so a test can change it between loads. Null rejects, while
 * an empty array is a proper answer with no rows.
 */
const inTable: StoreEntry<Note> = {
  data: 'Notes',
  source: { from: 'table', read: async () => table?.map((Id) => ({ Id })) ?? Promise.reject(new Error('Timed out')) },
};

const Row = ({ item, model }: { item: Note; model: ListModel<Note> }) => `${model.card.component.Heading} ${item.Id}`;

/**
 * The id matters beyond the card: opening the same one again finds what was kept for it, so tests
 * that must start with nothing take a random id.
 */
function open(Id: string, entry: StoreEntry<Note>) {
  function Notes({ card }: { card: Card }) {
    const model = useModel(card, () => new ListModel(card, entry));
    return <ListCard model={model} row={Row} emptyText="Nothing" />;
  }
  const component = { Id, Type: 'Notes', Heading: 'Note' };
  const card = new Card({ id: Id, component }, Notes);
  card.shown.value = true;
  render(
    <>
      <Notes card={card} />
      <LayersView />
    </>,
    document.body,
  );
  return card;
}

/**
 * Texts come in document order, so the header of an open dialog follows the list's own lines.
 */
const shown = () =>
  Array.from(document.querySelectorAll('.list__row, .list__empty, dialog[open] header'), (each) => each.textContent);

// Closes a dialog that the test before may have left open, which would otherwise turn up among the
// texts.
beforeEach(async () => {
  document.body.style.cssText = 'display: flex; flex-direction: column; height: 800px';
  await goBack('phone');
});

it('tells of a failed load only while it has nothing, and keeps what it once had', async () => {
  const id = crypto.randomUUID();
  table = null;
  const card = open(id, inTable);
  await expect.poll(shown).toEqual(['Unable to load data', 'Error']);
  await goBack('phone');

  table = ['one'];
  // Hiding the card and showing it again is what makes it load anew; until then the old notice
  // stays.
  card.shown.value = false;
  await expect.poll(shown).toEqual(['Unable to load data']);
  card.shown.value = true;
  await expect.poll(shown).toEqual(['Note one']);

  // The table fails again, yet the new card with the same id shows the kept row and no error.
  table = null;
  open(id, inTable);
  await expect.poll(shown).toEqual(['Note one']);
});

it('looks again without a word where it has nothing', async () => {
  const read = vi.fn().mockRejectedValue(new Error('Timed out'));
  open(crypto.randomUUID(), { data: 'Notes', source: { from: 'table', read } });
  await expect.poll(shown).toEqual(['Unable to load data', 'Error']);
  await goBack('phone');
  // Silence followed by an answer plays a lost and regained connection, which sets off the second
  // read. That one fails too, but opens no dialog.
  platformIsSilent();
  platformAnswered();
  await expect.poll(() => read.mock.calls.length).toBe(2);
  await expect.poll(shown).toEqual(['Unable to load data']);
});

it('doesn’t call itself empty while it is offline, and fills when it is online', async () => {
  table = [];
  platformIsSilent();
  open(crypto.randomUUID(), inTable);
  await expect.poll(shown).toEqual([expect.stringContaining('as soon as you are online')]);
  platformAnswered();
  await expect.poll(shown).toEqual(['Nothing']);
});

it('asks once more when it missed something while an earlier answer was on its way', async () => {
  // Holds the resolver of the latest read, so the test decides when each answer arrives.
  let answer = (_: Note[]) => {};
  let asked = 0;
  const read = () => {
    asked += 1;
    return new Promise<Note[]>((resolve) => (answer = resolve));
  };
  open(crypto.randomUUID(), { data: 'Notes', source: { from: 'table', read } });
  await expect.poll(() => asked).toBe(1);
  // The connection comes and goes while the first read is still open. The list must not settle for
  // that answer, and must ask exactly once more.
  platformIsSilent();
  platformAnswered();
  answer([{ Id: 'old' }]);
  await expect.poll(() => asked).toBe(2);
  answer([{ Id: 'new' }]);
  await expect.poll(shown).toEqual(['Note new']);
  expect(asked).toBe(2);
});

it('shows what the device holds while newer data is on its way, and then that', async () => {
  await storeComponentData('Notes-blob', '[{"Id":"old"}]');
  // This download never ends, so the old row can come from nowhere but the device. The key joins
  // the entry's data name and the card's id, hence the fixed id 'blob'.
  whileDownloading('Notes-blob', () => new Promise(() => {}));
  open('blob', { data: 'Notes', source: { from: 'blob' } });
  await expect.poll(shown).toEqual(['Note old']);
  await storeComponentData('Notes-blob', '[{"Id":"new"}]');
  await expect.poll(shown).toEqual(['Note new']);
});
