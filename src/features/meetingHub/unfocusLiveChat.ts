/** Before a notice: the keyboard of somebody who is chatting would cover it. */
export function unfocusLiveChat() {
  const field = document.querySelector<HTMLElement>('#meetingHubChatChatContainer .chatMessageBody:focus');
  if (matchMedia('(pointer: coarse)').matches) field?.blur();
}
