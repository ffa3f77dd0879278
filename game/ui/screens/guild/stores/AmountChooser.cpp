/*
 * Keeps a chosen amount inside the goods object it is given, so whoever handed over that object
 * reads the result from its `UsedCount`. Buttons and typing both change that count, then
 * ShowAmount() rewrites the label and lets SetBtnType() enable the buttons to match. Choose() must
 * come first, as Set() and ShowAmount() use the goods without a null check.
 */
#include "game/ui/screens/guild/stores/AmountChooser.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "game/design/ParseNumber.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/storage/StorageItemSlot.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<AmountChooser> declaredAmountChooser("AmountChooser", [](auto& type) {
  type.Field("input", &AmountChooser::input);
  type.Field("NumLable", &AmountChooser::NumLable);
  type.Field("plus", &AmountChooser::plus);
  type.Field("minus", &AmountChooser::minus);
  type.Field("select", &AmountChooser::select);
  type.Operation("OnClickPlus", &AmountChooser::OnClickPlus);
  type.Operation("OnClickMunus", &AmountChooser::OnClickMunus);
  type.Operation("OnChageInput", &AmountChooser::OnChageInput);
  type.Operation("OnEndInput", &AmountChooser::OnEndInput);
});

void AmountChooser::Choose(std::shared_ptr<StorageCellData> goods) {
  goods_ = std::move(goods);
  Set(std::max<std::int64_t>(goods_->UsedCount, 1));
}

void AmountChooser::Set(std::int64_t amount) {
  goods_->UsedCount = amount;
  input->SetQuietly("0");
  ShowAmount();
}

void AmountChooser::ShowAmount() {
  NumLable->text = fmt::format("{}/{}", goods_->UsedCount, goods_->TotalCount);
  SetBtnType();
}

void AmountChooser::SetBtnType() {
  bool isAny = goods_ && goods_->UsedCount > 0;
  minus->enableButton = isAny;
  select->enableButton = isAny && !isWaiting;
  plus->enableButton = goods_ && goods_->UsedCount < goods_->TotalCount;
}

void AmountChooser::OnClickPlus() {
  if (goods_ && goods_->UsedCount < goods_->TotalCount) Set(goods_->UsedCount + 1);
}

// Can go down to 0, unlike Choose() and typing, which start at 1. At 0, SetBtnType() disables both
// `minus` and `select`.
void AmountChooser::OnClickMunus() {
  if (goods_ && goods_->UsedCount > 0) Set(goods_->UsedCount - 1);
}

void AmountChooser::OnChageInput() {
  if (!goods_) return;
  std::int32_t typed = 1;
  TryParseNumber(input->text, typed);
  // Keeps the typed number between 1 and the total: with 12 in stock, 40 becomes 12 and 0 becomes
  // 1.
  goods_->UsedCount = std::min<std::int64_t>(std::max(typed, 1), goods_->TotalCount);
  ShowAmount();
}

void AmountChooser::OnEndInput() { input->SetQuietly("0"); }
