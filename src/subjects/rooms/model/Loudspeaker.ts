import { signal } from '@preact/signals';
import { shell } from '../../../shell/shell';

/** An Android phone plays a call through its loudspeaker or at the ear. Other devices decide for themselves. */
export class Loudspeaker {
  readonly canSwitch = shell.isNative && shell.platform !== 'iOS';
  readonly usingSpeaker = signal(false);

  start() {
    this.use(true);
  }

  toggle() {
    this.use(!this.usingSpeaker.peek());
  }

  private use(speaker: boolean) {
    if (!this.canSwitch || !shell.audioOutput) return;
    shell.audioOutput.use(speaker ? 'speaker' : 'earpiece');
    this.usingSpeaker.value = speaker;
  }
}
