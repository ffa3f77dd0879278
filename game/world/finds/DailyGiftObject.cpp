/*
 * Turns a gift's state into its end: a collected gift queues its fade now, an unread one at its
 * removal time, and DailyGiftManager then despawns it by id.
 */
#include "game/world/finds/DailyGiftObject.h"

#include "engine/scene/SceneObject.h"
#include "game/world/finds/DailyGiftManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/wire/FriendGift.h"

void DailyGiftObject::SetDailyGiftStatus(Kivra::FriendGiftState state, engine::DateTime willRemoveAt) {
  if (state == Kivra::FriendGiftState::Collected) EnqueueDisappear();
  if (state == Kivra::FriendGiftState::Unread) DisappearAt(willRemoveAt);
}

engine::SceneObject* DailyGiftObject::FadingPart() const { return object->Find("DRT/m"); }

void DailyGiftObject::OnDisappeared() { DailyGiftManager::Instance().Despawn(identity()->ID()); }
