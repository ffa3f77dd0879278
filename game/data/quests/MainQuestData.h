/*
 * Declares the main-story form of QuestData, which joins a row of the design tables with the
 * player's state and progress.
 */
#pragma once

#include "game/data/quests/QuestData.h"
#include "schema/design/Forward.h"

// A quest of the main story, with up to three actions.
class MainQuestData final : public QuestData {
 public:
  // Fame is not overridden here, unlike in EventQuestData, so the base class decides it.
  std::int32_t Coin() const override;
  std::int16_t Crystal() const override;
  std::int32_t Exp() const override;
  std::int16_t Heart() const override;
  std::int32_t OpenNpcID() const override;
  Rewards FurnitureReward() const override;
  Rewards EquipmentReward() const override;
  Rewards StuffReward() const override;
  Rewards ArtifactReward() const override;
  Rewards TicketReward() const override;

  bool IsClosable() const override;
  bool IsOpenable() const override;
  bool IsOpened() const override;
  bool IsItemSupply(std::int32_t actionNo) const override;
  Action GetActionData(std::int32_t actionNo) const override;
  std::int32_t GetActionSuccessCount(std::int32_t actionNo) const override;
  void SetClose() override;
  std::string GetTalkString(QuestTalkState talkState) const override;

  void SetCurrentAction(std::int32_t currentAction, std::int32_t value1, std::int32_t value2, std::int32_t value3);

  // The braces start it at the enumerator with value zero until a real state is assigned.
  Kivra::MainQuestState state{};
  std::int32_t value1 = 0, value2 = 0, value3 = 0;  // the player's progress in each action
  // Must be set before the rewards or actions are read, because those getters do not check for
  // null.
  std::shared_ptr<Kivra::Blueprint::MainQuest> QuestRef;
};
