/*
 * Fills a reusable list cell from one award: the award becomes a TItem, which supplies the
 * picture, the quality and the optional points.
 */
#include "game/ui/screens/invitation/AwardItemSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/views/items/TItem.h"

static const engine::Declares<AwardItemSlot, UIReuseScrollViewCell> declaredAwardItemSlot(
    "AwardItemSlot", [](auto& type) {
      type.Field("Icon", &AwardItemSlot::Icon);
      type.Field("Count", &AwardItemSlot::Count);
      type.Field("AddCount", &AwardItemSlot::AddCount);
      type.Field("Bg", &AwardItemSlot::Bg);
      type.Field("Add", &AwardItemSlot::Add);
      type.Field("Select", &AwardItemSlot::Select);
    });

void AwardItemSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto award = std::dynamic_pointer_cast<AwardCellData>(cellData);
  // Data of another type leaves the cell showing what it showed before.
  if (!award) return;
  TItem item = TItem::Of(award->Type, award->ID, award->Count);
  // Artifacts are denied points here even if Points() would give some. Equipment worth 50 points
  // gets a background by quality and an added "50"; furniture with points gets the brown box and
  // its number.
  auto points = item.type == TItemType::Artifact ? std::nullopt : item.Points();
  bool isClothes = points && item.type == TItemType::Equipment;
  Icon->texture = item.Picture(TItem::Pictures::Splendid);
  Count->text = std::to_string(award->Count);
  Bg->spriteName = isClothes ? GUIUtil::GetEquipmentQualitySpriteName(item.Quality()) : "StitchBoxBrown";
  Select->SetActive(award->IsSelect);
  Add->SetActive(points.has_value());
  AddCount->text = std::to_string(points.value_or(0));
}
