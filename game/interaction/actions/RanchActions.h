#pragma once

#include "game/interaction/actions/DragAction.h"

class RanchData;

// The actions for ranches. Touching an animal is the same as touching its ranch.

class RanchActionFeed final : public DragAction<TargetActionBaseWithNew<RanchActionFeed>> {
 public:
  RanchActionFeed() : DragAction(ActionButtonID::RanchFeed) {}

  void FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) override;
  ActionState UpdateTarget(const InputTarget& target) override;
  void DragMove(engine::SceneObject* handle) override;

 protected:
  std::shared_ptr<UIStateBase> MakeWork() const override;

 private:
  std::int32_t feedRefID_ = 0;
};

class RanchActionGather final : public DragAction<TargetActionBaseWithNew<RanchActionGather>> {
 public:
  RanchActionGather() : DragAction(ActionButtonID::RanchGather) {}

  void FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) override;
  ActionState UpdateTarget(const InputTarget& target) override;
  void UpdateState() override;

 protected:
  std::shared_ptr<UIStateBase> MakeWork() const override;

 private:
  std::shared_ptr<RanchData> ranchData;
};

// Completes a ranch whose construction time is over, or shows how long that still takes.
class RanchActionSelect final : public TargetActionBaseWithNew<RanchActionSelect> {
 public:
  RanchActionSelect() : TargetActionBaseWithNew(ActionButtonID::RanchSelect) {}

  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
