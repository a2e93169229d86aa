import { getComponent } from '../../core/Helper';
import { whenIdle } from '../../core/whenIdle';
import { programme, readProgramme } from '../../data/programme/programme';
import { Card } from '../../navigation/cards/Card';
import { rehearse } from '../../ui/rehearse';
import { AgendaCard, AgendaPage } from './AgendaCard';
import { AgendaModel } from './AgendaModel';

/** Does ahead what the first tap would wait for. */
export async function prepareAgenda() {
  await readProgramme();
  await whenIdle();
  const component = getComponent(programme.value[0]?.componentId ?? '');
  if (!component) return;
  const model = new AgendaModel(new Card({ id: '', component }, AgendaCard));
  model.list.open();
  await rehearse(<AgendaPage model={model} />).finally(() => model.dispose());
}
