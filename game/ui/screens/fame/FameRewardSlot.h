#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

// A tier of fame with its rewards. A reward is explained while a finger is on it, for two seconds at most. The reward's
// object is named by the number of the ticket, or by the percentage of the bonus.
class FameRewardSlot final : public engine::Component {
 public:
  void UpdateView(const Kivra::Blueprint::Fame& tier, engine::ScrollView* scrollView);
  void ShowToolTip(engine::SceneObject* reward);
  void HideToolTip();

  engine::Ref<engine::Grid> rewardTable;
};
