#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with land that is not open yet, and with the ways to other places. (The beginning of it.)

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

class BrokenBridgeActionSelect final : public UnbuiltAction<BrokenBridgeActionSelect> {
 public:
  BrokenBridgeActionSelect() : UnbuiltAction(ActionButtonID::BrokenBridgeSelect, {IdentifierType::BrokenBridge}) {}
};
