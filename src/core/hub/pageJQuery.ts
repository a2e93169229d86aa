import jQuery from 'jquery';

/** The hub's client looks for jQuery on the page. Imported before it. */
Object.assign(window, { jQuery });
