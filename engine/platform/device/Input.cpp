/*
 * Collects input events into one shared state that the game reads until the frame ends. The
 * functions from Press() on write it, mostly through Change(), whose first call registers
 * EndFrame(). That clears what holds for one frame only, while held keys, held buttons, live
 * touches and the draft stay. Fingers also drive button 0: the first one down presses it, and the
 * last one up releases it.
 */
#include "engine/platform/device/Input.h"

#include "engine/scene/Scene.h"

#include <algorithm>
#include <deque>
#include <set>
#include <utility>

namespace engine::Input {
namespace {

struct State {
  std::vector<Touch> touches;
  std::set<Key> pressed, repeated, held;
  std::set<int> buttonsPressed, buttonsHeld, buttonsReleased;
  std::deque<Stroke> strokes;
  Draft draft;
  Rect typingPlace;
  Vector2 position;
  float wheel = 0;
  bool isTyping = false;
};
State state;
PressFilter pressFilter;

bool IsOver(const Touch& touch) { return touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled; }

void EndFrame() {
  std::erase_if(state.touches, IsOver);
  // Touches that are over have just been erased, so the rest are still on the screen. Began and
  // Moved thus last for one frame.
  for (Touch& touch : state.touches) {
    touch.phase = Touch::Phase::Resting;
    touch.step = {};
    touch.way.clear();
  }
  state.pressed.clear();
  state.repeated.clear();
  state.buttonsPressed.clear();
  state.buttonsReleased.clear();
  state.strokes.clear();
  state.wheel = 0;
}

// Returns the state for changing it. The first call makes EndFrame() run at the end of each frame.
State& Change() {
  [[maybe_unused]] static const bool isInFrame = Scenes::AddToFrame(Scenes::Phase::EndOfFrame, EndFrame);
  return state;
}

// Shift and Control are read when the stroke is noted, not when it is taken, so a release later in
// the frame does not change it. Press() marks its key as held first, so a stroke of Shift itself
// has withShift set.
void Note(Stroke stroke) {
  stroke.withShift = IsHeld(Key::Shift);
  stroke.withControl = IsHeld(Key::Control);
  Change().strokes.push_back(std::move(stroke));
}

// Skips touches that are over, because a finger can lift and touch again in one frame and then
// stands in the list twice. The pointer is valid only until touches are added or erased.
Touch* FindTouch(int finger) {
  auto found = std::ranges::find_if(state.touches,
                                    [finger](const Touch& touch) { return touch.finger == finger && !IsOver(touch); });
  return found == state.touches.end() ? nullptr : &*found;
}

}  // namespace

const std::vector<Touch>& Touches() { return state.touches; }
Vector2 TouchPosition() { return state.position; }
bool IsButtonPressed(int button) { return state.buttonsPressed.contains(button); }
bool IsButtonHeld(int button) { return state.buttonsHeld.contains(button); }
bool IsButtonReleased(int button) { return state.buttonsReleased.contains(button); }
float Wheel() { return state.wheel; }
bool IsPressed(Key key) { return state.pressed.contains(key); }
bool IsTyped(Key key) { return IsPressed(key) || state.repeated.contains(key); }
bool IsHeld(Key key) { return state.held.contains(key); }
std::optional<Stroke> TakeStroke() {
  if (state.strokes.empty()) return std::nullopt;
  Stroke next = std::move(state.strokes.front());
  state.strokes.pop_front();
  return next;
}
void SetTyping(bool isTyping) {
  state.isTyping = isTyping;
  DropDraft();
}
bool IsTyping() { return state.isTyping; }
void SetTypingPlace(const Rect& place) { state.typingPlace = place; }
const Rect& TypingPlace() { return state.typingPlace; }
const Draft& CurrentDraft() { return state.draft; }
void DropDraft() { state.draft = {}; }

void SetPressFilter(PressFilter filter) { pressFilter = std::move(filter); }
bool MayDeliver(SceneObject& target, bool isPress) {
  // A copy, because a filter may replace itself while it runs.
  PressFilter filter = pressFilter;
  return !filter || filter(target, isPress);
}

void Press(Key key) {
  Change().pressed.insert(key);
  state.held.insert(key);
  Note({.key = key});
}
void Repeat(Key key) {
  Change().repeated.insert(key);
  Note({.key = key, .isRepeated = true});
}
void Release(Key key) { Change().held.erase(key); }
void Type(std::string_view utf8) {
  DropDraft();  // the draft has become this text
  // The key of this stroke keeps its zero value, which is PageUp, so a reader has to look at the
  // text first.
  Note({.text = std::string(utf8)});
}
void Compose(Draft draft) { state.draft = std::move(draft); }

void TouchDown(int finger, Vector2 position) {
  // A finger that is already down only moves, so a repeated report does not list it twice.
  if (FindTouch(finger)) return TouchMove(finger, position);
  // Must be found out before the new touch is added, as that one is not over.
  bool isFirst = std::ranges::all_of(Change().touches, IsOver);
  state.touches.push_back({finger, position, {}, Touch::Phase::Began});
  if (!isFirst) return;
  state.position = position;
  ButtonDown(0);
}

void TouchMove(int finger, Vector2 position) {
  Touch* touch = FindTouch(finger);
  if (!touch) return;
  // Steps add up within the frame: moves from x = 10 to 14 and then to 11 give a step of 1, while
  // `way` keeps both positions.
  touch->step += position - touch->position;
  touch->position = position;
  touch->way.push_back(position);
  // A touch that began in this frame stays Began even if it moves.
  if (touch->phase == Touch::Phase::Resting) touch->phase = Touch::Phase::Moved;
  if (touch == &state.touches.front()) state.position = position;
}

void TouchUp(int finger) {
  Touch* touch = FindTouch(finger);
  if (!touch) return;
  touch->phase = Touch::Phase::Ended;
  if (std::ranges::all_of(Change().touches, IsOver)) ButtonUp(0);
}

void CancelTouches() {
  // A finger that was lifted in this frame has made its tap already.
  for (Touch& touch : Change().touches) {
    if (!IsOver(touch)) touch.phase = Touch::Phase::Cancelled;
  }
  if (IsButtonHeld(0)) ButtonUp(0);
}

void ButtonDown(int button) {
  // A button that is held already does not count as pressed again. After a tap within one frame,
  // it is both pressed and released.
  if (Change().buttonsHeld.insert(button).second) state.buttonsPressed.insert(button);
}
void ButtonUp(int button) {
  if (Change().buttonsHeld.erase(button)) state.buttonsReleased.insert(button);
}
void SetTouchPosition(Vector2 position) { Change().position = position; }
void Scroll(float steps) { Change().wheel += steps; }

// The typing mode survives, but the draft and unread strokes go. The press filter is not part of
// the state, so it stays, too.
void Reset() {
  bool isTyping = state.isTyping;
  state = {};
  state.isTyping = isTyping;
}

}  // namespace engine::Input
