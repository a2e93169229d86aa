/*
 * Checks what a speaker's page makes of a programme that differs from the speaker's record. The
 * page is opened through the model's `onTap`, the top of the card's stack is rendered, and then a
 * shorter programme is published under it.
 */
import { render } from 'preact';
import { expect, it, onTestFinished } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { agendaOf } from '../../../data/programme/programme';
import type { Agenda } from '../../../data/records/agenda';
import { Card } from '../../../navigation/cards/Card';
import { SpeakersModel } from './SpeakersModel';

it('says where and when a speaker is on by the programme, not by the copy in their own record', async () => {
  const component = { Id: 'speakers', Type: 'Speakers', Heading: '' };
  const MobileAppComponents = [component, { Id: 'a', Type: 'Agenda' }];
  setAppConfiguration({ MobileAppComponents, MobileAppPreferences: {} } as MobileAppConfiguration);
  const card = new Card({ id: 'speakers', component }, () => null);
  const model = new SpeakersModel(card);
  const place = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => {
    render(null, place);
    model.dispose();
  });
  const copy = { StartTime: '0900', EndTime: '1000', Location: 'Hall' };
  const Presentations = ['roots', 'leaves', 'workshop'].map((id) => ({ ...copy, Id: id, Name: id, AgendaItemId: id }));
  // The capitals in 'ROOTS' are on purpose: the speaker's copy says 'roots', and the two must
  // still be matched.
  const moved = { Id: '1', AgendaItemId: 'ROOTS', Name: 'Deep roots', Location: 'Garden', StartTime: '1100' };
  const publish = (...items: Agenda[]) => agendaOf('a').replace(items);
  // The model has to see 'leaves' listed once. Only then does its absence later mean that it was
  // withdrawn; otherwise its copy would be shown.
  publish(moved, { Id: '2', AgendaItemId: 'leaves' });
  model.onTap({ Id: 'ida', Presentations });
  const Root = card.stack.top?.draw ?? (() => null);
  render(<Root />, place);
  publish(moved);
  const shown = () => Array.from(place.querySelectorAll('.presentation'), ({ textContent }) => textContent);
  // Three copies go in and two entries come out. 'roots' has the programme's name, place and start
  // of 1100 without an end, 'leaves' is gone, and 'workshop', which was never listed, keeps 0900
  // to 1000 from its copy.
  await expect.poll(shown).toEqual(['Deep roots11:00amGarden', 'workshop9:00am - 10:00amHall']);
});
