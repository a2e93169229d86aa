/*
 * Switches the help desk's page between the request form and the conversation. `hasConversation`
 * decides, and it also holds for a closed ticket that hasn't been put away yet. While the card is
 * shown, it counts as a screen of the ticket, and a look for an existing ticket starts each time
 * it appears.
 */
import { useEffect } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { getMobileAppPreferences } from '../../core/event';
import * as MessageBox from '../../core/MessageBox';
import type { Card } from '../../navigation/cards/Card';
import { hasHomeCard } from '../../navigation/entries/entries';
import { tabpanel } from '../../navigation/Main';
import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { Conversation } from './Conversation';
import { lookForTicket } from './followTicket';
import { cancelRequest, hasConversation, isActive, onScreen, putAway } from './LiveSupportHelper';
import { SupportRequest } from './SupportRequest';

/** The help desk: a question, the wait, and a conversation. */
export function LiveSupportCard({ card }: { card: Card }) {
  const isShown = card.shown.value;
  useEffect(() => {
    if (!isShown) return;
    lookForTicket();
    const leaveScreen = onScreen();
    // Putting away clears `isOver`, so a conversation that the desk has closed gives way to the
    // form on the next visit.
    return () => {
      leaveScreen();
      putAway();
    };
  }, [isShown]);

  function goHome() {
    if (card.shown.peek() && hasHomeScreen()) tabpanel.peek()?.showFirst();
  }

  return (
    <Page title={plainText(card.component.Heading)} mayLeave={mayLeave}>
      {hasConversation() ? (
        <Conversation onEnd={goHome} />
      ) : (
        <SupportRequest component={card.component} onDone={goHome} />
      )}
    </Page>
  );
}

function hasHomeScreen() {
  const preferences = getMobileAppPreferences();
  return preferences !== undefined && hasHomeCard(preferences);
}

/** Going home ends the conversation, so the attendee is asked. */
async function mayLeave() {
  // A ticket that still waits needs no question: leaving the page doesn't take it out of the
  // queue.
  if (!isActive() || !hasHomeScreen()) return true;
  const text = getMessage('EndLiveSupportConfirmationText', 'Are you sure you want to end Live Support?');
  const isEnding = await MessageBox.confirm(getMessage('EndLiveSupport', 'End Live Support'), text, {
    headingIcon: 'fas fa-user',
    while: isActive,
  });
  // If the desk has closed the ticket meanwhile, its stage is 'none' and this call does nothing.
  if (isEnding) cancelRequest({ isCompleted: true });
  return isEnding;
}
