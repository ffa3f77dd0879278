#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Vector.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class SceneObject;
}

// What the player does with fingers, mouse and keys in this frame. The window brings it in, and tests do. Positions are
// in pixels from the lower left corner of the screen.
namespace engine::Input {

// Fingers. The mouse is finger 0 while its left button is held; with the control key held, too, finger 1 touches the
// opposite side of the screen, to pinch and to turn.
struct Touch {
  enum class Phase { Began, Moved, Resting, Ended, Cancelled };
  int finger = 0;
  Vector2 position;
  Vector2 step;  // since the frame before
  Phase phase = Phase::Began;
  std::vector<Vector2> way;  // all places that it was moved to in this frame: a slow one holds many
};
// In the order in which they came. A finger that was lifted is there for one more frame.
const std::vector<Touch>& Touches();

// The latest place of the mouse or of the first finger.
Vector2 TouchPosition();
// The buttons of the mouse; the first finger is button 0.
bool IsButtonPressed(int button);  // went down in this frame
bool IsButtonHeld(int button);
bool IsButtonReleased(int button);
float Wheel();  // above 0 away from the player

enum class Key {
  PageUp,
  PageDown,
  Up,
  Down,
  Tab,
  Return,
  Left,
  Right,
  Home,
  End,
  Backspace,
  Delete,
  Escape,  // also the back key of a phone
  Space,
  Shift,
  Control,
  A,
  C,
  V,
  X
};
bool IsPressed(Key key);  // went down in this frame
bool IsTyped(Key key);    // the same, and again and again while it is held: for who writes
bool IsHeld(Key key);

// What somebody writes with: a key, each time that it counts, or characters.
struct Stroke {
  Key key{};
  std::string text;         // as UTF-8; empty for a key
  bool isRepeated = false;  // the key is held
  bool withShift = false, withControl = false;
};
// The next one of this frame, in the order in which they came. Each is for one reader only.
std::optional<Stroke> TakeStroke();
// Shows the keyboard of a phone, and lets characters come, while somebody types.
void SetTyping(bool isTyping);
bool IsTyping();
// Where they write, in pixels: the list of characters to choose from is shown there.
void SetTypingPlace(const Rect& place);
const Rect& TypingPlace();

// What is being composed, as in Chinese and Japanese: it is shown, but not typed until its writer has chosen. A new
// writer begins without any.
struct Draft {
  std::string text;  // as UTF-8
  int caret = -1;    // the place between its characters; below 0 for the end
  bool operator==(const Draft&) const = default;
};
const Draft& CurrentDraft();
void DropDraft();

// One filter for the whole process. The interface asks it before it delivers a press or a release to an object; when it
// answers false, nothing is delivered. An empty filter lets everything through.
using PressFilter = std::function<bool(SceneObject& target, bool isPress)>;
void SetPressFilter(PressFilter filter);
bool MayDeliver(SceneObject& target, bool isPress);

// For the window and for tests. Each counts at once, and "in this frame" lasts until the frame ends.
void Press(Key key);
void Repeat(Key key);  // is held for so long that it counts once more for who writes
void Release(Key key);
void Type(std::string_view utf8);
void Compose(Draft draft);
void TouchDown(int finger, Vector2 position);
void TouchMove(int finger, Vector2 position);
void TouchUp(int finger);
void CancelTouches();
void ButtonDown(int button);
void ButtonUp(int button);
void SetTouchPosition(Vector2 position);  // the mouse moves, no finger touches
void Scroll(float steps);
// Nothing touches, nothing is held.
void Reset();

}  // namespace engine::Input
