#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"

namespace engine {

class SceneObject;

// A finger on the interface; the mouse is finger 0.
struct InterfaceTouch {
  int finger = 0;
  // Pixels of the screen.
  Vector2 position;
  Vector2 step;   // since its last notice
  Vector2 total;  // since it came down
  // What lies under it now, what it pressed, and what it drags. A click follows only when it is lifted over what it
  // pressed.
  Ref<SceneObject> over, pressed, dragged;
  double since = 0;  // when it came down, in real time
  bool isDragging = false;
};

// How touches reach the interface. What a finger meets is the collider of the highest widget in the highest panel
// there: a solid one first, else a flat one; a disabled collider takes no touch. The object gets notices by name, as
// messages to its components:
//
//   OnHover(bool)       the mouse comes over it or leaves it
//   OnPress(bool)       a finger comes down on it, and is lifted, wherever it is by then: a release always follows
//   OnClick()           lifted over it, without having dragged it
//   OnDoubleClick()     shortly after another click
//   OnSelect(bool)      was touched last, and gets the keys; or no longer
//   OnDragStart()  OnDrag(Vector2 pixels)  OnDragEnd()     the finger that pressed it moves
//   OnDragOver(SceneObject*)  OnDragOut(SceneObject*)      another object is dragged over it
//   OnDrop(SceneObject*)                                   ... and let go there
//   OnScroll(float)     the wheel is turned over it
//   OnTooltip(bool)     the finger rests on it for long, and is lifted
//   OnKey(int)   OnSubmit()             a key (an Input::Key), and the return key, while it is selected
//
// The press filter of Input is asked before each press. Objects may be destroyed in any of these notices.
namespace InterfaceInput {

// Whose notice is being delivered; nothing outside of one.
const InterfaceTouch* Current();
// Nothing when the finger is not down.
const InterfaceTouch* Find(int finger);
// From now on the finger drags another object. What it pressed is released without a click.
void DragInstead(int finger, SceneObject* object);
// Of the latest notice: on the screen, and where it met a collider in the world.
Vector2 LastPosition();
Vector3 LastHitPoint();

SceneObject* Selected();
void Select(SceneObject* object);
SceneObject* Hovered();
// Whether a finger holds it down.
bool IsPressed(const SceneObject& object);

// What a finger would meet there. Nothing when there is only the world behind the interface.
SceneObject* ObjectAt(Vector2 screen);

// How far a finger moves before it drags instead of clicking: in pixels of a screen that is 720 high.
inline constexpr float kDragThreshold = 15;
// In seconds.
inline constexpr double kDoubleClick = 0.35, kTooltipDelay = 1;

}  // namespace InterfaceInput
}  // namespace engine
