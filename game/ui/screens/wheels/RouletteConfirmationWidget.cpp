/*
 * Prepares and shows the question that comes before a turn, and passes the answer on. One of the
 * two SetSpinInformation overloads stores the callback with its three arguments, works out the
 * cost and what would be left, and fills the slots and texts. ShowShortage then chooses between
 * the normal state and a warning. A press on the spin button closes the screen and calls the
 * stored callback once; the other ways out leave it uncalled.
 */
#include "game/ui/screens/wheels/RouletteConfirmationWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/wheels/RouletteUtils.h"
#include "game/ui/screens/wheels/RouletteWidget.h"

#include <algorithm>
#include <utility>

static const engine::Declares<ExpenditureItemSlot> declaredExpenditureItemSlot("ExpenditureItemSlot", [](auto& type) {
  type.Field("having", &ExpenditureItemSlot::having);
  type.Field("CostCurrent", &ExpenditureItemSlot::CostCurrent);
  type.Field("CostConsumed", &ExpenditureItemSlot::CostConsumed);
  type.Field("Icon", &ExpenditureItemSlot::Icon);
});
static const engine::Declares<RouletteConfirmationWidget, PopupBaseType1> declaredRouletteConfirmationWidget(
    "RouletteConfirmationWidget", [](auto& type) {
      using Screen = RouletteConfirmationWidget;
      type.Field("singleCenterResourceSlot", &Screen::_singleCenterResourceSlot);
      type.Field("mainResourceSlot", &Screen::_mainResourceSlot);
      type.Field("subResourceSlot", &Screen::_subResourceSlot);
      type.Field("tips", &Screen::_tips);
      type.Field("rouletteCostShortageWarning", &Screen::_rouletteCostShortageWarning);
      type.Field("costEnoughObj", &Screen::_costEnoughObj);
      type.Field("costShortageCoinObj", &Screen::_costShortageCoinObj);
      type.Field("costShortageCropObj", &Screen::_costShortageCropObj);
      type.Operation("OnClickSpinButton", &Screen::OnClickSpinButton);
      type.Operation("OnClickCloseButton", &Screen::OnClickCloseButton);
      // Navigating back counts as declining: the screen closes and no turn is made.
      type.Operation("OnNavigateBack", &Screen::OnClickCloseButton);
      type.Operation("OnClickMoveCoinStore", &Screen::OnClickMoveCoinStore);
    });

// Returns the part of the texts' keys that names what pays for this wheel.
static std::string_view PaymentName(const Roulette& roulette) {
  // The result becomes the end of a text key, so a new kind of payment needs its own case and
  // texts. Whatever is neither coins nor star powder falls through to the crop texts.
  return roulette.PaymentItemId == RouletteStakes::kCoin         ? "Coin"
         : roulette.PaymentItemId == RouletteStakes::kStarPowder ? "StarDust"
                                                                 : "StarCrop";
}

void ExpenditureItemSlot::Show(std::shared_ptr<engine::Texture> icon, std::int64_t current, std::int64_t after) {
  // The slot may have been switched off when the screen was last filled for the other layout.
  SetEnable(true);
  having->text = StringUtil::GetUIString("Possession");
  Icon->texture = std::move(icon);
  CostCurrent->text = std::to_string(current);
  CostConsumed->text = std::to_string(after);
}

void RouletteConfirmationWidget::Start() {
  SetupViewTransform(object->At("Child"));
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
}

