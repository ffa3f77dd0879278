/*
 * Draws one token of the packing list and passes taps on it to the enclosing PackingWidget.
 * UpdateData keeps the cell data and UpdateView redraws the whole slot from it. Drawing the cell
 * marked as last also calls the screen's OnViewDataNextUpdate, so scrolling to the end drives the
 * paging.
 */
#include "game/ui/screens/packing/PackingWidgetSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/services/PackingBoxItemData.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/packing/PackingPictures.h"
#include "game/ui/screens/packing/PackingWidget.h"
#include "schema/wire/Nft.h"

using Kivra::PackBoxStatus;

static const engine::Declares<PackingWidgetSlot> declaredPackingWidgetSlot("PackingWidgetSlot", [](auto& type) {
  type.Operation("OnClickItem", &PackingWidgetSlot::OnClickItem);
});

void PackingWidgetSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Cell data of another type is ignored, and the slot redraws the token it already had.
  if (auto token = std::dynamic_pointer_cast<PackingItemData>(cellData)) data_ = std::move(token);
  if (data_) UpdateView();
}

void PackingWidgetSlot::UpdateView() {
  PackBoxStatus status = data_->data->PackBoxStatus;
  bool isBusy = status == PackBoxStatus::Packing || status == PackBoxStatus::UnPacking;
  object->At("Child/select")->SetActive(data_->selected);
  object->At("Child/unpackingState")->SetActive(isBusy);
  if (isBusy) {
    object->At<engine::Label>("Child/unpackingState/Text")->text =
        StringUtil::GetUIString(status == PackBoxStatus::Packing ? "Packing_PackingWait" : "Packing_UnPackingWait");
  }
  ShowTokenPicture(*object->At("Child/IconBg/Icon"), *data_->data, false);
  auto* screen = data_->isLastData ? GetComponentInParent<PackingWidget>(true) : nullptr;
  if (screen) screen->OnViewDataNextUpdate();
}

void PackingWidgetSlot::OnClickItem() {
  auto* screen = GetComponentInParent<PackingWidget>(true);
  // A token being packed ignores taps, while one being unpacked still passes them on.
  if (data_ && screen && data_->data->PackBoxStatus != PackBoxStatus::Packing) screen->OnClickItem(data_);
}
