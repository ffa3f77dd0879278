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
  Vector2 step;   // movement in this frame
  Vector2 total;  // movement since the finger came down
  // The object under the finger now, the object that the finger pressed, and the one that it drags. A click follows
  // only if the finger is lifted over the object that it pressed.
  Ref<SceneObject> over, pressed, dragged;
  double since = 0;  // when the finger came down, in real time
  bool isDragging = false;
  bool isCancelled = false;  // ended without being lifted, for example because another window took the focus
};

// How touches reach the interface. A touch goes to the collider of the highest widget in the highest panel at that
// point. Solid colliders come before flat ones, and disabled colliders take no touch. The components of the touched
// object get these messages:
//
//   OnHover(bool)       the mouse moves onto the object or leaves it
//   OnPress(bool)       a finger comes down on the object, and is lifted, wherever it is by then
//   OnClick()           the finger is lifted over the object without having dragged it
//   OnDoubleClick()     a second click follows shortly after the first
//   OnSelect(bool)      the object was touched last and gets the keys, or no longer gets them
//   OnDragStart()  OnDrag(Vector2 pixels)  OnDragEnd()     the finger that pressed the object moves
//   OnDragOver(SceneObject*)  OnDragOut(SceneObject*)      an object is dragged onto this one, or away from it
//   OnDrop(SceneObject*)                                   another object is dropped on this one
//   OnScroll(float)     the mouse wheel is turned over the object
//   OnTooltip(bool)     a finger has rested on the object for a second, and is lifted
//   OnKey(int)   OnSubmit()             a key (an Input::Key), and the return key, while the object is selected
//
// A release follows every press. The press filter of Input is asked before each press. Objects may be destroyed in any
// of these messages.
namespace InterfaceInput {

// Returns the finger whose message is being delivered, or nullptr. OnSelect and the messages of the mouse pointer, the
// wheel and the keys have no finger.
const InterfaceTouch* Current();
// Returns nullptr if the finger is not down.
const InterfaceTouch* Find(int finger);
// Makes the finger drag `object` from now on. The object that it pressed is released without a click.
void DragInstead(int finger, SceneObject* object);
// Where the latest touch or the mouse was on the screen, and the point in the scene where it hit a collider.
Vector2 LastPosition();
Vector3 LastHitPoint();

SceneObject* Selected();
void Select(SceneObject* object);
SceneObject* Hovered();
// Whether a finger has pressed the object and is still down.
bool IsPressed(const SceneObject& object);

// Returns the object that a finger would touch at this point, or nullptr if there is only the world behind the
// interface.
SceneObject* ObjectAt(Vector2 screen);

// How far a finger has to move before it drags instead of clicking, in pixels of a screen that is 720 pixels high.
inline constexpr float kDragThreshold = 15;
// In seconds.
inline constexpr double kDoubleClick = 0.35, kTooltipDelay = 1;

}  // namespace InterfaceInput
}  // namespace engine
