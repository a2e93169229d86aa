/*
 * Asks the attendee to accept the terms of a session. shouldShowTerms tells whether the question
 * is due, showTerms puts it and notes a yes through acceptTerms. Both look at the same list of
 * accepted ids, so a session that was accepted is not asked about again.
 */
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import * as IconHelper from '../../../core/theme/IconHelper';
import { getAgendaTimes } from '../../../core/time/EventDates';
import { currentItem } from '../../../data/programme/programme';
import type { Agenda } from '../../../data/records/agenda';
import { showBox } from '../../../ui/layers/boxes';
import { Markup } from '../../../ui/Markup';
import { acceptTerms, isAccepted } from './acceptedTerms';

/** What an attendee has to accept, once on each device, before some sessions open. */

export const shouldShowTerms = (item: Agenda) =>
  item.AgendaType === 'Session' && Boolean(item.EnableEntryTerms) && !isAccepted(item);

/** Answers whether the attendee has accepted. */
export async function showTerms(item: Agenda, component: MobileAppComponent) {
  const answer = await showBox({
    title: component.Heading,
    icon: IconHelper.getIconCss(component.Icon) ?? undefined,
    css: 'notificationPopup filterPopup',
    closeLabel: getMessage('Close', 'Close'),
    escapeButton: 'close',
    content: () => <Terms item={item} componentId={component.Id} />,
    buttons: [
      { id: 'cancel', text: getMessage('Cancel', 'Cancel') },
      { id: 'accept', text: item.EntryTermsButtonText || getMessage('Accept', 'Accept'), bold: true },
    ],
  }).answered;
  // Cancelling and closing count alike as a no. Nothing is noted, so the terms are due again the
  // next time.
  if (answer !== 'accept') return false;
  // The report to the platform goes on in the background, so `true` means that the attendee
  // agreed, not that the report has arrived.
  acceptTerms(item);
  return true;
}

function Terms({ item: opened, componentId }: { item: Agenda; componentId: string }) {
  // The current item is looked up at each drawing, whereas the button's text and the id that is
  // noted come from the item given to showTerms.
  const item = currentItem(opened, componentId);
  return (
    <>
      <h3 class="agendaHeading">{item.Name}</h3>
      <p class="greyFont">{getAgendaTimes(item)}</p>
      <h4>{item.EntryTermsHeading}</h4>
      <Markup class="infoContent" html={item.EntryTermsText} />
    </>
  );
}
