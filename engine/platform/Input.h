#pragma once

#include "engine/math/Vector.h"

// What the player does with keys and fingers. (The beginning of it: the window brings it in, and tests do.)
namespace engine::Input {

enum class Key { PageUp, PageDown, Up, Down, Tab, Return };

// Whether the key went down in this frame.
bool IsPressed(Key key);
// It counts until the end of the frame.
void Press(Key key);

// Where the latest touch was, in pixels from the lower left corner of the screen.
Vector2 TouchPosition();
void SetTouchPosition(Vector2 position);

}  // namespace engine::Input
