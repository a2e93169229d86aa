/*
 * Draws the tab buttons of a person's page and, above them, a bar naming the current tab when the
 * buttons are to make room. Which tabs there are, which is chosen and whether a call is on come
 * from the `PersonModel`. A tap only tells the model, whose signals bring about the next drawing.
 */
import { getMessage } from '../../../core/app';
import { hasAcceptedMeeting, hasPendingMeeting } from '../../../subjects/meetingHub/MeetingHubHelper';
import { Icon } from '../../../ui/Icon';
import type { PersonModel } from './PersonModel';
import { ICONS, nameOfTab, type TabButton } from './tabs';
import './PersonTabs.css';

/** On a phone what the attendee has chosen takes the room of the choice, and a button brings the choice back. */
export function PersonTabs({ person }: { person: PersonModel }) {
  const { tab, inRoom } = person;
  // Ringing counts as well as being connected, but only with this very person.
  const isBusy = person.call.value !== null;
  // With 'notes' chosen and no call, the bar stands with its menu button. In a connected chat it
  // stands without the button, so the way back is closed until the call ends. In a room the choice
  // stays open throughout.
  const hidesChoice = !inRoom && (isBusy || (tab !== 'call' && tab !== 'chat'));
  return (
    <>
      {hidesChoice && (
        <div class="currentItemIndicator">
          <Icon css={`${ICONS[tab]} unstyledIcon`} />
          {nameOfTab(tab)}
          {!isBusy && (
            <button
              type="button"
              class="currentItemIndicator__menu"
              aria-label={getMessage('Menu', 'Menu')}
              onClick={() => person.show(undefined)}
            >
              <Icon css="fas fa-bars unstyledIcon" />
            </button>
          )}
        </div>
      )}
      <nav class={hidesChoice ? 'personTabs personTabs--chosen' : 'personTabs'} aria-label={person.name}>
        {person.tabs.value.map((button) => (
          <Button key={button.tab} person={person} button={button} />
        ))}
      </nav>
    </>
  );
}

/**
 * A locked tab can still be tapped, as its content is where the attendee reads how to open it.
 */
function Button({ person, button: { tab, isLocked } }: { person: PersonModel; button: TabButton }) {
  // Other locked tabs keep their colour and show just the lock.
  const isGrey = isLocked && (tab === 'requestMeeting' || tab === 'notes');
  return (
    <button
      type="button"
      class={isGrey ? 'personTab personTab--grey' : 'personTab'}
      aria-current={person.tab === tab ? 'page' : undefined}
      onClick={() => person.show(tab)}
    >
      <span class="personTab__badge">
        <Icon css={`${ICONS[tab]} unstyledIcon`} />
        {isLocked && <Icon css="fas fa-lock unstyledIcon personTab__lock" />}
        {tab === 'requestMeeting' && <MeetingMark person={person} />}
      </span>
      {nameOfTab(tab)}
    </button>
  );
}

/**
 * An accepted meeting is looked for first, so the check mark wins when another request is still
 * pending.
 */
function MeetingMark({ person }: { person: PersonModel }) {
  const connection = person.connection.value;
  if (hasAcceptedMeeting(connection)) return <Icon css="fas fa-check unstyledIcon personTab__mark" />;
  if (!hasPendingMeeting(connection)) return null;
  return <Icon css="fas fa-question unstyledIcon personTab__mark personTab__mark--pending" />;
}
