#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// The work with livestock. (The beginning of it.)

class RanchActionFeed final : public UnbuiltAction<RanchActionFeed> {
 public:
  RanchActionFeed() : UnbuiltAction(ActionButtonID::RanchFeed, {IdentifierType::Ranch}) {}
};

class RanchActionGather final : public UnbuiltAction<RanchActionGather> {
 public:
  RanchActionGather() : UnbuiltAction(ActionButtonID::RanchGather, {IdentifierType::Ranch}) {}
};

class RanchActionSelect final : public UnbuiltAction<RanchActionSelect> {
 public:
  RanchActionSelect() : UnbuiltAction(ActionButtonID::RanchSelect, {IdentifierType::Ranch}) {}
};
