#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/ComponentType.h"
#include "game/interaction/TargetActionBase.h"

#include <algorithm>
#include <vector>

// An action that so far only knows which things it is for, and is never offered. Whoever builds it derives it from
// TargetActionBaseWithNew instead; this goes with the last of them.
template <class T>
class UnbuiltAction : public TargetActionBaseWithNew<T> {
 public:
  UnbuiltAction(ActionButtonID buttonID, std::vector<IdentifierType> kinds)
      : TargetActionBaseWithNew<T>(buttonID), kinds(std::move(kinds)) {}

  ActionState UpdateTarget(const InputTarget& target) override {
    if (std::ranges::count(kinds, target.idType())) engine::Pending(engine::ReadableName(typeid(T)) + ".UpdateTarget");
    return ActionState::Unavailable;
  }

 private:
  const std::vector<IdentifierType> kinds;
};
