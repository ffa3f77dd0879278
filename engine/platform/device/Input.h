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

// What the player does with fingers, mouse and keys in this frame. The input comes from the window, a script or a test.
// Positions are in pixels from the lower left corner of the screen.
namespace engine::Input {

// A finger on the screen. The mouse is finger 0 while its left button is held. If the control key is held, too, finger
// 1 touches the opposite side of the screen, to pinch and to turn.
struct Touch {
  enum class Phase { Began, Moved, Resting, Ended, Cancelled };
  int finger = 0;
  Vector2 position;
  Vector2 step;  // movement since the frame before
  Phase phase = Phase::Began;
  std::vector<Vector2> way;  // all positions that it moved to in this frame; a slow frame has many
};
// Returns the touches in the order in which they began. A finger that was lifted stays in the list until the frame
// ends.
const std::vector<Touch>& Touches();

// Returns the latest position of the mouse or of the first finger.
Vector2 TouchPosition();
// The buttons of the mouse. Button 0 is also held while fingers touch the screen.
bool IsButtonPressed(int button);  // went down in this frame
bool IsButtonHeld(int button);
bool IsButtonReleased(int button);
float Wheel();  // above 0 if turned away from the player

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
bool IsTyped(Key key);    // also true each time that a held key repeats, for typing
bool IsHeld(Key key);

// What the player types: characters, or a key, once for each press and each repetition.
struct Stroke {
  Key key{};
  std::string text;         // as UTF-8; empty for a key
  bool isRepeated = false;  // repeated because the key is held
  bool withShift = false, withControl = false;
};
// Removes and returns the next stroke of this frame, in the order of typing, or an empty optional. So each stroke has
// only one reader.
std::optional<Stroke> TakeStroke();
// While `isTyping` is true, the window reports characters, and a phone shows its keyboard.
void SetTyping(bool isTyping);
bool IsTyping();
// Where the player types, in pixels. The input method shows its list of characters there.
void SetTypingPlace(const Rect& place);
const Rect& TypingPlace();

// Text that an input method is composing, as for Chinese and Japanese. It is shown, but counts as typed only when the
// player has chosen the characters. SetTyping() drops it.
struct Draft {
  std::string text;  // as UTF-8
  int caret = -1;    // index between its characters; below 0 for the end
  bool operator==(const Draft&) const = default;
};
const Draft& CurrentDraft();
void DropDraft();

// One filter for the whole process. The interface calls it before it delivers a press or a release to an object. If the
// filter returns false, nothing is delivered. An empty filter lets everything through.
using PressFilter = std::function<bool(SceneObject& target, bool isPress)>;
void SetPressFilter(PressFilter filter);
bool MayDeliver(SceneObject& target, bool isPress);

// Called by the window, scripts and tests. The input counts at once, and "in this frame" lasts until the frame ends.
void Press(Key key);
void Repeat(Key key);  // the key is held and counts once more for typing
void Release(Key key);
void Type(std::string_view utf8);
void Compose(Draft draft);
void TouchDown(int finger, Vector2 position);
void TouchMove(int finger, Vector2 position);
void TouchUp(int finger);
void CancelTouches();
void ButtonDown(int button);
void ButtonUp(int button);
void SetTouchPosition(Vector2 position);  // the mouse moves, but no finger touches
void Scroll(float steps);
// Forgets all touches, keys and buttons.
void Reset();

}  // namespace engine::Input
