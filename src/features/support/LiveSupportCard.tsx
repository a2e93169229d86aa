import { useEffect, useRef } from 'preact/hooks';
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
import { cancelRequest, ticket } from './LiveSupportHelper';
import { SupportRequest } from './SupportRequest';

/** The help desk: a question, the wait, and a conversation. */
export function LiveSupportCard({ card }: { card: Card }) {
  const isShown = card.shown.value;
  const isActive = ticket.value.stage === 'active';
  const guard = useHomeGuard(isShown, isActive);
  useEffect(() => void (isShown && lookForTicket()), [isShown]);

  function goHome() {
    guard.lift();
    if (card.shown.peek() && hasHomeScreen()) tabpanel.peek()?.showFirst();
  }

  return (
    <Page title={plainText(card.component.Heading)} mayLeave={guard.mayLeave}>
      {isActive ? (
        <Conversation isShown={isShown} onEnd={goHome} />
      ) : (
        <SupportRequest component={card.component} isShown={isShown} onDone={goHome} />
      )}
    </Page>
  );
}

function hasHomeScreen() {
  const preferences = getMobileAppPreferences();
  return preferences !== undefined && hasHomeCard(preferences);
}

/**
 * Going home ends the conversation, so the attendee is asked. A tap that comes when the desk has just closed the ticket
 * was meant for that question: it only lifts the guard. A conversation that ended elsewhere in the app leaves none.
 */
function useHomeGuard(isShown: boolean, isActive: boolean) {
  const isUp = useRef(false);
  isUp.current = isShown && (isActive || isUp.current);
  const lift = () => {
    isUp.current = false;
  };

  async function mayLeave() {
    if (!isUp.current || !hasHomeScreen()) return true;
    const isEnding = isActive && (await confirmEnd());
    if (isEnding) cancelRequest({ isCompleted: true });
    if (isEnding || !isActive) lift();
    return isEnding;
  }

  return { mayLeave, lift };
}

function confirmEnd() {
  const text = getMessage('EndLiveSupportConfirmationText', 'Are you sure you want to end Live Support?');
  return MessageBox.confirm(getMessage('EndLiveSupport', 'End Live Support'), text, { headingIcon: 'fas fa-user' });
}
