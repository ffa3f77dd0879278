/*
 * Offers the profile, a private chat and a trade when another player's avatar is touched.
 * UpdateTarget() tests the touched object, and Run() later reads the ID from the stored context
 * again, because that player may have left in between.
 */
#include "game/interaction/actions/AvatarActions.h"

#include "game/characters/AvatarManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/foundation/containers/FindBy.h"
#include "game/net/requests/ChatRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/roadshop/TradeWidget.h"
#include "game/world/helpers/Identity.h"

static bool IsOtherAvatar(const InputTarget& target) {
  // The order matters: without an identity idType() is Undefined, so the right side is not reached
  // and no null identity is used.
  return target.idType() == IdentifierType::Avatar && target.identity->ID().No() != DataManager::Instance().MyAvatarID;
}

// Returns 0 if the player who was touched has left the town.
static std::int64_t TouchedAvatarID(const std::shared_ptr<UIContextActionButton>& context) {
  return context && context->identity() ? context->identity()->ID().No() : 0;
}

ActionState FriendActionInfo::UpdateTarget(const InputTarget& target) {
  if (!IsOtherAvatar(target)) return Offer(target, ActionState::Unavailable);
  // The mark is cleared as soon as the action is offered, before any click. Players who are not in
  // OnlineFriends get the action too.
  if (auto visitor = FindBy(AvatarManager::Instance().OnlineFriends, &AvatarData::ID, target.identity->ID().No()))
    visitor->IsNew = false;
  return Offer(target, ActionState::Active);
}

void FriendActionInfo::Run() {
  if (std::int64_t id = TouchedAvatarID(context)) UIManager::Instance().ShowAvatarInfo(id);
}

ActionState FriendOneToOneChat::UpdateTarget(const InputTarget& target) {
  return Offer(target, ActiveIf(IsOtherAvatar(target)));
}

void FriendOneToOneChat::Run() {
  std::int64_t id = TouchedAvatarID(context);
  // The interface may have changed since the touch, so the proposal is sent only from a basic
  // state.
  if (id != 0 && UIManager::Instance().IsBasicState()) NetworkHelper::SendOneToOneChatPropose(id, {});
}

ActionState FriendActionTrade::UpdateTarget(const InputTarget& target) {
  // In another player's town the action is unavailable, even for the same avatar.
  bool isGuest = IsOtherAvatar(target) && DataManager::Instance().IsInMyTown();
  return Offer(target, ActiveIf(isGuest));
}

void FriendActionTrade::Run() {
  // Needs the visitor's entry and not just the ID, so nothing opens if the lookup finds none.
  if (auto* visitor = AvatarManager::Instance().Avatars.Find(TouchedAvatarID(context))) TradeWidget::Open(*visitor);
}
