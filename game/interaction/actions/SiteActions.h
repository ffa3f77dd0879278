#pragma once

#include "game/interaction/actions/PropAction.h"

// The actions for land that is not open yet, and for doors and bridges.

class WarpActionSelect final : public TargetActionBaseWithNew<WarpActionSelect> {
 public:
  WarpActionSelect() : TargetActionBaseWithNew(ActionButtonID::WarpSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Offers to open the land, or shows what the player still needs for that.
class SiteActionSelect final : public TargetActionBaseWithNew<SiteActionSelect> {
 public:
  SiteActionSelect() : TargetActionBaseWithNew(ActionButtonID::SiteSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Shows the level that the player needs to cross the bridge.
class BrokenBridgeActionSelect final : public PropAction<BrokenBridgeActionSelect> {
 public:
  BrokenBridgeActionSelect()
      : PropAction(ActionButtonID::BrokenBridgeSelect, {IdentifierType::BrokenBridge}, Where::OwnTown) {}

 private:
  void Touch(engine::SceneObject* target) override;
};
