/*
 * Shows a card bag's prizes in a grid, with details of the chosen one and the number of tickets.
 * On setup the list is read once into awards_, which feeds both the grid and the details, so an
 * index passed to UpdateSelect refers to the list from the last UpdateCachList.
 */
#include "game/ui/screens/wheels/RoulettePrizeListWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/draws/GachaController.h"
#include "game/ui/screens/draws/GachaWidget.h"
#include "game/ui/screens/draws/PrizeDetails.h"
#include "schema/design/Gacha.h"

static const engine::Declares<RoulettePrizeListWidget, PopupBaseType1> declaredRoulettePrizeListWidget(
    "RoulettePrizeListWidget", [](auto& type) {
      type.Field("slotGrid", &RoulettePrizeListWidget::slotGrid);
      type.Field("details", &RoulettePrizeListWidget::details);
      type.Operation("OnClickBuy", &RoulettePrizeListWidget::OnClickBuy);
      type.Operation("OnClickClose", &RoulettePrizeListWidget::OnClickClose);
      type.Operation("OnNavigateBack", &RoulettePrizeListWidget::OnClickClose);
    });

void RoulettePrizeListWidget::Start() { SetupViewTransform(object->At("Child")); }

void RoulettePrizeListWidget::OnSetupView() {
  UpdateRes();
  // Must come before UpdateSelect, which looks up its prize in the list that is read here.
  UpdateCachList();
  UpdateSelect(0);
}

void RoulettePrizeListWidget::UpdateRes() {
  viewTransform->At<engine::Label>("Raffle/Number")->text = std::to_string(GachaController::GetTicketCount());
}

void RoulettePrizeListWidget::UpdateCachList() {
  awards_ = AwardSlotData::ListOf(cardId, nullptr);
  // Switches the grid's parent rather than the grid, so whatever surrounds an empty list
  // disappears with it.
  slotGrid->object->Parent()->SetActive(!awards_.empty());
  slotGrid->Fill(awards_);
}

void RoulettePrizeListWidget::UpdateSelect(int index) {
  // An index outside the list means no choice. This also covers an empty list, where setup still
  // asks for index 0. The signed size lets a negative index be compared correctly.
  bool isListed = index >= 0 && index < std::ssize(awards_);
  auto award = isListed ? awards_[static_cast<std::size_t>(index)] : nullptr;
  details->Choose(award, false);
  // The details have been told that nothing is chosen; the odds label keeps its former text.
  if (!award) return;
  // Probability() is in hundredths of a percent.
  float chance = static_cast<float>(award->cardBagContent->Probability()) / 100;
  // Two decimals show the full precision of the stored value: 125 becomes 1.25 and is shown as
  // 1.25%.
  details->Proportion->text = ToNumberString(chance, "F2") + "%";
}

void RoulettePrizeListWidget::OnClickBuy() {
  if (IsExpanded()) GachaController::ShowBuyView(Kivra::Blueprint::CurrencyType::Ticket);
}

void RoulettePrizeListWidget::OnClickClose() {
  // Closing does not go back a step but opens the draws screen, wherever the player came from.
  if (IsExpanded()) GachaWidget::Open();
}
