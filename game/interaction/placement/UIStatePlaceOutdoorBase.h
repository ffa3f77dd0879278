#pragma once

#include "game/data/people/MasterData.h"
#include "game/interaction/placement/OutdoorKind.h"
#include "game/interaction/placement/UIStatePlaceBase.h"
#include "game/world/objects/PlacementData.h"

#include <memory>
#include <string>
#include <vector>

class PlacementGrid;

// Something new or something old is held over the town. The estate shows which of its cells are free, and a plane under
// the thing whether it fits.
class UIStatePlaceOutdoorBase : public UIStatePlaceBase, public MasterData::ITargetChangedLeadToMasterWorkStopParams {
 public:
  using UIStatePlaceBase::UIStatePlaceBase;

  void Leave() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;

  Kivra::WorkKind workKind() const override;
  GridPos targetPos() const override;
  std::int64_t targetNo() const override { return targetInstance.No(); }

  std::shared_ptr<GridObjectController> GetTargetCtrl() const { return targetCtrl.lock(); }

  // Empty once what was held has left the town.
  std::weak_ptr<GridObjectController> targetCtrl, followCtrl;

 protected:
  using Facing = Kivra::Blueprint::Direction;

  void ShowEstates();
  static engine::SceneObject* SpawnOverlay(std::string_view name);

  // Lifts it over everything else and lets a finger drag it; posData is a copy of its placement.
  void Hold(const OutdoorKind::Thing& thing, bool isFlat);
  // It is drawn and touched like the rest of the town again.
  void Lower();
  void HidePlacementGrid();
  void DestroyTouchBox();
  // What is held, and what goes with it.
  std::vector<std::shared_ptr<GridObjectController>> Held() const;

  // The thing goes to that cell, or a quarter turn on, and floats there.
  void SnapTo(GridPos cell);
  void TurnAboutPivot();
  // It floats under the finger, and its cells follow in steps.
  void GlideUnder(const Ray& ray);
  // Whether it fits on that cell; the plane shows it.
  void UpdatePos(GridPos cell);
  virtual bool Fits(const GridRect& rect);
  // The controllers take over posData.
  void ShowHeld();

  // Any answer but "yes" is "no". Nothing follows once the state has ended.
  void Ask(std::string title, std::string message, Core::Action<bool> onAnswer);

  PlacementData posData;
  std::int32_t targetRefId = 0;
  bool isPlaceable = false, isRotatable = false;

 private:
  void BuildEstates();
  void DestroyEstates();

  engine::Ref<engine::SceneObject> selectedCollider;
  engine::Ref<PlacementGrid> placementGrid;
  std::vector<engine::Ref<engine::SceneObject>> regionGrids_;
};
