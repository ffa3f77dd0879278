#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/Action.h"
#include "schema/design/Forward.h"

#include <string_view>

namespace engine {
class SceneObject;
}

// What many actions do alike.
namespace ActionHelper {

using engine::SceneObject;

// Lets go of the thing, which hops once: it has noticed the touch.
void PlayTouchVFX(SceneObject* target);

// Tells over a thing from which level on it can be used.
void ShowLevelLock(SceneObject* anchor, int level, std::string_view name);
// The player's character turns to the thing and shakes its head.
void ShakeHeadAt(const SceneObject* target);
// True when the player's level is too low for the feature. Then the thing is lit, and the lock is shown over the anchor
// with the name that the key gives.
bool LockBelowLevel(Kivra::Blueprint::PermitActionType feature, SceneObject* target, SceneObject* anchor,
                    std::string_view nameID);
// The same, and the character shakes its head.
bool RefuseBelowLevel(Kivra::Blueprint::PermitActionType feature, SceneObject* target, SceneObject* anchor,
                      std::string_view nameID);

// The player walks to the building and opens its door; then comes the visit. Nothing follows when the walk is given up
// or the building has gone.
void WalkToDoor(SceneObject* building, bool deselectOnArrival, Core::Action<> visit);

// How long a building still takes, in a bubble over it. The second also lights it up, with the sound of the works.
void ShowConstructionBubble(SceneObject* target, engine::DateTime buildAt);
void SelectConstruction(SceneObject* target, engine::DateTime buildAt);

}  // namespace ActionHelper
