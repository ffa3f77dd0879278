#pragma once

#include "game/core/events/EventArgs.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/Action.h"

#include <memory>
#include <string_view>

struct WarpContext;

// What the jobs that change the player's place have in common.
namespace SceneChange {

// Where the player was when they come back from there. Otherwise nowhere in particular: the place decides.
void PlaceAvatar(const WarpContext* warp, const InstanceID& interior);

// Listeners take what every change of scenes hands over: the general type.
template <class Args>
std::shared_ptr<SceneChangedEventArgs> MakeArgs(const WorldSceneData& last) {
  return std::make_shared<Args>(last.TownID, last.TownRefID, last.BuildingID, last.BuildingRefID, last.InteriorID,
                                last.InteriorRefID);
}

// Once everything in the town has been set up.
void SetTownConfigured(std::string_view log);

// Something hides the way. As a job it shows the new place, and then does what follows.
bool IsHidden();
bool IsBeingHidden();
void QueueFadeIn(Core::Action<> onFinished);

// A character on a vehicle is not the player's to move.
bool IsPlayerRiding();
// Lets the other players in the town see the player's character.
void NotifySpawn();

}  // namespace SceneChange
