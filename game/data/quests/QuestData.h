#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// What an NPC can say about a quest.
enum class QuestTalkState : std::int32_t { None, Open, NpcTalk, ItemSupplyNotEnough, ItemSupplyClose, Complete };

// A quest of the player: one or more actions, which are done one after the other, and a reward.
class QuestData {
 public:
  using Rewards = std::vector<std::shared_ptr<Kivra::RewardItem>>;

  // A task of the quest.
  struct Action {
    std::string action;  // the name of the kind of task
    std::int32_t refId = 0, count = 0;
    std::int32_t npcId = 0;  // the NPC who asks for it
  };

  virtual ~QuestData() = default;

  virtual std::int32_t Coin() const { return 0; }
  virtual std::int16_t Crystal() const { return 0; }
  virtual std::int32_t Exp() const { return 0; }
  virtual std::int16_t Heart() const { return 0; }
  virtual std::int32_t Fame() const { return 0; }
  virtual std::int32_t OpenNpcID() const = 0;  // the NPC who gives the quest
  virtual Rewards FurnitureReward() const { return {}; }
  virtual Rewards EquipmentReward() const { return {}; }
  virtual Rewards StuffReward() const { return {}; }
  virtual Rewards ArtifactReward() const { return {}; }
  virtual Rewards TicketReward() const { return {}; }

  virtual bool IsPhone() const { return false; }
  virtual bool IsClosable() const = 0;
  virtual bool IsOpenable() const = 0;
  virtual bool IsOpened() const = 0;
  // Whether the action is to bring goods to an NPC.
  virtual bool IsItemSupply(std::int32_t actionNo) const = 0;
  virtual Action GetActionData(std::int32_t actionNo) const = 0;
  // Returns the player's progress in an action.
  virtual std::int32_t GetActionSuccessCount(std::int32_t actionNo) const = 0;
  virtual void SetClose() = 0;
  virtual std::string GetTalkString(QuestTalkState talkState) const = 0;

  // Returns what this NPC has to say about the quest now.
  QuestTalkState GetTalkState(std::int32_t npcId) const;

  std::int32_t refId = 0;
  std::int32_t currentActionId = 0;  // counted from 1
  bool isNew = false;
  bool isAction = false;  // the current action is done, and the player has not opened the quest since
  bool isLock = false;    // a request about the quest has not been answered yet
};
