/*
 * Sets up a town with hired workers and gives tests short ways to find them, stand near them and
 * press things. EnterVillage comes first, since the other helpers read the player's data and the
 * scene that it loads. A worker has two sides: Worker finds the data, and Body finds the figure in
 * the scene, which can be missing while the data is there. The pressing helpers end with a pause,
 * so a test can look at the next screen at once.
 */
#pragma once

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/masters/Master.h"
#include "game/characters/masters/MasterManager.h"
#include "game/core/GameManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/masters/MasterSlotBase.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/objects/HolderController.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"
#include "tests/support/game/PlayedTown.h"

// The village with three hired workers: Hollis is idle in the work house, Marigold waits at the coop with six eggs, and
// Quill has no room in the work house.
class TownWithMasters : public PlayedTown {
 protected:
  // These are worker ids and start at 1, while the tests' AvatarMasterList JSON goes by position
  // from 0: Hollis is id 1 at position "0".
  static constexpr std::int64_t kHollis = 1, kMarigold = 2, kQuill = 3;
  static constexpr std::int32_t kCarrot = 50001, kWheat = 20101, kApple = 51001, kEgg = 52001, kBread = 20120;

  // Enters the village. `player` and `town` are JSON members that change the player's and the town's data.
  void EnterVillage(const std::string& player = "", const std::string& town = "") {
    situation = "Village";
    // Both texts land between braces that are already there, so they must be bare members such as
    // "TreeList": []. An empty one leaves {}.
    Enter(R"({"Operators": {"Visitors": 0}, "Player": {)" + player + R"(}, "Town": {)" + town + "}}");
    WaitForAnswer("TownLoadFinishedReq");
    WaitUntil(IsFree);
  }

  // The camera is turned to the avatar separately, so that things near the place are on the screen
  // and can be tapped once the last pause is over.
  void StandAt(engine::Vector2 place) {
    Pass(3);
    AvatarManager::Instance().GetPlayerCharacter()->WarpTo(place);
    GameManager::Scene->CameraController->SetLookAtTarget(AvatarManager::Instance().GetPlayerCharacter()->object);
    Pass(2.5);
  }

  static bool IsFree() { return UIManager::Instance().IsBasicState(); }
  static std::shared_ptr<MasterInfo> Worker(std::int64_t id) { return Me().MasterData->Find(id); }
  static Master* Body(std::int64_t id) { return MasterManager::Instance().FindMaster(id); }
  static std::size_t Bodies() { return GameManager::Scene->CharacterGroup->GetComponentsInChildren<Master>().size(); }
  static std::shared_ptr<HolderController> Workplace(Kivra::WorkKind kind, int no) {
    return std::dynamic_pointer_cast<HolderController>(MasterData::FindCtrl(kind, no));
  }
  // Neither the body nor the workplace is checked for null, so both must exist when this is
  // called.
  static float Between(std::int64_t id, Kivra::WorkKind kind, int no) {
    return engine::Distance(Body(id)->currentPosition, Workplace(kind, no)->Placement.GetLogicPos());
  }

  // Touches the button and waits until screens have opened or closed.
  void Press(const std::string& button, Line line = Line::current()) {
    Touch(button, line);
    Pass(0.7);
  }
  // A null thing, such as a card that CardOf did not find, becomes an exception that names the
  // line of the calling test.
  void PressAt(const engine::SceneObject* thing, Line line = Line::current()) {
    if (!thing) throw std::runtime_error("Nothing to press in line " + std::to_string(line.line()));
    finger.Press(PointOf(thing, line));
    Pass(0.05);
    finger.Release();
    Pass(0.7);
  }
  engine::SceneObject* CardOf(std::int64_t id, const std::string& screen) {
    for (auto* card : WaitFor(screen)->GetComponentsInChildren<MasterSlotBase>()) {
      // A slot without data or info is passed over instead of being read.
      if (card->data && card->data->info && card->data->info->MasterID() == id) return card->object;
    }
    // Null means that the screen is open but has no card for this worker, so a test can also check
    // that somebody is not offered.
    return nullptr;
  }
  void OpenView(const std::string& widgetID) {
    UIManager::Instance().ChangeToGUIView(widgetID, GUIViewOption::Default);
    Pass(0.8);
  }
};
