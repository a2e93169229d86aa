/*
 * Draws the desk at which the organiser plays the staff of one stand: on one side those who wait,
 * on the other those who have been accepted. It decides nothing itself. Each button sits in a form
 * that carries the stand and the visitor, and its name has to be one of the keys that buttonsOf in
 * the exhibitors feature returns, which passes the press on to Stands.
 */
import type { ComponentChildren } from 'preact';
import type { Exhibitor } from '../../../src/data/records/exhibitors';
import { Desk, DeskForm, Do } from '../host/Desk';
import { DropIn } from '../rooms/ushers';
import { roomNameOf, type Visitor } from './Stands';

interface Props {
  exhibitor: Exhibitor;
  isStaffed: boolean;
  visitors: Visitor[];
}

/**
 * Undefined when the stand has no such contact, for instance while staffId is still empty.
 */
const nameOf = ({ Contacts }: Exhibitor, staffId: string) => {
  const person = Contacts?.find(({ Id }) => Id === staffId);
  return person && `${person.FirstName} ${person.LastName}`;
};

/** What the staff of a stand have before them. */
export function StandDesk({ exhibitor, isStaffed, visitors }: Props) {
  // Stands.visitors has already sorted the rows by time, and filter keeps that order in both
  // lists.
  const waiting = visitors.filter(({ status }) => status === 'waiting-for-approval');
  const accepted = visitors.filter(({ status }) => status === 'accepted');
  return (
    <Desk title={`The stand of ${exhibitor.Organization}`}>
      <div>
        <section>
          <h2>Who waits</h2>
          <div id="waiting" data-live>
            <StandForm exhibitor={exhibitor}>
              <span>{isStaffed ? 'You are at the stand.' : 'Nobody is at the stand.'}</span>
              <Do what={isStaffed ? 'leave' : 'comeBack'} isMinor>
                {isStaffed ? 'Close the laptop' : 'Come back'}
              </Do>
            </StandForm>
            {waiting.length === 0 && <p>Nobody waits.</p>}
            {waiting.map((visitor) => (
              <article key={visitor.contactId}>
                <h3>{visitor.name}</h3>
                <p>{visitor.type === 'chat' ? 'would like to chat' : 'would like a call'}</p>
                <StandForm exhibitor={exhibitor} visitor={visitor}>
                  <StaffChoice exhibitor={exhibitor} />
                  <Do what="accept">Accept</Do>
                  <Do what="close" isMinor>
                    Refuse
                  </Do>
                </StandForm>
              </article>
            ))}
          </div>
        </section>
      </div>
      <div>
        <section>
          <h2>With you</h2>
          <div id="accepted" data-live>
            {accepted.length === 0 && <p>Nobody yet.</p>}
            {accepted.map((visitor) => (
              <Meeting key={visitor.contactId} exhibitor={exhibitor} visitor={visitor} />
            ))}
          </div>
        </section>
      </div>
    </Desk>
  );
}

/**
 * A chat shows its lines and a field to write in; a call has no lines and offers the room instead.
 * The room name comes from roomNameOf, as in Stands.accept, because the visitor's token was made
 * for that very room.
 */
function Meeting({ exhibitor, visitor }: { exhibitor: Exhibitor; visitor: Visitor }) {
  const { contactId, name, type, staffId, lines } = visitor;
  return (
    <article>
      <h3>{name}</h3>
      {lines.map((line) => (
        <p key={line.id}>
          <strong>{line.from}:</strong> {line.text}
        </p>
      ))}
      {type === 'chat' && (
        <StandForm exhibitor={exhibitor} visitor={visitor}>
          <input name="text" required aria-label={`Write to ${name}`} />
          <Do what="write">Write</Do>
        </StandForm>
      )}
      <StandForm exhibitor={exhibitor} visitor={visitor}>
        {type === 'video' && (
          <DropIn roomName={roomNameOf(exhibitor.Id, contactId)} as={nameOf(exhibitor, staffId)}>
            Join the call
          </DropIn>
        )}
        <Do what="close" isMinor>
          {type === 'chat' ? 'End the chat' : 'End the call'}
        </Do>
      </StandForm>
    </article>
  );
}

/**
 * With one contact or none there is nothing to choose, so no staffId is posted; buttonsOf then
 * reads an empty string and Stands.accept takes the first contact.
 */
const StaffChoice = ({ exhibitor: { Contacts } }: Pick<Props, 'exhibitor'>) =>
  (Contacts?.length ?? 0) > 1 ? (
    <select name="staffId" aria-label="Who">
      {Contacts?.map(({ Id, FirstName, LastName }) => (
        <option key={Id} value={Id}>{`${FirstName} ${LastName}`}</option>
      ))}
    </select>
  ) : null;

/**
 * The visitor is left out where a form concerns the stand itself, as with leaving and coming back.
 */
interface FormProps {
  exhibitor: Exhibitor;
  visitor?: Visitor;
  children: ComponentChildren;
}

/**
 * An empty contactId stands for no visitor; leave and comeBack do not read it.
 */
const StandForm = ({ exhibitor: { Id }, visitor, children }: FormProps) => (
  <DeskForm action="stand" fields={{ page: `stand/${Id}`, exhibitionId: Id, contactId: visitor?.contactId ?? '' }}>
    {children}
  </DeskForm>
);
