/*
 * Warms up the agenda before anybody opens it. Once the programme is read and the app is at rest,
 * it loads the letters of the item names, rehearses the page with a temporary model and passes
 * that model's store to makeListAhead. The rehearsal is skipped when a card of the same component
 * is already open.
 */
import { getComponent } from '../../core/event';
import { loadLetters } from '../../core/theme/Theme';
import { whenAtRest } from '../../core/waiting/whenAtRest';
import { programme, readProgramme } from '../../data/programme/programme';
import { Card } from '../../navigation/cards/Card';
import { tabpanel } from '../../navigation/Main';
import { rehearse } from '../../ui/rehearse';
import { AgendaCard, AgendaPage } from './AgendaCard';
import { AgendaModel } from './AgendaModel';
import { makeListAhead } from './list/AgendaList';

/** Does ahead what the first tap would wait for. */
export async function prepareAgenda() {
  await readProgramme();
  await whenAtRest();
  const component = getComponent(programme.value[0]?.componentId ?? '');
  if (!component) return;
  loadLetters(programme.value.map(({ item }) => item.Name).join(''));
  const opened = tabpanel.peek()?.opened.peek() ?? [];
  if (opened.some((card) => card.component.Id === component.Id)) return;
  const model = new AgendaModel(new Card({ id: '', component }, AgendaCard));
  model.list.open();
  // The model is disposed of even if the rehearsal fails; the failure then goes on to the caller,
  // and makeListAhead is not reached.
  await rehearse(<AgendaPage model={model} />).finally(() => model.dispose());
  makeListAhead(model.store);
}
