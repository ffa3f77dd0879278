#pragma once

#include "game/foundation/Action.h"

namespace engine {
class SceneObject;
}

// The gate before the interface while a lesson is given: one widget at most can be touched, whatever else is on the
// screen. The overlay's alerts and questions always can. UIManager has such a gate for the town.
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

}  // namespace CutsceneUITrigger
