#pragma once

#include "game/interaction/actions/PropAction.h"

// What can be done with land that is not open yet, and with the ways to other places.

class WarpActionSelect final : public TargetActionBaseWithNew<WarpActionSelect> {
 public:
  WarpActionSelect() : TargetActionBaseWithNew(ActionButtonID::WarpSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Offers to open it, or tells what is missing for that.
class SiteActionSelect final : public TargetActionBaseWithNew<SiteActionSelect> {
 public:
  SiteActionSelect() : TargetActionBaseWithNew(ActionButtonID::SiteSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Tells from which level on it can be crossed.
class BrokenBridgeActionSelect final : public PropAction<BrokenBridgeActionSelect> {
 public:
  BrokenBridgeActionSelect()
      : PropAction(ActionButtonID::BrokenBridgeSelect, {IdentifierType::BrokenBridge}, Where::OwnTown) {}

 private:
  void Touch(engine::SceneObject* target) override;
};
