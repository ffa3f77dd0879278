/*
 * Draws each portrait for which avatar data, appearance and render target all exist, and silently
 * passes over the others.
 */
#include "game/ui/framework/manager/RetakePortraits.h"

#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/ui/framework/UIManager.h"

void RetakePortraits() {
  UIManager& ui = UIManager::Instance();
  auto retake = [&ui](const auto& avatar, auto& picture) {
    if (picture && avatar && avatar->Appearence) ui.TakeAvatarPicture(*avatar->Appearence, picture);
  };
  retake(DataManager::Instance().MyAvatar, ui.myAvatarRT);
  // Both pictures may share one target. Drawing the owner too would then paint over the player's
  // portrait.
  if (ui.residentAvatarRT != ui.myAvatarRT) retake(DataManager::Instance().Resident, ui.residentAvatarRT);
}
