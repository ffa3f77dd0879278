/*
 * Fills one row from a recommendation or a search result and passes clicks on. UpdateView must run
 * first, since it stores the number and the handler that the clicks use. What adding means is
 * decided by the owner of the list, which supplies the handler.
 */
#include "game/ui/screens/people/FriendRecommendSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataHelper.h"
#include "game/foundation/ServerTime.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWaitSprite.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/wire/Friend.h"

#include <utility>

static const engine::Declares<FriendRecommendSlot> declaredFriendRecommendSlot("FriendRecommendSlot", [](auto& type) {
  type.Operation("OnClickInfo", &FriendRecommendSlot::OnClickInfo);
  type.Operation("OnClickAdd", &FriendRecommendSlot::OnClickAdd);
});

void FriendRecommendSlot::UpdateView(const Kivra::FriendRecommendation& found, AddHandler onAdd, bool isFriend) {
  avatarId = found.AvatarId();
  friendName = found.Nickname();
  // A friend's row gets an empty handler, so OnClickAdd does nothing there.
  onAdd_ = isFriend ? AddHandler() : std::move(onAdd);
  auto* view = object->At("FriendView");
  view->At<engine::Label>("UserName")->text = friendName;
  view->At<engine::Label>("Star/Label")->text = ToNumberString(std::int64_t{found.LevelPoint()});
  view->At<engine::Label>("ID/Label")->text = "User ID : " + DataHelper::ChangeLongToBase32(avatarId);
  // The login time is copied into the function, which therefore needs no reference to `found` when
  // it runs later.
  age_ = ShowAge(view->At<engine::Label>("ConnectAt"), [loginAt = found.LastLoginAt()] {
    return StringUtil::GetUIString("Time_Ago", StringUtil::GetShortTimeSpanString(ServerNow() - loginAt));
  });
  view->At("Add")->SetActive(!isFriend);
  view->At("exist")->SetActive(isFriend);
  view->At<TWaitSprite>("Add")->Stop();
  view->At<TButtonEnabler>("Add")->enableButton = true;
  ShowProfilePicture(view->At<engine::TextureWidget>("Icon"), avatarId);
}

void FriendRecommendSlot::OnClickInfo() { WidgetManager::Instance().ShowAvatarInfo(avatarId, false, true); }

void FriendRecommendSlot::OnClickAdd() {
  // The local copy keeps the function alive while it runs, even if the call destroys this row or
  // fills it anew.
  if (auto add = onAdd_) add(object);
}
