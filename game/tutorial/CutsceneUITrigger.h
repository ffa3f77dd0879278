#pragma once

#include "game/foundation/Action.h"

namespace engine {
class SceneObject;
}

// The gate before the interface while a lesson is given: one widget at most can be touched, whatever else is on the
// screen. The overlay's alerts and questions always can, and so can the buttons for what the player holds, and a screen
// on top that has come up by itself: one into which the lesson does not point. UIManager has such a gate for the town.
//
// The lists in which that widget lies bring it into view and rest there.
namespace CutsceneUITrigger {

// Nothing can be touched.
void SetDummyExclusiveTouchTarget();
// The widget can be touched once, or for as long as `holdLock` keeps the gate. With an action, a touch means that and
// not what the widget does else. The arrow is turned by so many degrees.
void SetExclusiveTouchTarget(engine::SceneObject* obj, bool showArrow, int rotate, bool holdLock,
                             Core::Action<> onClick = {});
// Nothing can be touched any more.
void ClearExclusiveTouchTarget(bool hideArrow);
// Everything can be touched again.
void ClearTrigger(bool hideArrow);

// False while everything can be touched.
bool IsShut();
// The widget that can be touched, or the part of it that takes the touch. Nothing while there is none.
engine::SceneObject* GetExclusiveTouchTarget();
// The buttons with which the player turns, puts down or gives back what they hold. Nothing while there are none.
engine::SceneObject* FindPlacingBar();
// That screen on top. Nothing while the lesson points into it, or has just opened it.
engine::SceneObject* FindUnasked();
// Once a frame: the lists are filled anew, and screens come and go.
void KeepTargetInView();

}  // namespace CutsceneUITrigger
