/** A guest needs neither camera nor microphone: picture, screen and voice are made here. */

export interface Source {
  track: MediaStreamTrack;
  /**
   * Ends the making of the track: for pictures it clears the drawing timer, for the voice it
   * closes the audio context.
   */
  stop(): void;
}

type Draw = (pen: CanvasRenderingContext2D, seconds: number) => void;

/**
 * The canvas never joins the page; it is painted by a timer and leaves only as a video track.
 * `stop` ends the painting and doesn't touch the track.
 */
function film(width: number, height: number, framesASecond: number, draw: Draw): Source {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  // Without a frame rate, captureStream takes a picture when the canvas has changed, so the timer
  // below sets the pace.
  const [track] = canvas.captureStream().getVideoTracks();
  if (!pen || !track) throw new Error('This browser films no drawings');
  // The drawing gets a running clock and no frame number, so late ticks don't slow its movement.
  // 10 frames a second give a tick every 100 ms.
  const timer = setInterval(() => draw(pen, performance.now() / 1000), 1000 / framesASecond);
  return { track, stop: () => clearInterval(timer) };
}

/** The guest's portrait, swaying as people do. */
export function drawnCamera(photo: string | null) {
  const portrait = new Image();
  if (photo) portrait.src = `${photo}?width=480&height=480`;
  return film(480, 270, 10, (pen, seconds) => {
    pen.fillStyle = '#dfe9dc';
    pen.fillRect(0, 0, 480, 270);
    // The width stays 0 until the photo has loaded, and for good if there is none or it fails;
    // then only the background is filmed. The top moves between -18 and -10, so 300 pixels of
    // height reach past the lower edge of 270.
    if (portrait.naturalWidth)
      pen.drawImage(portrait, 90 + 8 * Math.sin(seconds), -14 + 4 * Math.sin(seconds * 2.3), 300, 300);
  });
}

export function drawnScreen(name: string) {
  return film(1280, 720, 3, (pen, seconds) => {
    pen.fillStyle = '#fff8ea';
    pen.fillRect(0, 0, 1280, 720);
    pen.fillStyle = '#17443a';
    pen.font = 'bold 72px sans-serif';
    pen.fillText('Trees grow. Slowly.', 90, 140);
    pen.font = '36px sans-serif';
    pen.fillText(`${name} · ${new Date().toLocaleTimeString()}`, 90, 205);
    for (let year = 0; year < 8; year++) {
      // The bars swing between 80 and 100 percent of their full height, each a little out of step.
      // The last one reaches 60 + 7 * 45 = 375, so its top stays at 275 or lower, clear of the
      // text at 205.
      const height = (60 + year * 45) * (0.9 + 0.1 * Math.sin(seconds + year));
      pen.fillRect(90 + year * 140, 650 - height, 100, height);
    }
  });
}

/** A hum in the rhythm of speech. */
export function madeVoice(): Source {
  const audio = new AudioContext();
  const output = audio.createMediaStreamDestination();
  const volume = new GainNode(audio, { gain: 0.08 });
  const tone = new OscillatorNode(audio, { type: 'triangle', frequency: 190 });
  // What is connected to an AudioParam is added to the value it has, so the wave swings around
  // that value by `gain` either way.
  const waver = (frequency: number, gain: number, target: AudioParam) => {
    const wave = new OscillatorNode(audio, { frequency });
    wave.connect(new GainNode(audio, { gain })).connect(target);
    wave.start();
  };
  // Loudness runs from 0.01 to 0.15, 3.3 times a second; a swing above 0.08 would take it below
  // zero.
  waver(3.3, 0.07, volume.gain);
  // The pitch glides between 160 and 220 Hz.
  waver(0.7, 30, tone.frequency);
  tone.connect(volume).connect(output);
  tone.start();
  const [track] = output.stream.getAudioTracks();
  if (!track) throw new Error('This browser makes no sound');
  return { track, stop: () => audio.close() };
}
