#pragma once

#include <cstdint>
#include <memory>

class UISceneTransition;
struct InstanceID;
struct WarpContext;

// The changes of place. What hides the way fades out first; then, as jobs of the game, the place is exchanged. While
// the player is on the way already, nothing happens.
namespace SceneHelper {

// What hides the way. It is made when there is none.
UISceneTransition* FindSceneTransition();
UISceneTransition* GetSceneTransition();
// At once, without a fade.
void SwitchToSceneTransition();
// The way has led nowhere: shows again what was there.
void RollbackLoadingScreen();

// To somebody else's town, when the player confirms it.
// What the player is up to there is given along, and holds from their arrival on.
void LeaveTown(std::int64_t townID, bool tryVisitHouse, std::shared_ptr<WarpContext> warpCtx = nullptr);
void LeaveTown(std::int64_t townID, std::int32_t townRefID);
void LeaveTownToAllianceTown();

// To another land of the same town, and into its buildings and out again. The context, if any, places the player.
void SwitchTown(std::int32_t townRefID, std::shared_ptr<WarpContext> warpCtx);
bool VisitHouse(std::shared_ptr<WarpContext> warpCtx);
void LeaveHouse(std::shared_ptr<WarpContext> warpCtx);
bool VisitBuilding(const InstanceID& buildingID, std::shared_ptr<WarpContext> warpCtx);
void LeaveBuilding(std::shared_ptr<WarpContext> warpCtx);

// Out of the game, from wherever the player is: the title screen, or the download of the archives.
void BackToFrontendMenu();
void LoadDownloadScene();
void LoadAvatarScene();
void LoadPrologueScene();

}  // namespace SceneHelper
