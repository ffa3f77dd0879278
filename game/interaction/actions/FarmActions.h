#pragma once

#include "game/interaction/actions/DragAction.h"

// The actions for fields.

// Sows a seed: the player drags it from the list over empty plots.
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

// Waters a crop of another player or of the guild.
class FarmActionWaterCrop final : public TargetActionBaseWithNew<FarmActionWaterCrop> {
 public:
  FarmActionWaterCrop() : TargetActionBaseWithNew(ActionButtonID::FarmWater) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Offers seeds for an empty plot, or shows how long the crop still takes to ripen.
class FarmActionSelect final : public TargetActionBaseWithNew<FarmActionSelect> {
 public:
  // Uses one kind of stardust: the player drags it over growing star crops.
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
