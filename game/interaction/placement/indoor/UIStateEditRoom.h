#pragma once

#include "game/interaction/placement/UIStatePlaceBase.h"
#include "game/world/objects/PlacementData.h"

#include <string_view>

class PlacementCubeGrid;

// Base of the states in which the player places or moves things in a room. A box around the held thing shows whether it
// can stay there.
class UIStateEditRoom : public UIStatePlaceBase {
 public:
  using UIStatePlaceBase::UIStatePlaceBase;

  void Enter() override;
  void Leave() override;
  void Update() override;
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;

 protected:
  using Direction = Kivra::Blueprint::Direction;

  // Spawns the effect, inactive. Returns nullptr if it is missing.
  static engine::SceneObject* SpawnHidden(std::string_view name);
  // Returns the object that was tapped. nullptr if the finger moved on to another one, was dragged or came down on the
  // held thing.
  engine::SceneObject* TappedObject(const Ray& ray) const;
  // Moves posData to the nearest wall and turns it away from the wall.
  void SnapToWall();
  void TurnAboutPivot(Direction direction) { TurnAboutPivot(posData, direction); }
  static void TurnAboutPivot(PlacementData& placement, Direction direction);

  // Called when the player begins to move things in the room: shows the buttons for that and makes all players there
  // get up.
  void EnterMoveMode(bool etcMode, bool modeChange) const;
  static void LeaveMoveMode();

  PlacementData posData;
  bool isPlaceable = false;
  bool isWaiting_ = false;  // until the server has answered the request to place something
  engine::Ref<PlacementCubeGrid> placementCubeGrid;
  engine::Ref<engine::SceneObject> touchBeginObj;
};