void RouletteConfirmationWidget::SetSpinInformation(const Roulette& roulette, std::int32_t spinCount,
                                                    std::int64_t owned, SpinAction callback) {
  _onClickSpinButtonCallback = std::move(callback);
  // Ten turns may have a card bag of their own, and are then drawn as a single draw from it. With
  // TenPullCountContent 70 and spinCount 10, the callback gets bag 70, count 1 and true. With
  // TenPullCountContent 0 it gets the wheel's own bag, count 10 and false.
  _isTenPullRate = spinCount == 10 && roulette.TenPullCountContent != 0;
  _rouletteId = _isTenPullRate ? roulette.TenPullCountContent : roulette.RouletteID;
  _spinCount = _isTenPullRate ? 1 : spinCount;

  // Uses spinCount rather than _spinCount, because ten turns drawn as one still cost ten times the
  // price. At a price of 300 with 2500 owned, the cost is 3000 and -500 would be left, which
  // counts as a shortage. Widening to 64 bits before multiplying keeps the product from
  // overflowing.
  std::int64_t cost = std::int64_t{spinCount} * roulette.OnePrice, after = owned - cost;
  // Each overload sets all three slots, so nothing stays visible from the other layout if the
  // screen is filled again.
  _mainResourceSlot->SetEnable(false);
  _subResourceSlot->SetEnable(false);
  _singleCenterResourceSlot->Show(RouletteUtils::GetPayItemTexture(roulette.PayWay, roulette.PaymentItemId), owned,
                                  after);
  std::string payment(PaymentName(roulette));
  _tips->text = StringUtil::GetUIString("Roulette_ConsumptionExplanationsAt" + payment, std::to_string(cost),
                                        std::to_string(_spinCount));
  ShowShortage("Roulette_ShortageAt" + payment, roulette, spinCount, after < 0);
}

void RouletteConfirmationWidget::SetSpinInformation(const Roulette& roulette, std::int32_t spinCount,
                                                    std::int64_t mainOwned, std::int64_t subOwned,
                                                    SpinAction callback) {
  _onClickSpinButtonCallback = std::move(callback);
  // Seeds pay for plain draws only, so a value left from an earlier call has to be cleared.
  _isTenPullRate = false;
  _rouletteId = roulette.RouletteID;
  _spinCount = spinCount;

  std::int64_t cost = std::int64_t{spinCount} * roulette.OnePrice;
  // The second stock pays only what the first cannot cover. With 30 and 50 owned and a cost of
  // 100, 70 is missing from the first, so subAfter is -20 and the turn is refused. With a cost of
  // 20 the difference is negative, max turns it into 0 and the 50 stay whole.
  std::int64_t subAfter = subOwned - std::max<std::int64_t>(cost - mainOwned, 0);
  _singleCenterResourceSlot->SetEnable(false);
  // What is left of the first stock stops at 0, since the rest is charged to the second. Only
  // subAfter can go negative, and so it alone decides about the shortage.
  _mainResourceSlot->Show(ResourceHelper::GetStuffIconTextureById(RouletteStakes::kHomeSeed), mainOwned,
                          std::max<std::int64_t>(mainOwned - cost, 0));
  _subResourceSlot->Show(ResourceHelper::GetStuffIconTextureById(RouletteStakes::kSeedOfTheLands), subOwned, subAfter);
  _tips->text = StringUtil::GetUIString("Roulette_ConsumptionExplanationsAtStarSeed", std::to_string(cost),
                                        std::to_string(spinCount)) +
                "\n" + StringUtil::GetUIString("Roulette_StarSeedUsingOrderAttention");
  ShowShortage("Roulette_ShortageAtStarSeed", roulette, spinCount, subAfter < 0);
}

void RouletteConfirmationWidget::ShowShortage(std::string_view warningKey, const Roulette& roulette,
                                              std::int32_t spinCount, bool isShort) {
  // Coins have a shortage object of their own; star powder, crops and seeds share the other one.
  bool wantsCoins = PaymentName(roulette) == "Coin";
  _rouletteCostShortageWarning->text =
      isShort ? StringUtil::GetUIString(warningKey, std::to_string(roulette.OnePrice), std::to_string(spinCount)) : "";
  // Exactly one of these three objects is active after each call. The one for enough money and the
  // two for a shortage exclude each other, so all three must be set together.
  _costEnoughObj->SetActive(!isShort);
  _costShortageCoinObj->SetActive(isShort && wantsCoins);
  _costShortageCropObj->SetActive(isShort && !wantsCoins);
}

void RouletteConfirmationWidget::OnClickSpinButton() {
  if (!IsExpanded()) return;  // the screen is closing if the player has declined
  Hide();
  // Takes the callback out of the member before calling it, so it cannot run twice, and a callback
  // that fills this screen again does not lose the new one. An empty callback is skipped.
  if (auto spin = std::exchange(_onClickSpinButtonCallback, {})) spin(_rouletteId, _spinCount, _isTenPullRate);
}

// Leaves for the coin store without calling the spin callback, so no turn is made.
void RouletteConfirmationWidget::OnClickMoveCoinStore() {
  if (!IsExpanded()) return;
  Hide();
  RouletteWidget::OpenCoinStore();
}
