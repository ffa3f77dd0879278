#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class QuestData;

// The rewards of a quest or order, and the NPC who gives them.
struct QuestReward {
  using Items = std::vector<std::shared_ptr<Kivra::RewardItem>>;

  static QuestReward Of(const QuestData& quest);

  std::string Title;
  std::int32_t NpcID = 0, Exp = 0, Coin = 0, Heart = 0, Crystal = 0, Fame = 0;
  Items EquipmentReward, FurnitureReward, StuffReward, ArtifactReward, TicketReward;
};
