/*
 * Feeds a scrolling list of prizes and shows their chances. ListOf() makes the data, and the list
 * hands each entry to a slot through UpdateData(), which links the two in both directions. A click
 * goes to the screen, which can answer with Select() on the data.
 */
#include "game/ui/screens/draws/AwardSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/screens/draws/GachaController.h"
#include "schema/design/Gacha.h"

static const engine::Declares<AwardSlot, UIReuseScrollViewCell> declaredAwardSlot("AwardSlot", [](auto& type) {
  type.Field("selected", &AwardSlot::selected);
  type.Field("proportion", &AwardSlot::proportion);
  type.Operation("OnClickItem", &AwardSlot::OnClickItem);
});

AwardSlotData::AwardSlotData(std::int32_t contentID, bool isSelect, engine::Component* screen)
    : isSelect(isSelect), cardBagContent(Designs().CardBagContent->Item(contentID)), screen_(screen) {}

AwardSlotData::List AwardSlotData::ListOf(std::int32_t cardID, engine::Component* screen) {
  List awards;
  for (const auto& content : GachaController::GetCardBagContents(cardID)) {
    awards.push_back(std::make_shared<AwardSlotData>(content->ID(), awards.empty(), screen));
  }
  return awards;
}

float AwardSlotData::DivisionPercentOf(const List& awards) {
  std::int64_t sum = 0;
  for (const auto& award : awards) sum += award->cardBagContent->Probability();
  // Weights of 500 and 1500 add up to 2000 and give the divisor 20, so the first prize has 500 /
  // 20 = 25 percent.
  return static_cast<float>(sum) / 100;
}

IAwardPreviewer* AwardSlotData::AwardPreviewer() const { return dynamic_cast<IAwardPreviewer*>(screen_.Get()); }

std::string AwardSlotData::ChanceText() const {
  if (!AwardPreviewer() || !cardBagContent) return "";
  float divisor = AwardPreviewer()->GetDivisionPercent();
  // A divisor of 0, as for an empty list, gives "0.000%" instead of a division by zero.
  return ToNumberString(divisor == 0 ? 0 : static_cast<float>(cardBagContent->Probability()) / divisor, "F3") + "%";
}

void AwardSlotData::Select(bool isSelected) {
  isSelect = isSelected;
  // Slots are reused, so this one may show another prize by now. Without the comparison, that
  // prize would get the mark.
  if (slot && slot->data.get() == this) slot->SetSelected(isSelect);
}

void AwardSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<AwardSlotData>(cellData);
  if (data) data->slot = this;
  UpdateContent();
}

void AwardSlot::UpdateContent() {
  if (!data || !data->cardBagContent) return;
  GachaController::SetAwardItem(object, *data->cardBagContent, data->AwardPreviewer() != nullptr);
  proportion->text = data->ChanceText();
  SetSelected(data->isSelect);
}

void AwardSlot::SetSelected(bool isSelected) { selected->SetActive(isSelected); }

void AwardSlot::OnClickItem() {
  if (IAwardPreviewer* screen = data ? data->AwardPreviewer() : nullptr) screen->UpdateSelect(*this);
}
