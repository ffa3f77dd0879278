#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/Action.h"
#include "schema/design/Forward.h"

#include <string_view>

namespace engine {
class SceneObject;
}

// Functions that many actions share.
namespace ActionHelper {

using engine::SceneObject;

// Deselects the object and makes it hop once, to show that it was touched.
void PlayTouchVFX(SceneObject* target);

// Shows over an object the level that the player needs to use it.
void ShowLevelLock(SceneObject* anchor, int level, std::string_view name);
// Makes the player's character turn to the object and shake its head, unless it sits somewhere.
void ShakeHeadAt(const SceneObject* target);
// If the player's level is too low for the feature, highlights `target`, shows the required level over `anchor` with
// the text for `nameID`, and returns true.
bool LockBelowLevel(Kivra::Blueprint::PermitActionType feature, SceneObject* target, SceneObject* anchor,
                    std::string_view nameID);
// Like LockBelowLevel(), but the player's character also shakes its head.
bool RefuseBelowLevel(Kivra::Blueprint::PermitActionType feature, SceneObject* target, SceneObject* anchor,
                      std::string_view nameID);

// The player's character walks to the building and opens its door, then `visit` is called. It is not called if the
// player turns to something else meanwhile or the building is removed.
void WalkToDoor(SceneObject* building, bool deselectOnArrival, Core::Action<> visit);

// Shows a bubble over the building that tells how long the construction still takes. SelectConstruction() also
// highlights the building and plays a construction sound.
void ShowConstructionBubble(SceneObject* target, engine::DateTime buildAt);
void SelectConstruction(SceneObject* target, engine::DateTime buildAt);

}  // namespace ActionHelper
