/*
 * Presents a quest with one action through the base class, using a stage, a progress number and a
 * shared design entry. The three stage checks compare state with different values, so at most one
 * of them holds, and a quest that waits to be closed no longer counts as opened.
 */
#pragma once

#include "game/data/quests/QuestData.h"
#include "schema/design/Forward.h"

// A small quest with a single action, which the player gets by telephone.
class SideQuestData final : public QuestData {
 public:
  std::int32_t Coin() const override;
  std::int32_t Exp() const override;
  std::int32_t OpenNpcID() const override;

  bool IsPhone() const override { return true; }
  bool IsClosable() const override;
  bool IsOpenable() const override;
  bool IsOpened() const override;
  bool IsItemSupply(std::int32_t) const override { return false; }
  Action GetActionData(std::int32_t actionNo) const override;
  // SetCurrentAction() stores its value whatever the action, but it is reported only as the
  // progress of action 1.
  std::int32_t GetActionSuccessCount(std::int32_t actionNo) const override { return actionNo == 1 ? value1 : 0; }
  void SetClose() override;
  std::string GetTalkString(QuestTalkState talkState) const override;

  void SetCurrentAction(std::int32_t action, std::int32_t value1);

  Kivra::SideQuestState state{};
  std::int32_t value1 = 0;
  std::shared_ptr<Kivra::Blueprint::SideQuest> QuestRef;
};
