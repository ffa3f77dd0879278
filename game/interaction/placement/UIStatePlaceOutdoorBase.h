#pragma once

#include "game/data/people/MasterData.h"
#include "game/interaction/placement/OutdoorKind.h"
#include "game/interaction/placement/UIStatePlaceBase.h"
#include "game/world/objects/PlacementData.h"

#include <memory>
#include <string>
#include <vector>

class PlacementGrid;

// Base class for holding a new or an existing object over the town. It can show which cells of the land are free, and a
// plane under the object tells whether it fits.
class UIStatePlaceOutdoorBase : public UIStatePlaceBase, public MasterData::ITargetChangedLeadToMasterWorkStopParams {
 public:
  using UIStatePlaceBase::UIStatePlaceBase;

  void Leave() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;

  Kivra::WorkKind workKind() const override;
  GridPos targetPos() const override;
  std::int64_t targetNo() const override { return targetInstance.No(); }

  std::shared_ptr<GridObjectController> GetTargetCtrl() const { return targetCtrl.lock(); }

  // Controllers of the held object and, for a pet, of its house.
  std::weak_ptr<GridObjectController> targetCtrl, followCtrl;

 protected:
  using Facing = Kivra::Blueprint::Direction;

  void ShowEstates();
  static engine::SceneObject* SpawnOverlay(std::string_view name);

  // Draws the object over everything else and lets a finger drag it. posData becomes a copy of its placement.
  void Hold(const OutdoorKind::Thing& thing, bool isFlat);
  // Ends Hold(): the object is drawn and touched like the rest of the town again.
  void Lower();
  void HidePlacementGrid();
  void DestroyTouchBox();
  // Returns the held object and, for a pet, also its house.
  std::vector<std::shared_ptr<GridObjectController>> Held() const;

  // Move the held object to a cell, or turn it by 90 degrees.
  void SnapTo(GridPos cell);
  void TurnAboutPivot();
  // Moves the held object exactly under the finger, while its cells follow in whole steps.
  void GlideUnder(const Ray& ray);
  // Tests whether the object fits on the cell, and shows the result on the plane under it.
  void UpdatePos(GridPos cell);
  virtual bool Fits(const GridRect& rect);
  // Copies posData to the controllers of the held objects.
  void ShowHeld();

  // Asks the player a question. Every answer but "yes" counts as "no". onAnswer is not called after the state has
  // ended.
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
