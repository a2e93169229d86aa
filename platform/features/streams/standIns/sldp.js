// Plays the live clip in a container and reports to callbacks. The address is fetched only to
// learn whether the stream answers.
window.SLDP = {
  init({ container, stream_url }) {
    const clips = import('./clips.js');
    const life = new AbortController();
    const host = document.getElementById(container);
    let callbacks;
    let video;
    let volume = 1;

    async function setStreamURL(address) {
      const { liveVideoOf, play } = await clips;
      const reply = await fetch(address).catch(() => null);
      if (life.signal.aborted) return;
      if (!reply?.ok) return callbacks.onError('NO_PLAYABLE_SOURCE_FOUND');
      video = Object.assign(liveVideoOf('live', life.signal), { volume });
      host.replaceChildren(video);
      play(video);
      callbacks.onConnectionEstablished(['720p']);
    }

    // This pauses at its first `await`, which leaves the caller time to set the callbacks that it
    // needs later.
    setStreamURL(stream_url);
    return {
      setStreamURL,
      setCallbacks(given) {
        callbacks = given;
      },
      setVolume(percent) {
        // Kept for a video that doesn't exist yet: 50 percent becomes 0.5.
        volume = percent / 100;
        if (video) video.volume = volume;
      },
      play: () => video?.play(),
      pause: () => video?.pause(),
      destroy: () => life.abort(),
    };
  },
};
