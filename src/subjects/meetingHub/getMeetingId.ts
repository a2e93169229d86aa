/** Names what two attendees share, such as their chat. It is the same on both devices, whatever their languages. */
export const getMeetingId = (...pair: [string, string]) => pair.toSorted((a, b) => a.localeCompare(b, 'en')).join('_');
