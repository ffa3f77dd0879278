#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class ScrollView;
}

class QuestData;

// A quest in the list, with the face of the NPC who gives it and a mark for its state. A touch leads to the quest's
// next step.
class QuestSlot final : public engine::Component {
 public:
  void UpdateView(engine::ScrollView* scrollView, std::shared_ptr<QuestData> quest);
  void OnClickSlot();

  std::shared_ptr<QuestData> questData;
};

namespace Quest {

// The entry for the delivery contest in the list of quests. A touch leads to the NPC who collects the deliveries.
class IndividualRankingSlot final : public engine::Component {
 public:
  void UpdateView(engine::ScrollView* scrollView);
  void OnClickSlot();
};

}  // namespace Quest
