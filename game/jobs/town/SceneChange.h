#pragma once

#include "game/core/events/EventArgs.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/Action.h"

#include <memory>
#include <string_view>

struct WarpContext;

// Functions that the jobs for changing the player's place share.
namespace SceneChange {

// If the player comes back to the place where `warp` was created, puts the character where it was then. Otherwise the
// character appears at the usual spot.
void PlaceAvatar(const WarpContext* warp, const InstanceID& interior);

// Returns the general type, because listeners expect it for all changes of scenes.
template <class Args>
std::shared_ptr<SceneChangedEventArgs> MakeArgs(const WorldSceneData& last) {
  return std::make_shared<Args>(last.TownID, last.TownRefID, last.BuildingID, last.BuildingRefID, last.InteriorID,
                                last.InteriorRefID);
}

// Call this when everything in the town has been set up.
void SetTownConfigured(std::string_view log);

// Pushes jobs that show the new place and then call `onFinished`.
void QueueFadeIn(Core::Action<> onFinished);

// Returns whether the player's character is on a vehicle. The player cannot move it then.
bool IsPlayerRiding();
// Shows the player's character to the other players in the town.
void NotifySpawn();

}  // namespace SceneChange
