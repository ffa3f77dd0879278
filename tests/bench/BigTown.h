#pragma once

#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/town/TownData.h"
#include "game/world/helpers/MathFunctions.h"
#include "tests/game/world/things/StandingTown.h"

#include <fmt/format.h>

// The big town with all its models loaded, shortly before nightfall. With two layers, each of its things exists twice.
class BigTown : public StandingTown {
 public:
  explicit BigTown(int layers = 1) {
    situation = "BigTown";
    Enter(fmt::format(R"({{"Town": {{"TownCreatedAt": "now-00:30:00"}}, "Operators": {{"Visitors": 0,
        "Crowds": {{"0": {0}, "1": {0}, "2": {0}, "3": {0}, "4": {0}}}}}}})",
                      fmt::format(R"({{"Layers": {}}})", layers)));
    WaitForAnswer("TownLoadFinishedReq");
    WaitUntil([] { return State() == UIState::Normal; });
    LoadEverything();
    Pass(5);
  }

  using StandingTown::Pass;

  // Adds visitors until there are `count` of them.
  void LetVisitorsIn(int count) {
    auto& avatars = AvatarManager::Instance();
    for (int i = static_cast<int>(visitors.size()); i < count; ++i) {
      auto visitor = std::make_shared<AvatarData>(1000 + i);
      visitor->Appearence->CopyFrom(*Me().Appearence);
      engine::Vector3 place = Spot(i, false);
      visitor->Position = {Town().TownRefID, {}, place.x, place.z, MathFunctions::InvalidHeight};
      avatars.PlaceAvatar(avatars.SetFriendOnline(visitor), false, false);
      visitors.push_back(visitor);
    }
    Pass(3);
  }

  // Keeps the visitors walking to and fro.
  void KeepWalking() {
    for (int i = 0; i < std::ssize(visitors); ++i) {
      CharacterBase& character = *visitors[i]->Character;
      if (!character.IsArrived(false)) continue;
      character.MoveTo(Spot(i, engine::Distance(character.object->Position(), Spot(i, false)) < 2));
    }
  }

  void LookAwayFromVisitors() {
    GameManager::Scene->CameraController->SetLookAtTarget(Spot(0, false) + engine::Vector3(0, 0, 50));
    Pass(3);
  }

  std::vector<std::shared_ptr<AvatarData>> visitors;

 private:
  void TestBody() override {}

  // Returns one of the ends of a visitor's road. The first ten visitors get roads out of all three rows of ten, because
  // the rows differ in what stands there and what the camera sees. So ten visitors can be compared with thirty.
  static engine::Vector3 Spot(int index, bool isFarEnd) {
    int road = index / 30 * 30 + index * 7 % 30;
    return AvatarManager::Instance().GetPlayerCharacter()->object->Position() +
           engine::Vector3(static_cast<float>(road % 10 - 5), 0, static_cast<float>(road / 10 + (isFarEnd ? 9 : 3)));
  }
};
