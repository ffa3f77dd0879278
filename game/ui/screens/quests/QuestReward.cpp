/*
 * Copies the rewards of a quest and the NPC who opens it into a plain value, so that ListRewards()
 * can draw them without knowing the quest.
 */
#include "game/ui/screens/quests/QuestReward.h"

#include "game/data/quests/QuestData.h"
#include "game/design/BlueprintStorage.h"
#include "schema/text/Quest.h"

QuestReward QuestReward::Of(const QuestData& quest) {
  // A quest without a guide text gets an empty title.
  auto guide = Designs().L10N.QuestGuide->Item(quest.refId);
  return {.Title = guide ? guide->Name() : "",
          .NpcID = quest.OpenNpcID(),
          .Exp = quest.Exp(),
          .Coin = quest.Coin(),
          .Heart = quest.Heart(),
          .Crystal = quest.Crystal(),
          .Fame = quest.Fame(),
          .EquipmentReward = quest.EquipmentReward(),
          .FurnitureReward = quest.FurnitureReward(),
          .StuffReward = quest.StuffReward(),
          .ArtifactReward = quest.ArtifactReward(),
          .TicketReward = quest.TicketReward()};
}
