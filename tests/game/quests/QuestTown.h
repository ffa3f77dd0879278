#pragma once

#include "engine/scene/SceneObject.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/UIManager.h"
#include "tests/support/game/PlayedTown.h"

// The town after the player has left the ferry.
class QuestTown : public PlayedTown {
 protected:
  void Arrive(const std::string& patch = "", Line line = Line::current()) {
    Enter(patch, line);
    WaitForAnswer("TownLoadFinishedReq", 1, line);
    Pass(1);
  }

  // Waits until the screen has opened to its full size.
  void WaitForScreen(const std::string& name, Line line = Line::current()) {
    WaitFor(name + "/Child", line);
    Pass(0.7);
  }

  // Touches this action in the menu of the person who is selected.
  void Talk(const std::string& action, Line line = Line::current()) {
    Pass(1.5);
    Touch("Target Action Widget/" + action, line);
  }

  // Reads on until this part of the dialogue box is shown.
  void ReadUntil(const std::string& part, Line line = Line::current()) {
    WaitUntil([] { return DialogWidget::Find() != nullptr; }, 60, line);
    for (int page = 0; page < 10 && (Pass(1), !Find("Dialog Widget/" + part)); page++)
      Touch("Dialog Widget/Frame", line);
    WaitFor("Dialog Widget/" + part, line);
  }

  void WaitUntilFree(Line line = Line::current()) {
    WaitUntil([] { return UIManager::Instance().GetCurrentState() == UIState::Normal; }, kPatience, line);
    Pass(1);
  }

  static bool HasCue(std::int32_t npcID) {
    NPC* npc = NPCManager::Instance().GetNPC(npcID);
    return npc && npc->GetComponent<CharacterWidgetHolder>()->GetUI3D(CharacterUI3D::QuestCue);
  }

  QuestManager& quests = QuestManager::Instance();
};
