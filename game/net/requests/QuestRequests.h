#pragma once

#include "game/foundation/Action.h"

#include <cstdint>

// The quests. A quest is locked from its request until what the answer brings has been applied.
namespace NetworkHelper {

void SendMainQuestAccept(std::int32_t questRefID);
void MainQuestSendNpcTalk(std::int32_t npcRef, std::int32_t questRef);
void SendMainQuestNpcOrderSupply(std::int32_t npcRef, std::int32_t questRef);
// Without the lock.
void SendMainQuestFacilityAction(std::int32_t facilityNo, std::int32_t mainQuestRef);
// The handlers run after every answer, when the quest is free again.
void SendMainQuestClose(std::int32_t refID, Core::Action<> ackHandler = {});

void SendSideQuestAccept(std::int32_t questRefID);
void SendSideQuestClose(std::int32_t questRefID, Core::Action<> ackHandler = {});

// Asks whether somebody has a new one, and whether others have run out.
void SendEventQuestSync();
void SendEventQuestAccept(std::int32_t questId);
void SendEventQuestNpcOrderSupply(std::int32_t npcRef, std::int32_t questId);
void SendEventQuestClose(std::int32_t questRefId);
void SendEventQuestRemove(std::int32_t questId);

}  // namespace NetworkHelper
