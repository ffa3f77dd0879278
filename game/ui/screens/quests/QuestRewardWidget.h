#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/quests/QuestReward.h"

namespace engine {
class Template;
}

// What a finished quest or order brings. The player takes it, or leaves it for later.
class QuestRewardWidget final : public PopupBaseType1, public QuestReward {
 public:
  static constexpr std::string_view kID = "Quest Reward Widget";

  // Once the reward is filled in.
  void UpdateView();
  void OnUpdateView() override;

  // Takes it.
  void OnClose();
  void OnNavigateBack() { OnClose(); }
  // Leaves it.
  void OnCloseBtnClick();

  std::shared_ptr<engine::Template> questRewardSlot;
  Core::Action<> closeHandler;
};
