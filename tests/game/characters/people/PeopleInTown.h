/*
 * Sets a stage on which people and props stand at known cells. Arrive loads a town whose
 * buildings, trees and decorations are emptied, searches for a free square and keeps its centre in
 * middle. The helpers add their coordinates to that centre, so it has to be set first, by Arrive
 * or by the test itself. NewSeat and NewPlaything build on NewProp and Spot, and activate the prop
 * when its parts are in place.
 */
#pragma once

#include "engine/physics/BoxCollider.h"
#include "engine/scene/Scene.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/play/TraitPropActionPointLie.h"
#include "game/world/play/TraitPropActionPointPlay.h"
#include "game/world/play/TraitPropActionPointSit.h"
#include "tests/support/game/PlayedTown.h"

// The player stands in the middle of an empty meadow. Positions are in cells, relative to that place.
class PeopleInTown : public PlayedTown {
 protected:
  using State = E_CHARACTER_STATE;
  using SceneObject = engine::SceneObject;
  // Counts the cells on each side of the centre, so 5 asks for a free square of 11 by 11 cells.
  static constexpr int kMeadowRadius = 5;

  void Arrive() {
    Enter(R"({"Town": {"FarmList": [], "FactoryList": [], "FactorySkinList": [], "RanchList": [], "TreeList": [],
                       "FacilityList": [], "FieldDecoList": [], "NamePlateList": [], "AnimalList": [],
                       "FieldPet": {"FieldPetList": []}}})");
    WaitForAnswer("TownLoadFinishedReq");
    // The search starts at the player's cell and reads the grid, so it has to wait until the town
    // is loaded.
    middle = FindMeadow();
    Player().WarpTo(middle);
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    Pass(3);
  }

  GridPos Cell(int x, int y) const { return GridPos(middle + engine::Vector2{float(x), float(y)}); }
  // Takes the height from a ray cast on the ground layer, so the result can serve as a walking
  // goal or as the place of a prop.
  engine::Vector3 Ground(float x, float y) const {
    return MathFunctions::GetRayCastPhysicPosByLogicPos(middle + engine::Vector2{x, y}, LayerDef::maskForGround);
  }
  float DistanceTo(const CharacterBase& who, float x, float y) const {
    return engine::Distance(who.currentPosition, middle + engine::Vector2{x, y});
  }
  // The default for line is evaluated where the helper is called, and is passed on so that the
  // wait belongs to the test's line and not to this one.
  void WaitForState(const CharacterBase& who, State state, Line line = Line::current()) {
    WaitUntil([&] { return who.GetCurrentCharacterState() == state; }, kPatience, line);
  }
  void WaitForRest(const CharacterBase& who, Line line = Line::current()) {
    // Asks for both, since a character may count as arrived while it is still in path movement.
    WaitUntil([&] { return who.moveType != CharacterBase::MoveType::Path && who.IsArrived(false); }, kPatience, line);
  }

  // Makes these cells obstacles that paths lead around.
  void Block(int fromX, int fromY, int toX, int toY) {
    // Both ends belong to the block: from -1 to 1 marks three cells. If an end lies below its
    // start, nothing is marked.
    for (int x = fromX; x <= toX; ++x) {
      for (int y = fromY; y <= toY; ++y) {
        GridSystem::Instance().GetGrid(true, Cell(x, y))->SetOccupant(GridOccupants::PathObstacle);
      }
    }
    // The graph is built once, after the last cell is marked. Without this step the paths would
    // not take the new obstacles into account.
    GridSystem::Instance().CreateOutdoorPathGraph();
  }

  // Puts a wall across the meadow, of which the paths do not know.
  void PutUpWall(float x) const {
    SceneObject* wall = SceneObject::New("Wall");
    // The wall consists of a collider and leaves the grid and the path graph as they are, which is
    // why paths lead straight through it.
    wall->SetLayer(LayerDef::collision);
    wall->SetPosition(Ground(x, 0));
    wall->SetLocalScale({0.2f, 6, 6});
    wall->AddComponent<engine::BoxCollider>();
  }

  std::shared_ptr<AvatarData> Welcome(std::int64_t id, float x, float y) {
    auto visitor = std::make_shared<AvatarData>(id);
    // The visitor looks like the player, so the test needs no outfit of its own.
    visitor->Appearence->CopyFrom(*Me().Appearence);
    visitor->Position = {Town().TownRefID, {}, middle.x + x, middle.y + y, MathFunctions::InvalidHeight};
    AvatarManager::Instance().PlaceAvatar(AvatarManager::Instance().SetFriendOnline(visitor), false, false);
    Pass(0.1);
    return visitor;
  }

  // Creates an invisible decoration. The caller adds its parts and then activates it.
  SceneObject* NewProp(std::int64_t id, float x, float y) {
    SceneObject* prop = SceneObject::New("Prop");
    prop->SetActive(false);
    prop->SetPosition(Ground(x, y));
    prop->AddComponent<PhysicalObject>();
    // The id makes the prop known as a field decoration, so that a test can name it later, as in
    // ReleaseProp.
    prop->AddComponent<Identity>()->Set({IdentifierType::FieldDeco, id, 0}, 0);
    return prop;
  }
  static SceneObject* Spot(SceneObject* prop, float x, float y, float yaw) {
    SceneObject* spot = SceneObject::New("Spot", prop);
    // The second coordinate of a cell is the depth in the world, so y goes into z. The place is
    // relative to the prop and moves along with it.
    spot->SetLocalPosition({x, 0, y});
    spot->SetLocalAngles({0, yaw, 0});
    return spot;
  }
  template <class Seat = TraitPropActionPointSit>
  Seat* NewSeat(std::int64_t id, float x, float y) {
    SceneObject* prop = NewProp(id, x, y);
    auto* seat = prop->AddComponent<Seat>();
    // The first spot is the seat itself, the next two are places one cell away, and the fourth
    // side has none. A seat at (0, 2) can thus be left at (0, 1) or at (-1, 2).
    seat->socketSets = {{{{Spot(prop, 0, 0, 180), Spot(prop, 0, -1, 0), Spot(prop, -1, 0, 90), nullptr}}}};
    prop->SetActive(true);
    return seat;
  }
  template <class Effect>
  Effect* NewPlaything(std::int64_t id, float x, float y, int places) {
    SceneObject* prop = NewProp(id, x, y);
    auto* points = prop->AddComponent<TraitPropActionPointPlay>();
    // Each place is a pair: a spot on the toy and one two cells in front of it. A toy at (0, 3)
    // with two places has its front spots at (0, 1) and (1, 1).
    for (int i = 0; i < places; ++i) points->points.push_back({Spot(prop, i, 0, 0), Spot(prop, i, -2, 180)});
    auto* effect = prop->AddComponent<Effect>();
    effect->actionPoint = points;
    prop->SetActive(true);
    return effect;
  }

  // Holds the origin of the test's coordinates, in cells of the town. Tests that use the town's
  // own props set it themselves.
  engine::Vector2 middle;

 private:
  static engine::Vector2 FindMeadow() {
    auto isFree = [](GridPos centre) {
      for (int x = -kMeadowRadius; x <= kMeadowRadius; ++x) {
        for (int y = -kMeadowRadius; y <= kMeadowRadius; ++y) {
          GridPos cell(centre.gridX + x, centre.gridY + y);
          const Grid* grid = GridSystem::Instance().GetGrid(true, cell);
          // A cell outside the grid has no entry and rules the square out, just like one that is
          // blocked or occupied.
          if (!grid || !grid->IsWalkable() || grid->HasOccupant()) return false;
          auto* top = MathFunctions::GetCharacterHitByLogicPos(MathFunctions::GetLogicPosByGridPos(cell), 20,
                                                               LayerDef::maskForAllCollision);
          // The grid may not know of everything that stands there, so a collider above the ground
          // also rules the cell out. A cell where the ray hits nothing is accepted.
          if (top && top->Layer() != LayerDef::ground) return false;
        }
      }
      return true;
    };
    GridPos start = Player().CurrentGridPos();
    // Goes row by row from the player's row upwards, 41 centres in each, and takes the first that
    // fits. That is not always the nearest: in the same row, x = -20 is tried before x = 0.
    for (int y = 0; y < 60; ++y) {
      for (int x = -20; x <= 20; ++x) {
        GridPos centre(start.gridX + x, start.gridY + y);
        if (isFree(centre)) return MathFunctions::GetLogicPosByGridPos(centre);
      }
    }
    throw std::runtime_error("The town has no free meadow");
  }
};
