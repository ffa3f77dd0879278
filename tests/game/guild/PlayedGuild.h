#pragma once

#include "game/core/SceneTransitions.h"
#include "game/data/social/AssoicationData.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/props/SmallProps.h"
#include "tests/game/fields/PlayedFields.h"
#include "tests/support/game/Records.h"

#include <stdexcept>

// The played town for a player who is in a guild or wants to join one.
class PlayedGuild : public PlayedFields {
 protected:
  PlayedGuild() { situation = "Guild"; }

  static Ground& Land() { return *GameManager::Scene->GetGround(); }

  void Arrive(const std::string& patch = "") {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    Pass(1);
  }
  void ArriveOnGuildLand(const std::string& patch = "") {
    Arrive(patch);
    SceneHelper::LeaveTownToAllianceTown();
    WaitForAnswer("TownLoadFinishedReq", 2);
    Pass(2);
  }

  // For Misbehave(): the servers accept the request, but a notice tells that it was refused.
  template <class Notice>
  static sandbox::Mischief Refusal(const std::string& result) {
    return {.Result = 0, .Before = RecordOf<Notice>(R"({"Result": ")" + result + "\"}")};
  }

  void GoTo(const engine::SceneObject* thing) {
    AvatarManager::Instance().GetPlayerCharacter()->WarpTo(
        MathFunctions::GetLogicPosByPhysicPos(thing->Position() + engine::Vector3(1.5f, 0, 3.5f)));
    Pass(3);
  }
  // Goes to a thing of this type that the guild's land always has, and touches it.
  void TouchFixture(IdentifierType type) {
    for (auto* fixture : Land().object->GetComponentsInChildren<FixedIdentity>()) {
      if (fixture->type != type) continue;
      GoTo(fixture->object);
      Tap(fixture->object);
    }
  }

  // Waits until the screen is open and does not move any more, and returns it.
  engine::SceneObject* Await(const std::string& screen, Line line = Line::current()) {
    WaitFor(screen, line);
    Pass(1);
    return Find(screen);
  }
  // Touches the button and waits until screens have opened or closed.
  void Press(const std::string& button, Line line = Line::current()) {
    Touch(button, line);
    Pass(0.8);
  }
  void PressAt(const engine::SceneObject* thing, Line line = Line::current()) {
    finger.Press(PointOf(thing, line));
    Pass(0.05);
    finger.Release();
    Pass(0.8);
  }
  void Write(const std::string& field, std::string_view text, Line line = Line::current()) {
    Touch(field, line);
    Pass(0.1);
    Type(text);
    Pass(0.2);
  }

  // Returns the row, in a list below `view`, whose item meets the condition.
  template <class Data>
  engine::SceneObject* RowOf(const engine::SceneObject* view, const std::function<bool(const Data&)>& isMeant) {
    for (auto* grid : view->GetComponentsInChildren<UIReuseGrid>()) {
      for (auto& cell : grid->ViewCells()) {
        if (cell->CellDataIndex < 0 || !cell->object->IsActive()) continue;
        auto data = std::dynamic_pointer_cast<Data>(grid->GetItem(cell->CellDataIndex));
        if (data && isMeant(*data)) return cell->object;
      }
    }
    throw std::runtime_error("No such row is in view");
  }
};
