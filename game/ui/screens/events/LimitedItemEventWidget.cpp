/*
 * Shows one limited item with its picture, remaining time and counts, and closes itself once it
 * can no longer be sold. SetData must come first, because OnUpdateView goes back to the basic
 * state when it finds no event. OnUpdateView then subscribes to two signals: a change of the
 * limited items looks up the records again and redraws everything, while a change of the
 * deliveries only recounts. Both ways end in UpdateCount, which also closes the screen when the
 * player has reached the limit.
 */
#include "game/ui/screens/events/LimitedItemEventWidget.h"

#include "engine/reactive/Observable.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/services/ImageDownloader.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/events/EventCentre.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/ItemEvent.h"

#include <algorithm>

static const engine::Declares<LimitedItemEventWidget, PopupBaseType1> declaredLimitedItemEventWidget(
    "LimitedItemEventWidget", [](auto& type) {
      type.Field("totalCountView", &LimitedItemEventWidget::totalCountView);
      type.Field("buyCountView", &LimitedItemEventWidget::buyCountView);
      type.Field("payButton", &LimitedItemEventWidget::payButton);
      type.Operation("OnClickClose", &LimitedItemEventWidget::OnClickClose);
      type.Operation("OnNavigateBack", &LimitedItemEventWidget::OnNavigateBack);
    });

// Both records are found by the same number, although the player's record calls it SaleItemRef.
// Either may be null afterwards: without the event the screen closes, and without the player's
// record nothing counts as bought.
void LimitedItemEventWidget::SetData(std::int32_t eventRef) {
  const MyAvatarData& me = Me();
  limitedItemEvent = FindBy(me.LimitedItemEventList, &Kivra::LimitedItemEvent::LimitedItemEventRef, eventRef);
  avatarLimitedItemEvent = FindBy(me.AvatarLimitedItemEventList, &Kivra::AvatarLimitedItemEvent::SaleItemRef, eventRef);
}

void LimitedItemEventWidget::Start() { SetupViewTransform(object->At("Child")); }

void LimitedItemEventWidget::OnUpdateView() {
  MyAvatarData& me = Me();
  // Skip(1) leaves out the first value of each signal, since DrawEvent below already draws the
  // current state.
  me.LimitedItemsChangedAt.Skip(1).Subscribe([this] { ChangeState(); }).EndWith(whileShown);
  me.BillingChangedAt.Skip(1).Subscribe([this] { UpdateCount(true); }).EndWith(whileShown);
  DrawEvent();
}

void LimitedItemEventWidget::ChangeState() {
  // Looks the event up again by its own number, so that new counts are used. If it has left the
  // list, limitedItemEvent becomes null and DrawEvent closes the screen.
  if (limitedItemEvent) SetData(limitedItemEvent->LimitedItemEventRef());
  DrawEvent();
}

void LimitedItemEventWidget::DrawEvent() {
  if (!limitedItemEvent) return UIManager::Instance().ChangeToBasicState();
  ShowImage();
  CheckEndTime();
  UpdateCount(false);
}

void LimitedItemEventWidget::ShowImage() {
  auto* image = viewTransform->At<engine::TextureWidget>("Image");
  // An image that already has a texture is kept, so the redraws do not download it again.
  if (limitedItemEvent->ImageUrl().empty() || std::shared_ptr<engine::Texture>(image->texture)) return;
  auto show = [image](const std::shared_ptr<engine::Texture>& texture) {
    if (texture) image->texture = texture;
  };
  GameManager::Tools->imageDownloader->Download(limitedItemEvent->ImageUrl(),
                                                ImageDownloader::Answer::New(image->object)->OnLive(show), false, true);
}

void LimitedItemEventWidget::UpdateCount(bool closeNoRemainCount) {
  if (!limitedItemEvent) return;
  int left = limitedItemEvent->TotalSaleQty() - limitedItemEvent->TotalBuyCount(), most = limitedItemEvent->SaleQty();
  // Only a change of the deliveries closes the screen when the total is sold out. The first
  // drawing passes false and goes on.
  if (closeNoRemainCount && left <= 0) return UIManager::Instance().ChangeToBasicState();
  // Items that wait in the box of deliveries count as bought.
  int bought = EventOffers::CountDeliveries(limitedItemEvent->LimitedItemEventRef()) +
               (avatarLimitedItemEvent ? avatarLimitedItemEvent->BuyCount() : 0);
  EventOffers::ShowMoneyButton(*payButton->object, bought < most);
  totalCountView->text = StringUtil::GetUIString("LimitedItemEvent_Total", ToNumberString(std::max(left, 1)));
  // Bought is capped at the limit, so the rest never falls below zero. With a limit of 5, 2 bought
  // leave 3, and 7 bought leave 0.
  buyCountView->text = StringUtil::GetUIString("LimitedItemEvent_Buy", ToNumberString(most - std::min(bought, most)),
                                               std::to_string(most));
  if (bought >= most) UIManager::Instance().ChangeToBasicState();
}

// Shows the remaining time, and closes the screen two seconds before the servers end the sale.
void LimitedItemEventWidget::CheckEndTime() {
  // DrawEvent runs again on each change, so the previous countdown is ended first. Without this it
  // would go on when the new end time is MinValue and no other countdown replaces it.
  endWatch_.End();
  engine::DateTime endAt = limitedItemEvent->EndAt();
  auto* label = viewTransform->At<engine::Label>("Time/Time");
  // Ignores the time that the countdown passes in, because that one runs to two seconds before the
  // end. The label shows the time to the real end.
  auto write = [label, endAt](engine::TimeSpan) {
    label->text = StringUtil::GetShortTimeSpanString(endAt - ServerNow());
  };
  // MinValue is written once and not watched, so such an event does not close by time.
  if (endAt == engine::DateTime::MinValue()) return write({});
  constexpr double kMargin = 2;
  endWatch_ = Countdown(endAt.AddSeconds(-kMargin), 1, write, [] { UIManager::Instance().ChangeToBasicState(); });
}
