#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class ScrollView;
}

class QuestData;

// A quest in the list: the face of whoever gives it, and a mark for how it stands. A touch leads to its next step.
class QuestSlot final : public engine::Component {
 public:
  void UpdateView(engine::ScrollView* scrollView, std::shared_ptr<QuestData> quest);
  void OnClickSlot();

  std::shared_ptr<QuestData> questData;
};

namespace Quest {

// The entry of a ranking match, which leads to who collects its deliveries.
class IndividualRankingSlot final : public engine::Component {
 public:
  void UpdateView(engine::ScrollView* scrollView);
  void OnClickSlot();
};

}  // namespace Quest
