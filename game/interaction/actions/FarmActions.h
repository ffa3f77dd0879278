#pragma once

#include "game/interaction/actions/DragAction.h"

// The work on fields.

// One seed of the strip over an empty plot.
class FarmActionSeedCropDrag final : public DragAction<TargetActionBase> {
 public:
  FarmActionSeedCropDrag(const InputTarget& target, std::int32_t itemRefID);
  void DragMove(engine::SceneObject* handle) override;

 private:
  std::shared_ptr<UIStateBase> MakeWork() const override;

  std::shared_ptr<UIContextItemChooseButton> seed_;
};

class FarmActionHarvestCrop final : public DragAction<TargetActionBaseWithNew<FarmActionHarvestCrop>> {
 public:
  FarmActionHarvestCrop() : DragAction(ActionButtonID::FarmHarvest) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void DragMove(engine::SceneObject* handle) override;

 private:
  std::shared_ptr<UIStateBase> MakeWork() const override;
};

// Help for somebody else's crop.
class FarmActionWaterCrop final : public TargetActionBaseWithNew<FarmActionWaterCrop> {
 public:
  FarmActionWaterCrop() : TargetActionBaseWithNew(ActionButtonID::FarmWater) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Shows the seeds over an empty plot, and how long a crop still takes.
class FarmActionSelect final : public TargetActionBaseWithNew<FarmActionSelect> {
 public:
  // One kind of powder, over a star seed that grows.
  class FarmActionLuckyDrag final : public DragAction<TargetActionBase> {
   public:
    FarmActionLuckyDrag(const InputTarget& target, std::int32_t ticketRefID);
    void DragMove(engine::SceneObject* handle) override;

   private:
    std::shared_ptr<UIStateBase> MakeWork() const override;

    std::int32_t ticketRefID_;
  };

  FarmActionSelect() : TargetActionBaseWithNew(ActionButtonID::FarmSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
