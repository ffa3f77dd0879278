#pragma once

#include <cstdint>
#include <memory>

class UISceneTransition;
struct InstanceID;
struct WarpContext;

// Functions that take the player to another place. A transition screen hides the current place first; then jobs of the
// game load the new one. Most of them do nothing if the place is already being changed.
namespace SceneHelper {

// Return the transition screen. If there is none, FindSceneTransition() returns nullptr and GetSceneTransition()
// creates it.
UISceneTransition* FindSceneTransition();
UISceneTransition* GetSceneTransition();
// Shows the transition screen at once, without a fade.
void SwitchToSceneTransition();
// Called when a change of place fails. Fades the current place back in.
void RollbackLoadingScreen();

// Takes the player to another town. `warpCtx` tells what the player does after the arrival, and may be nullptr.
void LeaveTown(std::int64_t townID, bool tryVisitHouse, std::shared_ptr<WarpContext> warpCtx = nullptr);
void LeaveTown(std::int64_t townID, std::int32_t townRefID);
void LeaveTownToAllianceTown();
// Takes the player to the town's first land if the shown one is locked. A player who is just changing places arrives
// first, because nothing would hide the change of lands that follows.
void LeaveLockedLand();

// Take the player to another land of the same town, into a building or out of it. `warpCtx` tells where the player
// arrives and may be nullptr.
void SwitchTown(std::int32_t townRefID, std::shared_ptr<WarpContext> warpCtx);
bool VisitHouse(std::shared_ptr<WarpContext> warpCtx);
void LeaveHouse(std::shared_ptr<WarpContext> warpCtx);
bool VisitBuilding(const InstanceID& buildingID, std::shared_ptr<WarpContext> warpCtx);
void LeaveBuilding(std::shared_ptr<WarpContext> warpCtx);

// BackToFrontendMenu() opens the title screen, LoadDownloadScene() the download of the asset archives. Both unload the
// game first.
void BackToFrontendMenu();
void LoadDownloadScene();
void LoadAvatarScene();
void LoadPrologueScene();

}  // namespace SceneHelper
