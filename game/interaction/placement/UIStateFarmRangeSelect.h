#pragma once

#include "game/interaction/UIStateBase.h"
#include "game/world/objects/PlacementData.h"

#include <memory>

class FarmController;
class PlacementGrid;

// The player drags a square of cells over the fields to choose where a hired worker works.
class UIStateFarmRangeSelect final : public UIStateBase {
 public:
  // The square is first placed around the plot of `farmCtrl`.
  explicit UIStateFarmRangeSelect(std::shared_ptr<FarmController> farmCtrl);

  void Enter() override;
  void Leave() override;
  void Update() override;
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;
  bool HasCameraStateControl() const override { return true; }
  float GetMaxTouchDistance() const override { return 200; }
  engine::SceneObject* GetTouchTarget() const override;

  void ExitMode();
  void UpdatePos(GridPos cell);

  PlacementData posData;

 private:
  void MoveUnder(const Ray& ray);

  std::shared_ptr<FarmController> farmCtrl;
  engine::Ref<PlacementGrid> placementGrid;
  bool dragWorld = false, noHitObject = false, needUpdate = false;
  Vector3 lastTargetDragPos;
};
