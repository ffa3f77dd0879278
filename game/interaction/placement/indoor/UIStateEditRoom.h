#pragma once

#include "game/interaction/placement/UIStatePlaceBase.h"
#include "game/world/objects/PlacementData.h"

#include <string_view>

class PlacementCubeGrid;

// The player holds something in a room. A box around it tells whether it can stay there.
class UIStateEditRoom : public UIStatePlaceBase {
 public:
  using UIStatePlaceBase::UIStatePlaceBase;

  void Enter() override;
  void Leave() override;
  void Update() override;
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;

 protected:
  using Direction = Kivra::Blueprint::Direction;

  // An effect of the edit mode, switched off.
  static engine::SceneObject* SpawnHidden(std::string_view name);
  // What the finger was on when it came down, and still is; nothing after a drag of what is held.
  engine::SceneObject* TappedObject(const Ray& ray) const;
  // To the nearest wall, facing away from it.
  void SnapToWall();
  void TurnAboutPivot(Direction direction) { TurnAboutPivot(posData, direction); }
  static void TurnAboutPivot(PlacementData& placement, Direction direction);

  // For the two modes in which things are moved: their buttons; and nobody stays seated.
  void EnterMoveMode(bool etcMode, bool modeChange) const;
  static void LeaveMoveMode();

  PlacementData posData;
  bool isPlaceable = false;
  bool isWaiting_ = false;  // for the server to accept something new
  engine::Ref<PlacementCubeGrid> placementCubeGrid;
  engine::Ref<engine::SceneObject> touchBeginObj;
};
