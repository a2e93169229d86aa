/*
 * Renders the support desk from a list of visitors: conversations in one section, the queue in
 * another, and a button that makes all requests disappear. It keeps no state of its own. Each
 * button sits in a form that carries the page and a contact id, and its `what` names the step that
 * `HelpDesk` then takes.
 */
import type { ComponentChildren } from 'preact';
import { GUEST } from '../../event/people/guest';
import { Desk, DeskForm, Do } from '../host/Desk';
import { DropIn } from '../rooms/ushers';
import { roomOf, type Visitor } from './HelpDesk';

/**
 * The link in the organiser's section uses this path, and the forms send it along as `page`.
 */
export const DESK_PAGE = 'support/desk';

/** Where somebody plays the support team. */
export function SupportDeskPage({ visitors }: { visitors: Visitor[] }) {
  // `filter` keeps the order of the list, so the queue stays sorted by position.
  const active = visitors.filter(({ status }) => status === 'active');
  const waiting = visitors.filter(({ status }) => status === 'waiting');
  return (
    <Desk title="Support desk">
      <section>
        <h2>You talk with</h2>
        <div id="conversations" data-live>
          {active.length === 0 && <p>Nobody at the moment.</p>}
          {active.map((visitor) => (
            <Conversation key={visitor.contactId} visitor={visitor} />
          ))}
        </div>
      </section>
      <div>
        <section>
          <h2>In the queue</h2>
          <div id="queue" data-live>
            {waiting.length === 0 && <p>Everybody has been helped.</p>}
            {waiting.map((visitor) => (
              <Waiting key={visitor.contactId} visitor={visitor} />
            ))}
          </div>
        </section>
        <section>
          <h2>Disappear</h2>
          <p>As when the desk loses its data: all requests are gone, and nobody is told.</p>
          <SupportForm>
            <Do what="vanish" isMinor>
              Disappear
            </Do>
          </SupportForm>
        </section>
      </div>
    </Desk>
  );
}

/**
 * The contact id stays empty for `vanish`, which concerns everybody.
 */
const SupportForm = ({ contactId = '', children }: { contactId?: string; children: ComponentChildren }) => (
  <DeskForm action="supportDesk" fields={{ page: DESK_PAGE, contactId }}>
    {children}
  </DeskForm>
);

function Waiting({ visitor: { contactId, name, organization, question, position } }: { visitor: Visitor }) {
  return (
    <article>
      <h3>
        {position}. {name}
      </h3>
      <p>{organization}</p>
      <p>“{question}”</p>
      <SupportForm contactId={contactId}>
        <Do what="take">Take</Do>
      </SupportForm>
    </article>
  );
}

/**
 * The ticket's question shows only until the chat has lines. The buttons follow `call`:
 * `requested` adds the mark and offers to take the call, `in-call` offers the way into the room
 * and the end of the call, and any other value, such as `none` or `closed`, lets the team open
 * one. The answer has a form of its own, so the other buttons don't send its text.
 */
function Conversation({ visitor: { contactId, name, organization, question, call, lines } }: { visitor: Visitor }) {
  return (
    <article>
      <h3>
        {name} {call === 'requested' && <mark>asks for a video call</mark>}
      </h3>
      <p>{organization}</p>
      {lines.length === 0 && <p>“{question}”</p>}
      {lines.map(({ id, from, text }) => (
        <p key={id}>
          <strong>{from === GUEST ? 'You' : from}:</strong> {text}
        </p>
      ))}
      <SupportForm contactId={contactId}>
        <input name="text" aria-label={`Your answer to ${name}`} placeholder="Your answer" />
        <Do what="answer">Answer</Do>
      </SupportForm>
      <SupportForm contactId={contactId}>
        {call === 'in-call' ? (
          <>
            <DropIn roomName={roomOf(contactId)} />
            <Do what="endCall" isMinor>
              End the call
            </Do>
          </>
        ) : (
          <Do what="openCall" isMinor={call !== 'requested'}>
            {call === 'requested' ? 'Take the call' : 'Open a video call'}
          </Do>
        )}
        <Do what="putBack" isMinor>
          Let them wait
        </Do>
        <Do what="close" isMinor>
          Close
        </Do>
      </SupportForm>
    </article>
  );
}
