/*
 * Shows the organiser a panel for each virtual function, with its state, the rooms in use and the
 * buttons that steer it. The state is computed from the clock while rendering, and the buttons
 * post to one form action together with the function's id.
 */
import { Do } from '../host/Desk';
import { nameIn } from '../rooms/roomTokens';
import { DropIn, PaceChoice } from '../rooms/ushers';
import { type Functions, rotates, roundOf, type VirtualFunction } from './Functions';

export function FunctionsSection({ functions }: { functions: Functions }) {
  return (
    <section id="functions">
      <h2>Run a virtual function</h2>
      <p>Each button takes effect in 15 seconds, so that you can watch the countdown in the app.</p>
      {functions.all.map((item) => (
        <Desk key={item.Id} functions={functions} item={item} />
      ))}
    </section>
  );
}

/**
 * The buttons follow the state: a function that is off can be begun, one that is on can be ended,
 * and the next conversation is offered where there are rounds.
 */
function Desk({ functions, item }: { functions: Functions; item: VirtualFunction }) {
  const hasBegun = item.EventTimeZoneStartDate <= Date.now();
  const isOn = hasBegun && Date.now() < item.EventTimeZoneEndDate;
  // Rounds count from 0, so round 2 is shown as conversation 3.
  const running = rotates(item) ? `conversation ${roundOf(item) + 1}` : 'running';
  return (
    <details open={isOn} aria-label={item.Name}>
      <summary>
        <strong>{item.Name}</strong> · {isOn ? running : hasBegun ? 'over' : 'not begun'}
      </summary>
      {functions.groupsOf(item.Id).map(({ roomName, members }) => (
        <p key={roomName}>
          {members.map(({ identity }) => nameIn(identity)).join(' & ')} · <DropIn roomName={roomName} />
        </p>
      ))}
      <form class="row" method="post" action="/organiser/runFunction">
        <input type="hidden" name="item" value={item.Id} />
        <input type="hidden" name="page" value="#functions" />
        {!isOn && <Do what="begin">Begin</Do>}
        {isOn && rotates(item) && <Do what="rotate">Next conversation</Do>}
        {isOn && <Do what="end">End</Do>}
        <PaceChoice chosen={functions.paceOf(item.Id)} />
        <Do what="pace">Change</Do>
      </form>
    </details>
  );
}
