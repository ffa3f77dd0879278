#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/quests/QuestReward.h"

namespace engine {
class Template;
}

// Shows the rewards of a finished quest or order. The player takes them now or leaves them for later.
class QuestRewardWidget final : public PopupBaseType1, public QuestReward {
 public:
  static constexpr std::string_view kID = "Quest Reward Widget";

  // Prepares the view. Call this after the rewards are filled in, and before Show().
  void UpdateView();
  void OnUpdateView() override;

  // Takes the rewards.
  void OnClose();
  void OnNavigateBack() { OnClose(); }
  // Leaves the rewards for later.
  void OnCloseBtnClick() { CloseView(); }

  std::shared_ptr<engine::Template> questRewardSlot;
  Core::Action<> closeHandler;
};
