/*
 * Fills one spin button from a wheel's data: turns left, price, picture of the payment and title.
 * Show runs the setters in one pass, and they write straight to the widgets without keeping a
 * copy, so a change in the wheel appears only after another call.
 */
#include "game/ui/screens/wheels/RouletteButton.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/wheels/Roulette.h"
#include "game/ui/screens/wheels/RouletteUtils.h"

static const engine::Declares<RouletteButton> declaredRouletteButton("RouletteButton", [](auto& type) {
  type.Field("button", &RouletteButton::_button);
  type.Field("disablePanel", &RouletteButton::_disablePanel);
  type.Field("rouletteRemainCountLabel", &RouletteButton::_rouletteRemainCountLabel);
  type.Field("priceLabel", &RouletteButton::_priceLabel);
  type.Field("titleLabel", &RouletteButton::_titleLabel);
  type.Field("itemIcon", &RouletteButton::_itemIcon);
});

void RouletteButton::Show(const Roulette& roulette, std::int32_t remaining, std::int32_t price) {
  SetRouletteRemainCount(roulette, remaining);
  SetPrice(price);
  SetItemIcon(roulette);
  SetLabel(price);
}

// The panel is the inverse of the flag: it is shown while the button is disabled. The button
// widget itself is not changed.
void RouletteButton::SetIsEnableButton(bool isEnabled) { _disablePanel->SetActive(!isEnabled); }

void RouletteButton::SetRouletteRemainCount(const Roulette& roulette, std::int32_t count) {
  auto bag = Designs().CardBag->Item(roulette.RouletteID);
  // A negative limit means unlimited turns. Returning here leaves both the label and the disable
  // panel in their former state. A wheel without a card bag is treated as limited.
  if (bag && bag->LimitPullCount() < 0) return;
  _rouletteRemainCountLabel->text = StringUtil::GetUIString("RouletteResulet_Remaining", std::to_string(count));
  // The last turn used up disables the button: 1 keeps it enabled, 0 does not.
  SetIsEnableButton(count > 0);
}

void RouletteButton::SetPrice(std::int32_t price) { _priceLabel->text = std::to_string(price); }

void RouletteButton::SetItemIcon(const Roulette& roulette) {
  _itemIcon->texture = RouletteUtils::GetPayItemTexture(roulette.PayWay, roulette.PaymentItemId);
}

void RouletteButton::SetLabel(std::int32_t count) {
  _titleLabel->text = StringUtil::GetUIString("Roulette_Bet_Count", std::to_string(count));
}
