/** A session in which one person publishes: the clip that its id ends with. */
window.OT = {
  initSession(_apiKey, sessionId) {
    const life = new AbortController();
    let onStreamCreated;
    return {
      on(_event, listener) {
        onStreamCreated = listener;
      },

      off() {
        onStreamCreated = undefined;
      },

      async connect(token, done) {
        const clips = await import('./clips.js');
        if (!token) return done(new Error('The token is missing'));
        // Reports the connection before the stream, so the listener can subscribe at once. The
        // stream it gets is the clips module itself, from which `subscribe` takes its two
        // functions.
        done();
        onStreamCreated?.({ stream: clips });
      },

      subscribe({ liveVideoOf, play }, element, { subscribeToAudio }) {
        const video = element.appendChild(liveVideoOf(sessionId, life.signal));
        video.muted = !subscribeToAudio;
        play(video);
        return {
          subscribeToAudio: (isOn) => Object.assign(video, { muted: !isOn }),
          subscribeToVideo: (isOn) => (isOn ? play(video) : video.pause()),
        };
      },

      // The signal is shared with the videos that `subscribe` made, so aborting it releases them.
      disconnect: () => life.abort(),
    };
  },
};
