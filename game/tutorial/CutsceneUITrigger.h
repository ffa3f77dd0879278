#pragma once

#include "game/foundation/Action.h"

namespace engine {
class SceneObject;
}

// Decides what the player can touch in the interface during a lesson: one widget at most. Always allowed are alerts and
// questions in the overlay, the buttons for what the player is placing, and a screen on top that has opened by itself,
// that is, one into which the lesson does not point. UIManager does the same for the town.
//
// The lists that contain the widget scroll it into view and do not move any more.
namespace CutsceneUITrigger {

// Blocks all widgets.
void SetDummyExclusiveTouchTarget();
// Lets the player touch only this widget: once, or until something else is set if `holdLock` is true. If `onClick` is
// given, a touch calls it instead of the widget's own action. The arrow is turned by `rotate` degrees.
void SetExclusiveTouchTarget(engine::SceneObject* obj, bool showArrow, int rotate, bool holdLock,
                             Core::Action<> onClick = {});
// Blocks the widget again, so that none can be touched.
void ClearExclusiveTouchTarget(bool hideArrow);
// Lets the player touch everything again.
void ClearTrigger(bool hideArrow);

// Returns false while everything can be touched.
bool IsShut();
// Returns the widget that can be touched, or the part of it that takes the touch. nullptr if there is none.
engine::SceneObject* GetExclusiveTouchTarget();
// Returns the bar with the buttons that turn, put down or give back what the player is placing. nullptr if there is
// none.
engine::SceneObject* FindPlacingBar();
// Returns the screen on top if it has opened by itself. nullptr if the lesson points into it, or if it has only just
// opened.
engine::SceneObject* FindUnasked();
// Called every frame, because lists are refilled and screens open and close.
void KeepTargetInView();

}  // namespace CutsceneUITrigger
