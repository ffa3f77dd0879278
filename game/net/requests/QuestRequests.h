#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

#include <cstdint>

// The quests. A quest is locked from its request until what the answer brings has been applied.
namespace NetworkHelper {

Context SendMainQuestAccept(std::int32_t questRefID);
Context MainQuestSendNpcTalk(std::int32_t npcRef, std::int32_t questRef);
Context SendMainQuestNpcOrderSupply(std::int32_t npcRef, std::int32_t questRef);
// Without the lock.
Context SendMainQuestFacilityAction(std::int32_t facilityNo, std::int32_t mainQuestRef);
// The handlers run after every answer, when the quest is free again.
Context SendMainQuestClose(std::int32_t refID, Core::Action<> ackHandler = {});

Context SendSideQuestAccept(std::int32_t questRefID);
Context SendSideQuestClose(std::int32_t questRefID, Core::Action<> ackHandler = {});

// Asks whether somebody has a new one, and whether others have run out.
Context SendEventQuestSync();
Context SendEventQuestAccept(std::int32_t questId);
Context SendEventQuestNpcOrderSupply(std::int32_t npcRef, std::int32_t questId);
Context SendEventQuestClose(std::int32_t questRefId);
Context SendEventQuestRemove(std::int32_t questId);

}  // namespace NetworkHelper
