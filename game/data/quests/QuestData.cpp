/*
 * Works out what an NPC has to say about a quest, from the quest's stage, its current action and,
 * for deliveries, the player's stores. GetTalkState() gets the first two from the virtual methods
 * of the derived quests and asks HasGoods() only when the action is to supply goods.
 */
#include "game/data/quests/QuestData.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Stuff.h"

// Whether the player has enough of the goods, in the barn or the silo.
static bool HasGoods(std::int32_t stuffRefID, std::int32_t count) {
  const auto& avatar = DataManager::Instance().MyAvatar;
  if (!avatar) return false;
  auto stuff = Designs().Stuff->Item(stuffRefID);
  bool isInBarn = stuff && stuff->Type() == Kivra::Blueprint::StuffType::Barn;
  // Goods without a design entry are looked for in Seed, like those that are not of the barn type.
  const auto& storage = isInBarn ? avatar->Stuff : avatar->Seed;
  return storage && storage->HasItem(stuffRefID, count);
}

QuestTalkState QuestData::GetTalkState(std::int32_t npcId) const {
  if (IsOpenable() && npcId == OpenNpcID()) return QuestTalkState::Open;
  if (!IsOpened()) return QuestTalkState::None;
  Action current = GetActionData(currentActionId);
  // In a talk action refId is the NPC. In a supply action refId is the goods, and the NPC is in
  // npcId.
  if (current.action == "NpcTalk" && npcId == current.refId) return QuestTalkState::NpcTalk;
  if ((current.action == "FixedNpcOrderSupply" || current.action == "NpcOrderSupply") && npcId == current.npcId) {
    return HasGoods(current.refId, current.count) ? QuestTalkState::ItemSupplyClose
                                                  : QuestTalkState::ItemSupplyNotEnough;
  }
  return QuestTalkState::None;
}
