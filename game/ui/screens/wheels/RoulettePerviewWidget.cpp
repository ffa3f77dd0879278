/*
 * Shows a card bag's prizes under a title and leads back to where the player came from. Open hands
 * the bag, the title and the way back to the view, and OnSetupView then passes the bag to the
 * list. OpenBlueStarDust first has to ask the server for the bag and then takes the same path.
 */
#include "game/ui/screens/wheels/RoulettePerviewWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/net/requests/LuckRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/draws/GachaController.h"
#include "game/ui/screens/draws/PrizeList.h"
#include "schema/design/Gacha.h"

#include <utility>

static const engine::Declares<RoulettePerviewWidget, PopupBaseType1> declaredRoulettePerviewWidget(
    "RoulettePerviewWidget", [](auto& type) {
      type.Field("prizes", &RoulettePerviewWidget::prizes);
      type.Field("titleText", &RoulettePerviewWidget::_titleText);
      type.Operation("OnClickBuy", &RoulettePerviewWidget::OnClickBuy);
      type.Operation("OnClickClose", &RoulettePerviewWidget::OnClickClose);
      type.Operation("OnNavigateBack", &RoulettePerviewWidget::OnClickClose);
    });

void RoulettePerviewWidget::Open(std::int32_t cardId, const std::string& title, Core::Action<> backToBaseView) {
  // Captures copies, so the view can be filled without relying on the caller's arguments. cardId
  // must be set before OnSetupView runs, because the list is filled from it there.
  UIManager::Instance().ChangeToGUIView<RoulettePerviewWidget>([=](RoulettePerviewWidget& view) {
    view.cardId = cardId;
    view.BackToBaseView = backToBaseView;
    view.SetTitleText(title);
  });
}

void RoulettePerviewWidget::OpenBlueStarDust(Core::Action<> backToBaseView) {
  // Created before the request, so a reply that arrives after the player has moved on opens
  // nothing.
  auto isStillHere = UIManager::Instance().StillHere();
  NetworkHelper::SendGetBlueStarDustCardId([=, backToBaseView = std::move(backToBaseView)](std::int32_t cardId) {
    if (isStillHere()) Open(cardId, StringUtil::GetUIString("BlueStarPowder_OfferDetailsHeader"), backToBaseView);
  });
}

void RoulettePerviewWidget::Start() { SetupViewTransform(object->At("Child")); }
void RoulettePerviewWidget::OnSetupView() { prizes->Show(cardId); }
void RoulettePerviewWidget::SetTitleText(const std::string& title) { _titleText->text = title; }

void RoulettePerviewWidget::OnClickBuy() {
  if (IsExpanded()) GachaController::ShowBuyView(Kivra::Blueprint::CurrencyType::Ticket);
}

void RoulettePerviewWidget::OnClickClose() {
  // Empties the member before the call, so the way back is used once and the callback may safely
  // open this view again. CloseOrBack runs only if there was no callback.
  if (auto back = std::exchange(BackToBaseView, {})) return back();
  CloseOrBack();
}
