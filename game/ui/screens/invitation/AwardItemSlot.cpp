#include "game/ui/screens/invitation/AwardItemSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/GUIUtil.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Ticket.h"

#include <fmt/format.h>

static const engine::Declares<AwardItemSlot, UIReuseScrollViewCell> declaredAwardItemSlot(
    "AwardItemSlot", [](auto& type) {
      type.Field("Icon", &AwardItemSlot::Icon);
      type.Field("Count", &AwardItemSlot::Count);
      type.Field("AddCount", &AwardItemSlot::AddCount);
      type.Field("Bg", &AwardItemSlot::Bg);
      type.Field("Add", &AwardItemSlot::Add);
      type.Field("Select", &AwardItemSlot::Select);
    });

static std::shared_ptr<engine::Texture> IconOfAward(const AwardCellData& award) {
  using namespace ResourceHelper;
  switch (award.Type) {
    case RewardCategory::Coin:
      return GetItemIconTextureByName("AD_Coin");
    case RewardCategory::Crystal:
      return GetItemIconTextureByName("AD_Dia");
    case RewardCategory::Heart:
      return GetItemIconTextureByName("AD_Heart");
    case RewardCategory::Stuff:
      return GetStuffIconTextureById(award.ID);
    case RewardCategory::Equipment:
      return GetEquipmentIconTextureByIdNew(award.ID);
    case RewardCategory::Furniture:
      return GetFurnitureIconTextureById(award.ID);
    case RewardCategory::Artifact:
      return GetFieldDecoIconTextureById(award.ID);
    case RewardCategory::Ticket:
      if (auto ticket = BlueprintStorage::Instance().Tables.Ticket->Item(award.ID)) {
        return GetItemIconTextureByName(fmt::format("AD_{}", NameOf(ticket->Type())));
      }
      break;
    case RewardCategory::Specialty:
      return GetSpecialtyTextureById(award.ID);
  }
  return GetMissingItemIconTexture();
}

void AwardItemSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto award = std::dynamic_pointer_cast<AwardCellData>(cellData);
  if (!award) return;
  const BlueprintTables& tables = BlueprintStorage::Instance().Tables;
  auto piece = award->Type == RewardCategory::Equipment ? tables.Equipment->Item(award->ID) : nullptr;
  auto furniture = award->Type == RewardCategory::Furniture ? tables.Furniture->Item(award->ID) : nullptr;
  Icon->texture = IconOfAward(*award);
  Count->text = std::to_string(award->Count);
  Bg->spriteName = piece ? GUIUtil::GetEquipmentQualitySpriteName(piece->Rarity()) : "StitchBoxBrown";
  Select->SetActive(award->IsSelect);
  Add->SetActive(piece || furniture);
  AddCount->text = std::to_string(piece ? piece->Prosperity() : furniture ? furniture->InteriorPoint() : 0);
}
