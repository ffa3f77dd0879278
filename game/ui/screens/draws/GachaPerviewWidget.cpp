/*
 * Shows what a card bag can contain. Open hands cardId to the view, OnSetupView passes it on to
 * the prize list, and UpdateRes rewrites the ticket number when the tickets change. Both click
 * handlers ignore presses while the screen is not expanded.
 */
#include "game/ui/screens/draws/GachaPerviewWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/draws/GachaController.h"
#include "game/ui/screens/draws/GachaWidget.h"
#include "game/ui/screens/draws/PrizeList.h"
#include "schema/design/Gacha.h"

static const engine::Declares<GachaPerviewWidget, PopupBaseType1> declaredGachaPerviewWidget(
    "GachaPerviewWidget", [](auto& type) {
      type.Field("prizes", &GachaPerviewWidget::prizes);
      type.Operation("OnClickBuy", &GachaPerviewWidget::OnClickBuy);
      type.Operation("OnClickClose", &GachaPerviewWidget::OnClickClose);
    });

void GachaPerviewWidget::Open(std::int32_t cardId) {
  UIManager& ui = UIManager::Instance();
  ui.ChangeToBasicState();
  // The HUD may still refuse a screen after the change to the basic state, and the request is then
  // dropped.
  if (!ui.HudCanOpenUI()) return;
  // OnSetupView reads cardId, so it has to be filled in before the view is set up.
  ui.ChangeToGUIView<GachaPerviewWidget>([=](GachaPerviewWidget& view) { view.cardId = cardId; });
}

void GachaPerviewWidget::Start() { SetupViewTransform(object->At("Child")); }

void GachaPerviewWidget::OnSetupView() {
  prizes->Show(cardId);
  Me().Ticket->FxChangedAt.Subscribe([this] { UpdateRes(); }).EndWith(this);
}

void GachaPerviewWidget::UpdateRes() {
  viewTransform->At<engine::Label>("Raffle/Number")->text = std::to_string(GachaController::GetTicketCount());
}

void GachaPerviewWidget::OnClickBuy() {
  if (IsExpanded()) GachaController::ShowBuyView(Kivra::Blueprint::CurrencyType::Ticket);
}

void GachaPerviewWidget::OnClickClose() {
  // Leads back to the list of bags instead of just closing.
  if (IsExpanded()) GachaWidget::Open();
}
