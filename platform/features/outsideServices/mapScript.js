/**
 * Stands in for the map service: a map, a marker and a geocoder, as far as the app uses them. Its world is one
 * made-up town that repeats itself, and it finds every address that has a number in it.
 */
(() => {
  // At zoom 0 the 360 degrees of longitude take 256 pixels, and each step doubles that: at zoom 18
  // a degree is about 186,414 pixels.
  const PIXELS_PER_DEGREE_AT_ZOOM_0 = 256 / 360;
  const ZOOMS = { least: 15, drawn: 18, most: 20 };
  const TOWN_SIZE = 720;
  const TOWN = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 720 720">
    <path fill="#e9e6df" d="M0 0h720v720H0z"/>
    <path fill="#c5e3bd" d="M400 60h170v180H400zM60 420h150v130H60z"/>
    <path fill="#d9d3c7" d="M240 265h130v125H240zM425 420h120v60H425zM80 85h110v60H80zM425 270h50v110h-50z"/>
    <path fill="none" stroke="#a9d3e8" stroke-width="64" d="M650 0c0 200-40 200-40 360s40 160 40 360"/>
    <path fill="none" stroke="#fff" stroke-width="14" d="M0 55h720M0 245h570M0 555h570M55 0v720M215 0v720M570 0v720M215 650h355"/>
    <path fill="none" stroke="#fde8a8" stroke-width="20" d="M0 405h720M395 0v720"/>
  </svg>`;
  const PIN = `<svg viewBox="0 0 28 40"><path fill="#d93025" d="M14 40C9 29 0 24 0 14a14 14 0 0 1 28 0c0 10-9 15-14 26"/><circle cx="14" cy="14" r="5" fill="#fff"/></svg>`;

  function add(parent, tag, cssText) {
    const element = parent.appendChild(document.createElement(tag));
    element.style.cssText = cssText;
    return element;
  }

  // Centre and zoom are the whole state of the view. Whatever changes them must call `draw`, which
  // places the town and the pins anew.
  class TownMap {
    markers = [];

    constructor(element, { center, zoom, zoomControl }) {
      Object.assign(this, { center, zoom });
      this.ground = add(element, 'div', 'position:relative;height:100%;overflow:hidden;touch-action:none;cursor:grab');
      this.ground.style.backgroundImage = `url("data:image/svg+xml,${encodeURIComponent(TOWN)}")`;
      // Hovering reports no buttons and is ignored. The ground follows the finger, so a drag to
      // the right moves the centre west, and a drag downwards moves it north.
      this.ground.onpointermove = ({ buttons, movementX, movementY }) => {
        const { lat, lng } = this.center;
        if (buttons) this.setCenter({ lat: lat + movementY / this.scale, lng: lng - movementX / this.scale });
      };
      if (zoomControl) {
        this.addZoomButton('Zoom in', '+', 1);
        this.addZoomButton('Zoom out', '−', -1);
      }
      this.draw();
    }

    /**
     * Serves both ways: a drag divides pixels by it, `placeOf` multiplies degrees by it. Latitude
     * and longitude share it, as the town is flat.
     */
    get scale() {
      return PIXELS_PER_DEGREE_AT_ZOOM_0 * 2 ** this.zoom;
    }

    setCenter(center) {
      this.center = center;
      this.draw();
    }

    addZoomButton(label, sign, step) {
      const look = 'width:44px;height:44px;background:#fff;border-radius:4px;box-shadow:0 1px 4px #0005;font-size:24px';
      // The step also sets the place: 72px from the bottom for +1 and 24px for -1, which leaves
      // 4px between the buttons.
      const button = add(this.ground, 'button', `position:absolute;right:12px;bottom:${48 + 24 * step}px;${look}`);
      button.ariaLabel = label;
      button.textContent = sign;
      button.onclick = () => {
        this.zoom = Math.min(ZOOMS.most, Math.max(ZOOMS.least, this.zoom + step));
        this.draw();
      };
    }

    /**
     * Answers left and top, measured from the middle of the ground. Latitude is subtracted the
     * other way round because it grows upwards and the screen's top offset downwards. At zoom 18 a
     * place 0.0001 degrees east of the centre is 18.6px to the right.
     */
    placeOf({ lat, lng }) {
      const offsets = [lng - this.center.lng, this.center.lat - lat];
      return offsets.map((degrees) => `calc(50% + ${degrees * this.scale}px)`);
    }

    draw() {
      // The picture has its own size at zoom 18; zoom 19 makes it 1440px and zoom 15 makes it
      // 90px.
      this.ground.style.backgroundSize = `${TOWN_SIZE * 2 ** (this.zoom - ZOOMS.drawn)}px`;
      // For a background, 50% lines up the picture's middle with the ground's, so latitude 0,
      // longitude 0 is the middle of a town. CSS repeats the picture from there.
      this.ground.style.backgroundPosition = this.placeOf({ lat: 0, lng: 0 }).join(' ');
      for (const { pin, position } of this.markers) [pin.style.left, pin.style.top] = this.placeOf(position);
    }
  }

  class Marker {
    constructor({ map, position, title, animation }) {
      this.position = position;
      // The tip is at the bottom middle of the 28 by 40 drawing. The negative margins shift the
      // pin so that the tip, not the corner, marks the position.
      this.pin = add(map.ground, 'div', 'position:absolute;width:28px;height:40px;margin:-40px -14px');
      Object.assign(this.pin, { innerHTML: PIN, role: 'img', title });
      if (animation) this.pin.animate({ translate: ['0 -300px', '0 0'] }, { duration: 400, easing: 'ease-in' });
      // The pin has no left or top until `draw` finds it in this list, so it must be added first.
      map.markers.push(this);
      map.draw();
    }
  }

  class Geocoder {
    geocode({ address }, answer) {
      // The first number in the address decides: 12 lies 0.00024 degrees west of the town's
      // middle, and 52 falls on the same spot. The remainder keeps houses within 0.00078 degrees,
      // about 145px at zoom 18. Without a number this is NaN, which counts as not found, as 0
      // does.
      const house = Number(/\d+/.exec(address)?.[0]);
      const location = { lat: 0, lng: -(house % 40) / 50_000 };
      // The timeout lets `geocode` return before the callback runs, as with a service that is
      // asked over the network.
      setTimeout(() => (house ? answer([{ geometry: { location } }], 'OK') : answer([], 'ZERO_RESULTS')));
    }
  }

  window.google = { maps: { Map: TownMap, Marker, Geocoder, Animation: { DROP: 2 } } };
})();
