// Puts a clip into the element and returns a player at once. Its methods wait for the video, since
// `clips.js` loads asynchronously.
window.bc = (element) => {
  const clips = import('/streams/standIns/clips.js');
  const loaded = clips.then(({ videoOf }) => {
    const { videoId, startTime = 0 } = element.dataset;
    // `appendChild` returns what it added, so `loaded` resolves to the video.
    return element.appendChild(
      videoOf(videoId, { controls: element.hasAttribute('controls'), start: Number(startTime) }),
    );
  });
  return {
    on: async (event, listener) => (await loaded).addEventListener(event, listener),
    play: async () => (await clips).play(await loaded),
    pause: async () => (await loaded).pause(),
    muted: async (muted) => Object.assign(await loaded, { muted }),
    dispose: async () => (await clips).release(await loaded),
  };
};
