/*
 * Remembers until when each collect type lasts and counts the player's tickets for a type. The end
 * times come in through the constructor or Set(), while HasTicketCount() reads the player's
 * tickets afresh on each call.
 */
#include "game/data/events/MultiCollectData.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Ticket.h"

#include <algorithm>

using Kivra::Blueprint::MultiCollectType;

MultiCollectData::MultiCollectData(const std::vector<std::shared_ptr<Kivra::MultiCollect>>& collects) {
  // If the list names a type twice, the later entry's end time stays.
  for (const auto& collect : collects) Set(collect->MultiCollectType(), collect->EndAt());
}

void MultiCollectData::Set(MultiCollectType collectType, engine::DateTime endAt) {
  multiCollects[collectType] = endAt;
  ChangedAt.Touch();
}

engine::DateTime MultiCollectData::Get(MultiCollectType collectType) const {
  return GetOrNull(multiCollects, collectType);
}

std::int32_t MultiCollectData::HasTicketCount(MultiCollectType collectType) const {
  const auto& avatar = DataManager::Instance().MyAvatar;
  if (!avatar || !avatar->Ticket) return 0;
  const auto& designs = Designs().MultiCollect->Records();
  std::int32_t count = 0;
  for (const auto& item : avatar->Ticket->Items) {
    if (!item->TicketRef || item->TicketRef->Type() != Kivra::Blueprint::TicketType::MultiCollect) continue;
    // The collect type is found through the design table, by the ticket's ID. A stack is added
    // once even if several designs name its ticket: matching stacks of 2 and 3 give 5.
    bool isForIt = std::ranges::any_of(designs, [&](const auto& entry) {
      return entry.second->Type() == collectType && entry.second->Ticket() == item->TicketRef->ID();
    });
    if (isForIt) count += item->Count;
  }
  return count;
}
