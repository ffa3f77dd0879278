/*
 * Runs the popup that shows one shop at a time. Awake makes the tabs, OnSetupView clears the goods
 * and follows the player's crystals, and SetTab then marks the tab and fills the slots. A shop
 * must be chosen after the setup, because SetTab writes into the view and OnSetupView empties the
 * slots.
 */
#include "game/ui/screens/shop/MultiShopWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/screens/shop/MultiShopTab.h"
#include "schema/design/Shop.h"
#include "schema/design/Ticket.h"

#include <fmt/format.h>

using Kivra::Blueprint::MultiShopType;
using Kivra::Blueprint::TicketShopType;

static const engine::Declares<MultiShopWidget, PopupBaseType1> declaredMultiShopWidget(
    "MultiShopWidget", [](auto& type) {
      type.Field("tabSlot", &MultiShopWidget::tabSlot);
      type.Field("tabs", &MultiShopWidget::tabs);
      type.Field("slots", &MultiShopWidget::slots);
      type.Operation("OnClickClose", &MultiShopWidget::OnClickClose);
      type.Operation("OnNavigateBack", &MultiShopWidget::OnNavigateBack);
    });

void MultiShopWidget::Awake() {
  MultiShopTab::MakeAll(*tabSlot, *tabs->object, ShopWares::Shops(), [this](auto shopType, auto ticketShopType) {
    // Touches on a tab are ignored unless the popup is expanded.
    if (IsExpanded()) SetTab(shopType, ticketShopType);
  });
}

void MultiShopWidget::Start() { SetupViewTransform(object->At("Child")); }

void MultiShopWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  tabs->Reposition();
  // An empty list of wares leaves no goods from an earlier shop in the slots.
  ShopWares::Show({}, *slots->object);
  // The subscription ends with whileShown, so a hidden popup does not go on updating its label.
  Me().Money->FxCrystal.Subscribe([this] { UpdateCrystal(); }).EndWith(whileShown);
}

void MultiShopWidget::UpdateCrystal() {
  viewTransform->At<engine::Label>("Money/Value")->text = ToNumberString(Me().Money->Crystal());
}

void MultiShopWidget::SetTab(MultiShopType shopType, TicketShopType ticketShopType) {
  MultiShopTab::Select(*tabs->object, shopType, ticketShopType);
  // The fame bonus applies to the crystal shop only. A value of 20 shows as "+20%", and 0 hides
  // the badge.
  int famePercent = shopType == MultiShopType::CrystalShop ? ShopWares::FamePercent() : 0;
  // The crystal shop is the one shop where this popup hides the player's crystals.
  viewTransform->At("Money")->SetActive(shopType != MultiShopType::CrystalShop);
  viewTransform->At("FameBuff")->SetActive(famePercent > 0);
  viewTransform->At<engine::Label>("FameBuff/Label")->text = fmt::format("+{}%", famePercent);
  UpdateCrystal();
  ShopWares::Show(ShopWares::Of(shopType, ticketShopType), *slots->object);
}
