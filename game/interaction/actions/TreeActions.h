#pragma once

#include "game/interaction/actions/DragAction.h"

// The work on trees.

class TreeActionHarvest final : public DragAction<TargetActionBaseWithNew<TreeActionHarvest>> {
 public:
  TreeActionHarvest() : DragAction(ActionButtonID::TreeHarvest) {}
  ActionState UpdateTarget(const InputTarget& target) override;

 private:
  std::shared_ptr<UIStateBase> MakeWork() const override;
};

class TreeActionCut final : public DragAction<TargetActionBaseWithNew<TreeActionCut>> {
 public:
  TreeActionCut() : DragAction(ActionButtonID::TreeCut) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void DragRelease(engine::SceneObject* surface) override;

 private:
  std::shared_ptr<UIStateBase> MakeWork() const override;
};

// A new tree in the place of a dead one.
class TreeActionPlant final : public TargetActionBaseWithNew<TreeActionPlant> {
 public:
  TreeActionPlant() : TargetActionBaseWithNew(ActionButtonID::TreePlant) {}
  // It takes money, so it must not look as if it were off.
  bool GetClickable() const override { return true; }
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// A touch on somebody else's tree waters it.
class TreeActionSelect final : public TargetActionBaseWithNew<TreeActionSelect> {
 public:
  TreeActionSelect() : TargetActionBaseWithNew(ActionButtonID::TreeSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
