#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/quests/QuestReward.h"

// What a quest has brought. (The beginning of it.)
class QuestRewardWidget final : public PopupBaseType1, public QuestReward {
 public:
  void UpdateView();

  Core::Action<> closeHandler;
};
