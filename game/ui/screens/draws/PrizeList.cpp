/*
 * Lists the prizes of one card bag and shows the first of them in the details. Show builds the
 * awards with this list as their previewer; UpdateSelect later passes the award of another slot to
 * the same details.
 */
#include "game/ui/screens/draws/PrizeList.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/draws/PrizeDetails.h"

static const engine::Declares<PrizeList> declaredPrizeList("PrizeList", [](auto& type) {
  type.Field("slotGrid", &PrizeList::slotGrid);
  type.Field("details", &PrizeList::details);
  type.Field("isPerview", &PrizeList::isPerview);
});

void PrizeList::Show(std::int32_t cardID) {
  auto awards = AwardSlotData::ListOf(cardID, this);
  slotGrid->object->Parent()->SetActive(!awards.empty());
  // Set before the grid is filled, because the slots can ask for it through GetDivisionPercent.
  _divisionPercent = AwardSlotData::DivisionPercentOf(awards);
  slotGrid->Fill(awards);
  details->Choose(awards.empty() ? nullptr : awards.front(), isPerview);
}

void PrizeList::UpdateSelect(AwardSlot& slot) { details->Choose(slot.data, isPerview); }
