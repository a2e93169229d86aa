/*
 * Shows buttons, fields and texts as the style sheet alone makes them, without any component of
 * the app but the frame around the examples. It has no state and no handlers, so changes to the
 * styles can be judged without anything else playing a part.
 */
import { Piece, State } from './Piece';

/** Style classes that events may restyle. A screen takes them before it brings colours of its own. */
export function RolePieces() {
  // Here `from` names a style sheet, since there is nothing to import. The disabled look comes
  // from the button's attribute and not from a class of its own, and the fields go without classes
  // on purpose. The class names in the captions are typed by hand, so they have to be changed
  // together with the markup below them.
  return (
    <>
      <Piece name="Buttons" from="resources/roles.css" purpose="One major button to a screen, minor ones beside it.">
        <State name="nicButtonMajor, nicButtonMinor, disabled">
          <div class="kitText kitButtons">
            <button type="button" class="nicButtonMajor">
              Join
            </button>
            <button type="button" class="nicButtonMinor">
              Later
            </button>
            <button type="button" class="nicButtonMajor" disabled>
              Join
            </button>
          </div>
        </State>
      </Piece>
      <Piece name="Fields" from="resources/roles.css" purpose="Plain elements: they need no class.">
        <State name="Text, choice, check box">
          <div class="kitText kitFields">
            <input placeholder="Filter on name or organisation" aria-label="Filter" />
            <select aria-label="Day">
              <option>All days</option>
            </select>
            <label>
              <input type="checkbox" checked /> Share my photo
            </label>
          </div>
        </State>
      </Piece>
      <Piece name="Texts" from="resources/roles.css" purpose="Headings of rows and sections, and marks.">
        <State name="agendaHeading, greyFont, x-badge, sectionTitle, infoContent">
          <div class="kitText">
            <div class="agendaHeading">
              Roots and pipes <span class="x-badge">3</span>
            </div>
            <div class="greyFont">Market Hall, 10:00</div>
            <h3 class="sectionTitle">Details</h3>
            <div class="infoContent">
              <p>What organisers write, at a width that reads well.</p>
            </div>
          </div>
        </State>
      </Piece>
    </>
  );
}
