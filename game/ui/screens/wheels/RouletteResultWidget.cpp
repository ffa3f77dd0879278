/*
 * Shows what a turn has won and offers the next one. Open hands the winnings to the view, and on
 * setup the prizes are placed in one of three panels before winnings_.prizes is released. The
 * buttons are then filled from the same winnings, with the turn just made subtracted. A press on a
 * spin button leads back to the wheels with the number of turns.
 */
#include "game/ui/screens/wheels/RouletteResultWidget.h"

#include "engine/scene/Declare.h"
#include "game/foundation/Debug.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/draws/GachaController.h"
#include "game/ui/screens/draws/GachaItem.h"
#include "game/ui/screens/wheels/RouletteButton.h"
#include "game/ui/screens/wheels/RouletteWidget.h"

#include <fmt/format.h>

static const engine::Declares<RouletteResultWidget, PopupBaseType1> declaredRouletteResultWidget(
    "RouletteResultWidget", [](auto& type) {
      type.Field("onePanel", &RouletteResultWidget::_onePanel);
      type.Field("bacthPanel", &RouletteResultWidget::_bacthPanel);
      type.Field("noBonusBatchPanel", &RouletteResultWidget::_noBonusBatchPanel);
      type.Field("oneTime", &RouletteResultWidget::OneTime);
      type.Field("tenTimes", &RouletteResultWidget::TenTimes);
      type.Operation("OnClickOne", &RouletteResultWidget::OnClickOne);
      type.Operation("OnClickTen", &RouletteResultWidget::OnClickTen);
      type.Operation("OnClickCloseButton", &RouletteResultWidget::OnClickCloseButton);
      type.Operation("OnNavigateBack", &RouletteResultWidget::OnClickCloseButton);
    });

static void ShowPrizeIn(engine::SceneObject* cell, const std::shared_ptr<Kivra::Blueprint::CardBagContent>& prize) {
  // A null prize hides the cell, which is how the caller clears the places it does not need.
  cell->SetActive(prize != nullptr);
  if (!prize) return;
  DCon::Log("[Debug] {0}", prize->ArticleID());
  GachaController::SetAwardItem(cell, *prize, false);
  cell->At("Child/GachaItemAnim")->SetActive(prize->Rare() == Kivra::Blueprint::Rare::Rarity);
  cell->At<GachaItem>("Child/Icon")->SetItem(prize);
}

void RouletteResultWidget::Open(const RouletteWinnings& winnings) {
  UIManager::Instance().ChangeToGUIView<RouletteResultWidget>(
      [=](RouletteResultWidget& result) { result.Initialize(winnings); });
}

void RouletteResultWidget::Start() { SetupViewTransform(object->At("Child")); }

void RouletteResultWidget::OnSetupView() {
  ShowPrizes();
  winnings_.prizes.Release();
  ChangeRouletteWayToView();
}

void RouletteResultWidget::ShowPrizes() {
  const auto& contents = winnings_.contents;
  bool isOne = contents.size() == 1;
  // The bonus belongs to batches only, so a single prize never looks it up. It also decides which
  // of the two batch panels is used.
  auto bonus = isOne ? nullptr : Roulette::BonusOf(winnings_.roulette.RouletteID);
  _onePanel->SetActive(isOne);
  _bacthPanel->SetActive(!isOne && bonus);
  _noBonusBatchPanel->SetActive(!isOne && !bonus);
  if (isOne) return ShowPrizeIn(_onePanel->At("Item"), GachaController::GetBagContent(contents.front()));

  DCon::Log("[Debug]show prize {0}", contents.size());
  engine::SceneObject* panel = bonus ? _bacthPanel.Get() : _noBonusBatchPanel.Get();
  // Both batch panels have cells Item1 to Item10, and all ten are set each time. With 8 prizes,
  // Item9 and Item10 are hidden; prizes beyond the tenth are not shown.
  for (std::size_t i = 0; i < 10; i++) {
    ShowPrizeIn(panel->At(fmt::format("Item{}", i + 1)),
                i < contents.size() ? GachaController::GetBagContent(contents[i]) : nullptr);
  }
  // Only the panel with a bonus is asked for an eleventh cell.
  if (bonus) ShowPrizeIn(panel->At("Item11"), bonus);
}

void RouletteResultWidget::ChangeRouletteWayToView() {
  const Roulette& roulette = winnings_.roulette;
  std::size_t prizes = winnings_.contents.size();
  // One prize can stand for ten turns if they were drawn as one, so the count alone is not enough.
  // Ten prizes, or one with isTenPullRate, count as ten turns; one without it counts as a single
  // turn. Any other number counts as neither, and nothing is subtracted.
  bool wasTen = prizes == 10 || (prizes == 1 && winnings_.isTenPullRate), wasOne = prizes == 1 && !wasTen;
  // Each button has its own count, and only the one for the turn just made goes down. After ten
  // turns with RemainingTen 3 and RemainingOne 5, the buttons show 2 and 5. A count that reaches 0
  // disables its button on a limited wheel.
  OneTime->Show(roulette, roulette.RemainingOne - (wasOne ? 1 : 0), roulette.OnePrice);
  TenTimes->Show(roulette, roulette.RemainingTen - (wasTen ? 1 : 0), roulette.OnePrice * 10);
}

void RouletteResultWidget::OnClickSpinButton(int spinCount) {
  // Ignores presses while the screen is not fully open, so a second press during closing does not
  // ask for another turn.
  if (IsExpanded()) RouletteWidget::Open(spinCount);
}
