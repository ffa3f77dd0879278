#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

#include <cstdint>

// Requests about quests. Most of them lock their quest until the answer has been applied.
namespace NetworkHelper {

Context SendMainQuestAccept(std::int32_t questRefID);
Context MainQuestSendNpcTalk(std::int32_t npcRef, std::int32_t questRef);
Context SendMainQuestNpcOrderSupply(std::int32_t npcRef, std::int32_t questRef);
// Does not lock the quest.
Context SendMainQuestFacilityAction(std::int32_t facilityNo, std::int32_t mainQuestRef);
// Calls `ackHandler` after every answer, when the quest is unlocked.
Context SendMainQuestClose(std::int32_t refID, Core::Action<> ackHandler = {});

Context SendSideQuestAccept(std::int32_t questRefID);
Context SendSideQuestClose(std::int32_t questRefID, Core::Action<> ackHandler = {});

// Asks whether there are new event quests, and whether others have expired.
Context SendEventQuestSync();
Context SendEventQuestAccept(std::int32_t questId);
Context SendEventQuestNpcOrderSupply(std::int32_t npcRef, std::int32_t questId);
Context SendEventQuestClose(std::int32_t questRefId);
Context SendEventQuestRemove(std::int32_t questId);

}  // namespace NetworkHelper
