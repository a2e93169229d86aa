/*
 * Keeps the few notices that a room shows at the moment, from the app itself or from data sent by
 * others, and clears them after a while.
 */
import { signal } from '@preact/signals';
import { membersOf, textOf, webAddressOf } from '../../../core/outsideData';

interface RoomMessage {
  title?: string;
  content: string;
  photo?: string | null;
}

const SHOWN_MS = 8000;
const MOST_AT_ONCE = 3;

/** Short notices in a room that go by themselves, such as that somebody declines to join. */
export class RoomMessages {
  readonly shown = signal<readonly RoomMessage[]>([]);
  private timer: ReturnType<typeof setTimeout> | undefined;

  /**
   * The data may have any shape. Without a title or content there is nothing to read, and it is
   * dropped.
   */
  hear(data: unknown) {
    const { title, content, contact } = membersOf(data);
    const message = {
      title: textOf(title),
      content: textOf(content),
      photo: webAddressOf(membersOf(contact).photoUri),
    };
    if (message.title || message.content) this.show(message);
  }

  show(message: RoomMessage) {
    // A repeated notice moves to the end: with A, B and C shown, A again gives B, C, A, while a
    // new D pushes out A.
    const others = this.shown.peek().filter(({ content }) => content !== message.content);
    this.shown.value = [...others, message].slice(-MOST_AT_ONCE);
    clearTimeout(this.timer);
    // One timer for all: each new notice restarts it, and they go together.
    this.timer = setTimeout(() => this.dispose(), SHOWN_MS);
  }

  dispose() {
    clearTimeout(this.timer);
    this.shown.value = [];
  }
}
