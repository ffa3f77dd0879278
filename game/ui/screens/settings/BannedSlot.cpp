/*
 * Shows the nickname of one blocked player and sends the request that lifts the block. SetData()
 * must run before a click, because it stores the id that the request and the later removal of the
 * row both use.
 */
#include "game/ui/screens/settings/BannedSlot.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "game/net/requests/FriendshipRequests.h"
#include "game/net/requests/Guard.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/settings/SettingWidget.h"
#include "schema/wire/Friend.h"

#include <utility>

static const engine::Declares<BannedSlot> declaredBannedSlot("BannedSlot", [](auto& type) {
  type.Operation("OnClickRemove", &BannedSlot::OnClickRemove);
});

void BannedSlot::SetData(const Kivra::BlockAvatar& player) {
  avatarID = player.AvatarId();
  object->At<engine::Label>("Label")->text = player.Nickname();
}

// The answer goes to the settings, because this row may be gone by then.
void BannedSlot::OnClickRemove() {
  // The exchange sets the flag and returns its old value, so further clicks stop here until the
  // release below clears it.
  if (std::exchange(isWaiting_, true)) return;
  auto strike = GOAction<>::New(nullptr)->OnAlways([id = avatarID] {
    WidgetManager::Instance().TryWith<SettingWidget>(
        [id](SettingWidget* settings) { settings->RemoveBlockAvatarItem(id); });
  });
  NetworkHelper::SendBlockAvatarRemove(avatarID, strike)->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] {
    isWaiting_ = false;
  })));
}
