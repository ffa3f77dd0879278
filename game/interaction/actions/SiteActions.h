#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with land that is not open yet, and with the ways to other places. (The beginning of it.)

class WarpActionSelect final : public TargetActionBaseWithNew<WarpActionSelect> {
 public:
  WarpActionSelect() : TargetActionBaseWithNew(ActionButtonID::WarpSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class SiteActionSelect final : public UnbuiltAction<SiteActionSelect> {
 public:
  SiteActionSelect() : UnbuiltAction(ActionButtonID::SiteSelect, {IdentifierType::Site}) {}
};

class BrokenBridgeActionSelect final : public UnbuiltAction<BrokenBridgeActionSelect> {
 public:
  BrokenBridgeActionSelect() : UnbuiltAction(ActionButtonID::BrokenBridgeSelect, {IdentifierType::BrokenBridge}) {}
};
