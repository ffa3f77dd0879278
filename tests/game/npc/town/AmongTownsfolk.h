#pragma once

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/Debug.h"
#include "game/npc/NPCManager.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/dialog/BubbleWidget.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/dialog/DialogStorage.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/npc/dialog/Talk.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "tests/support/game/PlayedTown.h"

// The player has left the ferry, and the townsfolk are at their places.
class AmongTownsfolk : public PlayedTown {
 protected:
  using State = E_CHARACTER_STATE;
  using Vector2 = engine::Vector2;
  static constexpr std::int32_t kBram = 1000, kFenwick = 2001, kJuniper = 2004, kLinnet = 2010, kMoss = 2011,
                                kBryony = 5001, kTobin = 1054, kOdette = 1371;

  // Sends the complaints of scripts and agents to the log, where they fail the test. By default they only go to the
  // developer's console.
  AmongTownsfolk() { GameConfig::Logging::RedirectQuestToDebug = GameConfig::Logging::RedirectAgentToDebug = true; }
  ~AmongTownsfolk() override {
    GameConfig::Logging::RedirectQuestToDebug = GameConfig::Logging::RedirectAgentToDebug = false;
  }

  void Arrive(const std::string& patch = "") {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    Pass(1);
  }

  static NPC* Villager(std::int32_t id) { return NPCManager::Instance().GetNPC(id); }
  static AgentData& Agent(std::int32_t id) { return *NTAgentHelper::GetAgent(id); }
  static std::string RoleOf(std::int32_t id) { return AgentManager::Instance().GetCurrentState(Agent(id).agentID); }

  void StandAt(Vector2 place) {
    Player().WarpTo(place);
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    Pass(2);
  }
  void WalkTo(Vector2 place, Line line = Line::current()) {
    Player().MoveTo({place.x, 0, place.y});
    WaitUntil([&] { return Player().moveType != CharacterBase::MoveType::Path && Player().IsArrived(false); },
              kPatience, line);
  }

  // Returns the text of the speech bubble, or an empty string if there is none.
  static std::string Bubble() {
    engine::SceneObject* bubble = Find("Bubble Widget");
    return bubble ? bubble->GetComponent<BubbleWidget>()->text : "";
  }
  void WaitForLine(std::string_view words, Line line = Line::current()) {
    WaitUntil([&] { return IsWritten(words); }, kPatience, line);
    Pass(0.4);
  }
  void WaitUntilFree(Line line = Line::current()) {
    WaitUntil([] { return UIManager::Instance().IsBasicState() && UIManager::Instance().IsFreeUIState(); }, kPatience,
              line);
  }

  // Adds a script to what this person can say.
  static void Teach(Talk& talker, const std::string& entries) {
    static int scripts = 0;
    std::string name = "Test" + std::to_string(++scripts);
    DialogStorage::Instance().LoadFromString("<Script>" + entries + "</Script>", name);
    talker.AddDialogResource(name);
    talker.Refresh();
  }
};
