// Defines `YT.Player` once the clips module has loaded, and then tells the page. A player replaces
// the given element with a frame; its video arrives with `clipready`, so the methods that use it
// must wait for `onReady`.
import('./clips.js').then(({ play, videoIn }) => {
  class Player {
    constructor(element, { videoId, playerVars: { controls, start }, events }) {
      this.frame = Object.assign(document.createElement('iframe'), { title: 'Video', allow: 'autoplay' });
      this.frame.src = `/streams/frame/${encodeURIComponent(videoId)}?controls=${controls}&start=${start}`;
      element.replaceWith(this.frame);
      videoIn(this.frame).then((video) => {
        this.video = video;
        // 0 is the state that YouTube's API uses for "ended".
        video.addEventListener('ended', () => events.onStateChange({ data: 0 }));
        events.onReady();
      });
    }

    playVideo() {
      play(this.video);
    }

    stopVideo() {
      this.video.pause();
    }

    mute() {
      this.video.muted = true;
    }

    unMute() {
      this.video.muted = false;
    }

    destroy() {
      this.frame.remove();
    }
  }

  window.YT = { Player };
  window.onYouTubeIframeAPIReady();
});
