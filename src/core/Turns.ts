/** Answers arrive in any order. Of those to one question, an earlier one must not replace a later one. */
export class Turns {
  private begun = 0;
  private taken = 0;

  /** Before asking. When the answer is there, the returned function says whether it may still be taken. */
  begin() {
    const own = ++this.begun;
    return () => {
      this.taken = Math.max(this.taken, own);
      return this.taken === own;
    };
  }
}
