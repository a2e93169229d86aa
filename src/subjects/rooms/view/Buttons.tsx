/*
 * Draws the row of buttons under a room, with the owner's second row where the settings supply
 * one. Taps go straight to the room, its own media or its loudspeaker, and the buttons change when
 * the signals read here do. Nothing is remembered in between.
 */
import type { Room } from '../Room';
import { RoomButton } from '../RoomButton';

/** End is there at every moment; the others wait for the connection in their places, so that End doesn't move. */
export function Buttons({ room }: { room: Room }) {
  // Until there is a connection the other buttons are drawn but inert: they take their space and
  // can be neither tapped nor focused.
  const isConnected = room.room.value !== null;
  // The owner's function is called while drawing, so signals that it reads draw this row anew.
  const { parentButtons } = room.roomSettings;
  return (
    <footer class="buttonsContainer">
      <div class="roomButtons">
        <RoomButton
          name="End"
          itemId="hangupButton"
          icon="fas fa-phone-alt"
          class="redBackground"
          onTap={() => room.hangUp()}
        />
        <div class="roomButtons" inert={!isConnected}>
          <DeviceButtons room={room} />
        </div>
      </div>
      {parentButtons && (
        <div class="parentButtons" inert={!isConnected}>
          {parentButtons(room)}
        </div>
      )}
    </footer>
  );
}

function DeviceButtons({ room }: { room: Room }) {
  const { own, loudspeaker } = room;
  const micMuted = own.micMuted.value;
  const cameraMuted = own.cameraMuted.value;
  const usingSpeaker = loudspeaker.usingSpeaker.value;
  // A microphone that is starting isn't sent yet, so it looks muted and busy at once. If it is
  // muted meanwhile it stops looking busy, though the request goes on. The camera has no such
  // state: its button is busy for the whole start.
  return (
    <>
      <RoomButton
        name="Mic"
        itemId="muteMic"
        icon={micMuted ? 'fas fa-microphone-slash' : 'fas fa-microphone'}
        isOff={micMuted}
        isPressed={!micMuted}
        isBusy={own.mic.isStarting.value && own.mic.isEnabled.value}
        disabled={room.isMicDisabled.value}
        onTap={() => own.toggleMic()}
      />
      {room.hasCamera.value && (
        <RoomButton
          name="Camera"
          itemId="muteCamera"
          icon={cameraMuted ? 'fas fa-video-slash' : 'fas fa-video'}
          isOff={cameraMuted}
          isPressed={!cameraMuted}
          isBusy={own.camera.isStarting.value}
          onTap={() => own.toggleCamera()}
        />
      )}
      {loudspeaker.canSwitch && (
        <RoomButton
          name="Speaker"
          itemId="speakerButton"
          icon="fas fa-volume-up"
          class={usingSpeaker ? 'speakerButtonOff' : undefined}
          isPressed={usingSpeaker}
          onTap={() => loudspeaker.toggle()}
        />
      )}
    </>
  );
}
