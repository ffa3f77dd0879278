/*
 * Fills in a gift in two steps: Set() overwrites everything except the position, which SetPos()
 * converts to the grid's own type.
 */
#include "game/data/social/FriendGiftData.h"

#include "game/foundation/VectorExtensions.h"

void FriendGiftData::Set(std::int64_t friendGiftNo, std::int32_t townRefID, Kivra::FriendGiftState state,
                         std::int64_t senderId, engine::DateTime removeAt) {
  FriendGiftNo = friendGiftNo;
  TownRefID = townRefID;
  State = state;
  SenderId = senderId;
  WillRemoveAt = removeAt;
}

void FriendGiftData::SetPos(const Kivra::GrPos& pos) { GridPos = ToGridPos(pos); }
