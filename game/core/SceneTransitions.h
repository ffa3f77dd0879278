#pragma once

// The changes of place. (The beginning of it.)
namespace SceneHelper {

// Leaves the game for the title screen, from wherever the player is.
void BackToFrontendMenu();
void LoadDownloadScene();
void LoadAvatarScene();

}  // namespace SceneHelper
