#pragma once

#include "game/interaction/actions/DragAction.h"

// The actions for trees.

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

// Plants a new tree in place of a dead one.
class TreeActionPlant final : public TargetActionBaseWithNew<TreeActionPlant> {
 public:
  TreeActionPlant() : TargetActionBaseWithNew(ActionButtonID::TreePlant) {}
  // Draws the button as bright as those that can be dragged.
  bool GetClickable() const override { return true; }
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Lets the player water trees in other players' towns.
class TreeActionSelect final : public TargetActionBaseWithNew<TreeActionSelect> {
 public:
  TreeActionSelect() : TargetActionBaseWithNew(ActionButtonID::TreeSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
