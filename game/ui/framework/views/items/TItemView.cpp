#include "game/ui/framework/views/items/TItemView.h"

#include "engine/render/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Common.h"

#include <algorithm>
#include <string>
#include <string_view>

using Texture = std::shared_ptr<engine::Texture>;

static const engine::Declares<TItemView> declaredTItemView("TItemView", [](auto& type) {
  type.Field("uiTexture", &TItemView::uiTexture);
  type.Field("uiLabel", &TItemView::uiLabel);
  type.Field("uiCount", &TItemView::uiCount);
  type.Field("uiPiece", &TItemView::uiPiece);
  type.Field("bonusTexture", &TItemView::bonusTexture);
});

// Those that are no things: their icons, and the keys of their names.
struct Value {
  TItemType type;
  const char* icon;
  const char* name;
};
constexpr Value kValues[] = {{TItemType::Coin, "Coin", "Coin"},
                             {TItemType::Heart, "Heart", "Heart"},
                             {TItemType::Crystal, "Crystal", "PaidCrystal"},
                             {TItemType::FreeCrystal, "Crystal", "FreeCrystal"},
                             {TItemType::Exp, "Exp", ""},
                             {TItemType::Advert, "Notice_ads_Item", ""},
                             {TItemType::LuckPoint, "LuckPoint", "Master_Lucky_Point_01"},
                             {TItemType::CurrencyShop, "StoreTab_01", ""}};

static const Value* FindValue(TItemType type) {
  auto found = std::ranges::find(kValues, type, &Value::type);
  return found == std::end(kValues) ? nullptr : &*found;
}

// Nothing for what is unknown.
static Texture GetIcon(TItemType type, std::int32_t itemRef) {
  if (const Value* value = FindValue(type)) return ResourceHelper::GetItemIconTextureByName(value->icon);
  const BlueprintTables& tables = BlueprintStorage::Instance().Tables;
  auto icon = [itemRef](const auto& table, Texture (*get)(std::int32_t)) {
    return table->Item(itemRef) ? get(itemRef) : nullptr;
  };
  switch (type) {
    case TItemType::Stuff:
      return icon(tables.Stuff, ResourceHelper::GetStuffIconTextureById);
    case TItemType::Equipment:
      return icon(tables.Equipment, ResourceHelper::GetEquipmentIconTextureById);
    case TItemType::Furniture:
      return icon(tables.Furniture, ResourceHelper::GetFurnitureIconTextureById);
    case TItemType::Ticket:
      return icon(tables.Ticket, ResourceHelper::GetTicketIconTextureById);
    case TItemType::Artifact:
      return icon(tables.Artifact, ResourceHelper::GetFieldDecoIconTextureById);
    case TItemType::Specialty:
      return icon(tables.Specialty, ResourceHelper::GetSpecialtyTextureById);
    case TItemType::SkinShop:
      return engine::Resources::Load<engine::Texture>("Textures/Tab/Tag_Warehouse_SkinFragments");
    default:
      return nullptr;
  }
}

static std::string GetName(TItemType type, std::int32_t itemRef) {
  const Value* value = FindValue(type);
  if (!value) return ItemTexts::Of(type, itemRef).name;
  return std::string_view(value->name).empty() ? "" : StringUtil::GetUIString(value->name);
}

static bool IsPiece(TItemType type, std::int32_t itemRef) {
  if (type != TItemType::Artifact) return false;
  auto artifact = BlueprintStorage::Instance().Tables.Artifact->Item(itemRef);
  return artifact && artifact->AssemblyType() == Kivra::Blueprint::ArtifactAssemblyType::Piece;
}

void TItemView::SetItem(TItemType itemType, std::int32_t itemRefID, std::int32_t count, bool isBonus) {
  ItemType = itemType;
  ItemRefID = itemRefID;
  ItemCount = count;
  if (!uiTexture) uiTexture = GetComponent<engine::TextureWidget>();
  if (uiTexture) uiTexture->texture = GetIcon(itemType, itemRefID);
  if (uiCount) uiCount->text = count < 2 ? "" : ToNumberString(count);
  if (uiLabel) uiLabel->text = GetName(itemType, itemRefID);
  if (auto* tooltip = GetComponent<TItemTooltip>()) tooltip->SetItem(itemType, itemRefID);
  if (uiPiece) uiPiece->object->SetActive(IsPiece(itemType, itemRefID));
  if (!bonusTexture) return;
  bool hasBonus = isBonus || itemType == TItemType::FreeCrystal;
  bonusTexture->object->SetActive(hasBonus);
  if (hasBonus) bonusTexture->texture = ResourceHelper::GetItemIconTextureByName("Bonus_Icon");
}

void TItemView::SetItem(std::int32_t coin, std::int32_t crystal, std::int32_t heart, const Reward& stuff,
                        const Reward& equipment, const Reward& furniture, const Reward& artifact, const Reward& ticket,
                        const Reward& specialty, std::int32_t freeCrystal) {
  std::pair<TItemType, std::int32_t> amounts[] = {{TItemType::Coin, coin},
                                                  {TItemType::Crystal, crystal},
                                                  {TItemType::FreeCrystal, freeCrystal},
                                                  {TItemType::Heart, heart}};
  for (auto& [type, amount] : amounts) {
    if (amount >= 1) return SetItem(type, ItemRefID, amount, false);
  }
  std::pair<TItemType, const Reward&> things[] = {{TItemType::Stuff, stuff},         {TItemType::Equipment, equipment},
                                                  {TItemType::Furniture, furniture}, {TItemType::Artifact, artifact},
                                                  {TItemType::Ticket, ticket},       {TItemType::Specialty, specialty}};
  for (auto& [type, thing] : things) {
    if (thing) return SetItem(type, thing->ItemRef(), thing->Count(), false);
  }
  SetItem(ItemType, ItemRefID, ItemCount, false);
}
