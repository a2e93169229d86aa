/*
 * Plays a guest in a video room: it fetches the guest's view, joins the room and publishes made-up
 * voice, camera and screen tracks. The view, the room, the running tracks and a status line are
 * signals that a page can follow. Starting loads the view first, then repeats that on a timer and
 * joins. When a room ends, its tracks are stopped and both signals emptied, so that joining can
 * begin anew.
 */
import { signal } from '@preact/signals';
import { connect } from '../subjects/video/connect';
import { type Media, type TrackName, toMedia, type VideoRoom } from '../subjects/video/VideoRoom';
import type { GuestInvitation, GuestView } from './GuestView';
import { drawnCamera, drawnScreen, madeVoice } from './senses';

const LOOK_MS = 2000;

/** Somebody whom the organiser plays in a video room. The page's address says who, and in which room. */
export class Guest {
  readonly view = signal<GuestView | null>(null);
  readonly room = signal<VideoRoom | null>(null);
  readonly sent = signal<Partial<Record<TrackName, { media: Media; stop(): void }>>>({});
  readonly status = signal('');

  async start() {
    // Awaited before joining, because the camera is drawn from the photo in the view.
    await this.look();
    setInterval(() => this.tell(this.look()), LOOK_MS);
    window.addEventListener('pagehide', () => this.room.peek()?.disconnect());
    await this.join();
  }

  async join() {
    const room = await connect(await ask('POST', 'token'));
    this.room.value = room;
    room.state.subscribe((state) => ['ended', 'replaced', 'lost'].includes(state) && this.forget(room));
    // Comes after the room is set, since publishing reads it from the signal.
    this.toggle('camera');
  }

  toggle(name: TrackName) {
    // A running track is stopped and its key left out. Otherwise a new one is published under that
    // name, so a key in the record means the track is on.
    const { [name]: running, ...others } = this.sent.peek();
    running?.stop();
    this.sent.value = running ? others : { ...others, [name]: this.publish(name) };
  }

  async invite(invitation: GuestInvitation) {
    await ask('POST', 'invitation', invitation);
    this.status.value = 'The invitation is sent.';
  }

  /** Shows what goes wrong. */
  tell(work: Promise<unknown>) {
    work.catch((error) => {
      this.status.value = String(error);
    });
  }

  private async look() {
    this.view.value = await ask('GET', 'view');
  }

  private publish(name: TrackName) {
    const { name: guest = '', photo = null } = this.view.peek() ?? {};
    // Only the maker of the named track is called, so no other source is started.
    const source = { audio: madeVoice, camera: () => drawnCamera(photo), screen: () => drawnScreen(guest) }[name]();
    const publication = this.room.peek()?.publish(name, source.track);
    return {
      media: toMedia(source.track),
      stop() {
        publication?.stop();
        source.stop();
      },
    };
  }

  private forget(room: VideoRoom) {
    // A room that has since been replaced must not stop the tracks of its successor.
    if (this.room.peek() !== room) return;
    for (const { stop } of Object.values(this.sent.peek())) stop();
    this.sent.value = {};
    this.room.value = null;
  }
}

async function ask<Answer>(method: string, path: string, body?: object): Promise<Answer> {
  // The page's own query goes along with each request and tells who is asking. Without a body
  // stringify gives undefined, so a GET is sent without one.
  const reply = await fetch(`/guest/${path}${location.search}`, { method, body: JSON.stringify(body) });
  if (!reply.ok) throw new Error(`The platform answered ${reply.status}`);
  return reply.json();
}
