#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

// A tier of fame and what it brings. A reward is explained while a finger lies on it; it knows by its name what it is.
class FameRewardSlot final : public engine::Component {
 public:
  void UpdateView(const Kivra::Blueprint::Fame& tier, engine::ScrollView* scrollView);
  void ShowToolTip(engine::SceneObject* reward);
  void HideToolTip();

  engine::Ref<engine::Grid> rewardTable;
};
