/*
 * Fills three rose views with the picture, name and tooltip of their tickets and keeps the counts
 * on them up to date. OnSetupView() writes the fixed parts and subscribes UpdateTicketCount() to
 * the change signal of the ticket storage, so later changes reach the labels without a call from
 * elsewhere. Each shop button opens its window only while this popup is expanded and the window of
 * the other button isn't active. Shrinking the popup hides both windows.
 */
#include "game/ui/screens/roses/RoseInfoWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "game/ui/screens/roses/RoseCoinShopWidget.h"
#include "game/ui/screens/shop/MultiShopWidget.h"

static const engine::Declares<RoseInfoWidget, PopupBaseType1> declaredRoseInfoWidget("RoseInfoWidget", [](auto& type) {
  type.Field("pinkView", &RoseInfoWidget::pinkView);
  type.Field("redBudView", &RoseInfoWidget::redBudView);
  type.Field("redView", &RoseInfoWidget::redView);
  type.Operation("OnClickRoseShop", &RoseInfoWidget::OnClickRoseShop);
  type.Operation("OnClickRoseCoinShop", &RoseInfoWidget::OnClickRoseCoinShop);
  type.Operation("OnClickClose", &RoseInfoWidget::OnClickClose);
  // Going back runs the same method as the close button, so both ways out behave alike.
  type.Operation("OnNavigateBack", &RoseInfoWidget::OnClickClose);
});

void RoseInfoWidget::Start() {
  childView = object->At("Child");
  SetupViewTransform(childView.Get());
}

void RoseInfoWidget::OnSetupView() {
  for (auto [view, ticket] : {std::pair{pinkView.Get(), pinkRoseTicketRef},
                              {redBudView.Get(), redRoseBudTicketRef},
                              {redView.Get(), redRoseTicketRef}}) {
    TItem rose{TItemType::Ticket, ticket};
    view->At<engine::TextureWidget>("RoseItemBG/Icon")->texture = rose.Picture();
    view->At<engine::Label>("Name")->text = rose.Name();
    view->At<TItemTooltip>("RoseItemBG")->SetItem(rose.type, rose.itemRef);
  }
  // The callback holds a bare `this`, so the subscription is tied to the widget and must not
  // outlive it.
  Me().Ticket->FxChangedAt.Subscribe([this] { UpdateTicketCount(); }).EndWith(this);
}

// Rewrites all three labels from the storage, whichever ticket changed. It looks them up below
// childView, so Start() must have run first.
void RoseInfoWidget::UpdateTicketCount() const {
  const StorageTicketData& tickets = *Me().Ticket;
  auto tell = [&](const char* view, std::int32_t ticket) {
    childView->At(view)->At<engine::Label>("RoseItemBG/Label")->text = ToNumberString(tickets.GetCount(ticket));
  };
  tell("PinkBG", pinkRoseTicketRef);
  tell("RedBudBG", redRoseBudTicketRef);
  tell("RedBG", redRoseTicketRef);
}

void RoseInfoWidget::OnClickRoseShop() {
  if (IsExpanded() && !WidgetManager::Instance().IsActive(RoseCoinShopWidget::kID)) {
    UIManager::Instance().ShowRoseShopWidget();
  }
}

void RoseInfoWidget::OnClickRoseCoinShop() {
  WidgetManager& widgets = WidgetManager::Instance();
  if (!IsExpanded() || widgets.IsActive(MultiShopWidget::kID)) return;
  // Outside the player's own town the click is answered with an alert and the shop stays closed,
  // while the checks above end the click without a message.
  if (!DataManager::Instance().IsInMyTown()) {
    return widgets.Alert(AlertMessageType::Prohibition, "Alert_AvailableInMyTown");
  }
  widgets.Show(RoseCoinShopWidget::kID);
}

void RoseInfoWidget::OnBeginShrink() {
  WidgetManager::Instance().Hide(RoseCoinShopWidget::kID);
  WidgetManager::Instance().Hide(MultiShopWidget::kID);
}
