/*
 * Answers the questions that the HUD asks before it draws or reacts, from the loaded player, town
 * and design data, and wraps the calls that open screens and play the menu sound. It keeps no
 * state of its own.
 */
#include "game/ui/screens/hud/HUDSupport.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/WidgetManager.h"

namespace HUDSupport {

bool HasData() {
  DataManager& data = DataManager::Instance();
  // MyAvatar is tested before its members, since reading them through a null pointer would crash.
  return data.Town && data.MyAvatar && data.MyAvatar->Money && data.MyAvatar->Ticket && data.MyAvatar->MissionData;
}

bool IsInNpcTown() {
  auto& town = DataManager::Instance().Town;
  return town && town->ID == GameConfig::Contents::NpcTownID;
}

bool IsPermitted(Kivra::Blueprint::PermitActionType action) {
  // Reaching the level is enough: a permit level of 10 admits level 10.
  return Me().Level >= BlueprintStorage::Instance().GetActionPermitLevel(action);
}

bool RefuseAwayFromHome() {
  if (DataManager::Instance().IsInMyTown()) return false;
  WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_AvailableInMyTown");
  return true;
}

bool Mark(engine::SceneObject* button, bool isNew) {
  button->At("New")->SetActive(isNew);
  return isNew;
}

void PlayMenuSound(bool opens) {
  SoundManager::Instance().PlayUI(-1, opens ? "2D-HudMenu-Expand" : "2D-HudMenu-Shrink", opens ? 0.4f : 0.3f, false);
}

void OpenView(std::string_view widgetID) { UIManager::Instance().ChangeToGUIView(widgetID, GUIViewOption::Default); }

WidgetBase* ShowWidget(std::string_view widgetID) { return WidgetManager::Instance().Show(widgetID); }

}  // namespace HUDSupport
