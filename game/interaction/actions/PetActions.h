#pragma once

#include "game/interaction/actions/DragAction.h"

// The actions for pets.

// Shows the pet's data and, in the player's own town, its food. In another town the player can care for pets; their
// owner then collects a reward.
class PetActionSelect final : public TargetActionBaseWithNew<PetActionSelect> {
 public:
  PetActionSelect() : TargetActionBaseWithNew(ActionButtonID::PetSelect) {}
  void FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) override;
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Feeds the pet: the player drags one kind of food onto it.
class PetActionFeedDrag final : public DragAction<TargetActionBase> {
 public:
  PetActionFeedDrag(const InputTarget& target, std::int32_t itemRefID);
  void DragMove(engine::SceneObject* handle) override;

 private:
  std::shared_ptr<UIStateBase> MakeWork() const override;

  std::shared_ptr<UIContextItemChooseButton> food_;
};

// The pet stops, and the player's character walks up to it and talks to it.
class BrandPetSelectTalk final : public TargetActionBaseWithNew<BrandPetSelectTalk> {
 public:
  BrandPetSelectTalk() : TargetActionBaseWithNew(ActionButtonID::Talk) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
