#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// What somebody has to say about a quest.
enum class QuestTalkState : std::int32_t { None, Open, NpcTalk, ItemSupplyNotEnough, ItemSupplyClose, Complete };

// A quest of the player's: some actions, one after the other, and a reward.
class QuestData {
 public:
  using Rewards = std::vector<std::shared_ptr<Kivra::RewardItem>>;

  // What is to be done.
  struct Action {
    std::string action;  // what kind, by its name
    std::int32_t refId = 0, count = 0;
    std::int32_t npcId = 0;  // who asks for it
  };

  virtual ~QuestData() = default;

  virtual std::int32_t Coin() const { return 0; }
  virtual std::int16_t Crystal() const { return 0; }
  virtual std::int32_t Exp() const { return 0; }
  virtual std::int16_t Heart() const { return 0; }
  virtual std::int32_t Fame() const { return 0; }
  virtual std::int32_t OpenNpcID() const = 0;  // who gives the quest
  virtual Rewards FurnitureReward() const { return {}; }
  virtual Rewards EquipmentReward() const { return {}; }
  virtual Rewards StuffReward() const { return {}; }
  virtual Rewards ArtifactReward() const { return {}; }
  virtual Rewards TicketReward() const { return {}; }

  virtual bool IsPhone() const { return false; }
  virtual bool IsClosable() const = 0;
  virtual bool IsOpenable() const = 0;
  virtual bool IsOpened() const = 0;
  // Whether an action is to bring somebody something.
  virtual bool IsItemSupply(std::int32_t actionNo) const = 0;
  virtual Action GetActionData(std::int32_t actionNo) const = 0;
  // How far the player is with an action.
  virtual std::int32_t GetActionSuccessCount(std::int32_t actionNo) const = 0;
  virtual void SetClose() = 0;
  virtual std::string GetTalkString(QuestTalkState talkState) const = 0;

  // What an NPC has to say about the quest now.
  QuestTalkState GetTalkState(std::int32_t npcId) const;

  std::int32_t refId = 0;
  std::int32_t currentActionId = 0;  // from 1
  bool isNew = false;
  bool isAction = false;  // the current action is done
  bool isLock = false;    // a request about it is on its way
};
