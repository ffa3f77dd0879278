/*
 * Shows the coins of a friend's gift with the time that is left, and collects them on a touch.
 * Awake() takes the gift's number and details from PickedUpPost::Last, so that has to be filled
 * before the widget wakes. The sender and the end time come from the gift list, the coins and
 * nickname from the details. Running out of time and a successful collection both lead back to the
 * basic state.
 */
#include "game/ui/screens/post/DailyGiftWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/social/FriendGiftData.h"
#include "game/data/social/PickedUpPost.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/net/requests/FriendGiftRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/wire/FriendGift.h"

#include <algorithm>
#include <utility>

static const engine::Declares<DailyGiftWidget, PostWidget> declaredDailyGiftWidget("DailyGiftWidget", [](auto& type) {
  type.Operation("OnClickOkay", &DailyGiftWidget::OnClickOkay);
});

void DailyGiftWidget::Awake() { InitFriendGiftView(PickedUpPost::Last.number, PickedUpPost::Last.gift); }

void DailyGiftWidget::InitFriendGiftView(std::int64_t newFriendGiftID,
                                         std::shared_ptr<Kivra::FriendGiftDetail> detail) {
  friendGiftID = newFriendGiftID;
  detail_ = std::move(detail);
}

void DailyGiftWidget::OnSetupView() {
  auto found = DataManager::Instance().FriendGifts.Find(friendGiftID);
  auto gift = found ? *found : std::make_shared<FriendGiftData>();  // an empty gift if its time is over
  ShowSender(gift->SenderId, detail_->Nickname());
  viewTransform->At<engine::Label>("CoinBG/Label")->text = ToNumberString(detail_->Coin());
  auto showLeft = [label = viewTransform->At<engine::Label>("Time")](engine::TimeSpan left) {
    // The countdown may report a moment past the end, so negative time is shown as zero.
    left = std::max(left, engine::TimeSpan());
    label->text = StringUtil::GetUIString("DailyGift_TimeLimite_Desc", StringUtil::GetShortTimeSpanString(left));
  };
  // Bound to whileShown, so that it cannot close some later screen after this one has gone.
  Countdown(gift->WillRemoveAt, 1, showLeft, [] { UIManager::Instance().ChangeToBasicState(); }).EndWith(whileShown);
}

void DailyGiftWidget::OnClickOkay() {
  // The lock is tried last: if the view is not expanded, it stays untaken, since no request would
  // follow to release it.
  if (!IsExpanded() || !LockStorage::DailyGift->TryLock()) return;
  NetworkHelper::SendFriendGiftCollect(friendGiftID, SenderID())->Unlock(LockStorage::DailyGift)->OnSuccess(object, [] {
    UIManager::Instance().ChangeToBasicState();
  });
}
