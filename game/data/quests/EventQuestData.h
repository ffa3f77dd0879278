#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/data/quests/QuestData.h"
#include "schema/design/Forward.h"

// A quest that an NPC gives during an event. If the NPC asks for goods, the coins and the experience depend on the
// goods.
class EventQuestData final : public QuestData {
 public:
  std::int32_t Coin() const override;
  std::int16_t Crystal() const override;
  std::int32_t Exp() const override;
  std::int16_t Heart() const override;
  std::int32_t Fame() const override;
  std::int32_t OpenNpcID() const override;
  Rewards FurnitureReward() const override;
  Rewards EquipmentReward() const override;
  Rewards StuffReward() const override;
  Rewards ArtifactReward() const override;
  Rewards TicketReward() const override;

  bool IsClosable() const override;
  bool IsOpenable() const override;
  bool IsOpened() const override;
  bool IsItemSupply(std::int32_t actionId) const override;
  Action GetActionData(std::int32_t actionNo) const override;
  std::int32_t GetActionSuccessCount(std::int32_t actionNo) const override;
  void SetClose() override;
  std::string GetTalkString(QuestTalkState talkState) const override;

  bool IsDynamicItemSupply(std::int32_t actionId) const { return IsItemSupply(actionId); }
  void SetCurrentAction(std::int32_t currentAction, std::int32_t value1, std::int32_t value2);

  Kivra::EventQuestState state{};
  engine::DateTime addAt;
  std::shared_ptr<Kivra::NpcOrder> npcOrder;  // the goods that the NPC asks for
  std::int32_t value1 = 0, value2 = 0;        // the player's progress in each action
  std::shared_ptr<Kivra::Blueprint::EventQuest> QuestRef;
};
