/*
 * Shows what belongs to video rooms: pages that cover the screen, the countdown over a room and
 * the button that closes something. The countdowns stand on a still picture in place of a video
 * and can be started again. The covering page is the only example that leaves the kit's own
 * layout, and it can open further pages on its own stack.
 */
import { useState } from 'preact/hooks';
import type { MobileAppConfiguration } from '../core/records';
import { CoveringPlace, type Place } from '../navigation/Place';
import { Page } from '../ui/pages/Pages';
import { CloseButton } from '../ui/pieces/CloseButton';
import { CountdownCover } from '../ui/pieces/CountdownCover';
import { Piece, State } from './Piece';

export function RoomPieces({ configuration }: { configuration: MobileAppConfiguration }) {
  // Serves as the key of both countdowns. A new key makes Preact throw the old component away and
  // mount a new one, so one tap starts them again from 30 and from 8 without any reset method.
  const [run, setRun] = useState(0);
  // Shared by the wide and the narrow room, so that the cover can be judged over the same picture.
  const ground = { backgroundImage: `url(${configuration.WebApiUri}/pictures/stage)` };
  return (
    <>
      <Piece
        name="CoveringPlace"
        from="navigation/Place"
        purpose="Pages that need no card, over whatever is on screen. openPage opens one by its name."
      >
        <div class="kitButtons">
          <button
            type="button"
            class="nicButtonMajor"
            onClick={() => new CoveringPlace((place) => <Room place={place} />)}
          >
            Open a room
          </button>
        </div>
      </Piece>
      <Piece
        name="CountdownCover"
        from="ui/pieces/CountdownCover"
        purpose="A room's last seconds, over everything in it. Taps go through."
      >
        <State name="Wide, with a text">
          <div class="kitRoom" style={ground}>
            <CountdownCover key={run} number={30} text="Your conversation ends in" />
          </div>
        </State>
        <State name="Narrow">
          <div class="kitRoom kitRoom--narrow" style={ground}>
            <CountdownCover key={run} number={8} />
          </div>
        </State>
        <div class="kitButtons">
          <button type="button" class="nicButtonMinor" onClick={() => setRun(run + 1)}>
            Start again
          </button>
        </div>
      </Piece>
      <Piece name="CloseButton" from="ui/pieces/CloseButton" purpose="In the corner of what lies over a room.">
        <State name="10 pixels from the edges">
          <div class="kitRoom kitRoom--low">
            <CloseButton label="Close" top={10} right={10} onClick={() => {}} />
          </div>
        </State>
      </Piece>
    </>
  );
}

/**
 * The page opens itself again: "Go on" pushes another Room, with a different title, on the stack
 * of the place it was given. `place` must be handed on each time, or the next page couldn't push
 * in turn. The first page goes without a title and so is called "Room".
 */
function Room({ place, title = 'Room' }: { place: Place; title?: string }) {
  return (
    <Page title={title}>
      <div class="kitButtons" style={{ padding: 'var(--space-m)' }}>
        <button
          type="button"
          class="nicButtonMajor"
          onClick={() => place.stack.push(() => <Room place={place} title="A page further" />)}
        >
          Go on
        </button>
      </div>
    </Page>
  );
}
