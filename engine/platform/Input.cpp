/*
 * Holds the keys pressed in this frame, which an end-of-frame callback clears, and the latest
 * touch position.
 */
#include "engine/platform/Input.h"

#include "engine/scene/Scene.h"

#include <set>

namespace engine::Input {
namespace {

std::set<Key> pressed;
Vector2 touchPosition;

}  // namespace

bool IsPressed(Key key) { return pressed.contains(key); }

void Press(Key key) {
  // The static registers the callback once, at the first press.
  [[maybe_unused]] static const bool isCleared =
      (Scenes::AddToFrame(Scenes::Phase::EndOfFrame, [] { pressed.clear(); }), true);
  pressed.insert(key);
}

Vector2 TouchPosition() { return touchPosition; }
void SetTouchPosition(Vector2 position) { touchPosition = position; }

}  // namespace engine::Input
