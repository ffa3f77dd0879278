#pragma once

#include "game/interaction/actions/DragAction.h"

// What can be done with pets.

// Tells of the pet and offers its food; a visitor cares for it, and its owner takes the reward for that.
class PetActionSelect final : public TargetActionBaseWithNew<PetActionSelect> {
 public:
  PetActionSelect() : TargetActionBaseWithNew(ActionButtonID::PetSelect) {}
  void FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) override;
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// One kind of food, to be dragged onto the pet.
class PetActionFeedDrag final : public DragAction<TargetActionBase> {
 public:
  PetActionFeedDrag(const InputTarget& target, std::int32_t itemRefID);
  void DragMove(engine::SceneObject* handle) override;

 private:
  std::shared_ptr<UIStateBase> MakeWork() const override;

  std::shared_ptr<UIContextItemChooseButton> food_;
};

// The pet waits, and the player walks up to it for a talk.
class BrandPetSelectTalk final : public TargetActionBaseWithNew<BrandPetSelectTalk> {
 public:
  BrandPetSelectTalk() : TargetActionBaseWithNew(ActionButtonID::Talk) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
