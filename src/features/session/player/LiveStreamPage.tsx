/*
 * Shows the live stream of one item, with a mute button where its source needs one. The item given
 * at opening is looked up anew on each render, and a Zoom item without an address starts a poll
 * for it. The address found is joined to the viewer's details, and the source is chosen from both.
 * Until there is a source, the container stays empty.
 */
import { useEffect, useState } from 'preact/hooks';
import { repeat } from '../../../core/waiting/repeat';
import { currentItem, type ProgrammeItem } from '../../../data/programme/programme';
import { MuteButton, needsMuteButton, PlayerView } from '../../../subjects/streams/PlayerView';
import { Sound, useSound } from '../../../subjects/streams/Sound';
import { isZoomMeeting, liveSourceOf } from '../../../subjects/streams/sources';
import { getViewer } from '../../../subjects/streams/viewer';
import { Page } from '../../../ui/pages/Pages';
import { checkZoomSession } from './zoom';
import './LiveStreamPage.css';

declare module '../../../navigation/pages' {
  interface NamedPages {
    agendaSessionLiveStreamContainer: ProgrammeItem;
  }
}

const ZOOM_CHECK_MS = 1000;

/** Nothing but an item's player. */
export function LiveStreamPage({ item: opened, componentId }: ProgrammeItem) {
  const item = currentItem(opened, componentId);
  // The initializer runs once per mounted page, so a rerender keeps the same Sound and with it
  // what the viewer has switched off.
  const [sound] = useState(() => new Sound());
  const [meetingUrl, setMeetingUrl] = useState<string | null>(null);
  const awaitsMeeting = isZoomMeeting(item) && !meetingUrl;
  useEffect(() => {
    // An address found turns awaitsMeeting false, and the effect's cleanup ends the poll. A null
    // answer changes nothing, so the looking goes on.
    if (!awaitsMeeting) return;
    return repeat('Looking for a meeting', ZOOM_CHECK_MS, async () => setMeetingUrl(await checkZoomSession(item)));
  }, [awaitsMeeting, item]);

  const source = liveSourceOf(item, { ...getViewer(), meetingUrl });
  const muted = useSound(sound, source !== null);
  return (
    <Page title={item.Name ?? ''}>
      <div id="liveStreamPlayerContainer">
        {source && (
          <PlayerView id="liveStreamVideoIFrame" source={source} muted={muted} onSoundRefused={() => sound.turnOff()} />
        )}
        {source && needsMuteButton(source) && (
          <MuteButton id="videoMuteButton" class="videoButton" muted={muted} onClick={() => sound.toggle()} />
        )}
      </div>
    </Page>
  );
}
