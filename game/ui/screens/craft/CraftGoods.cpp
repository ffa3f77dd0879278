/*
 * Answers questions about a recipe: the icon and name of its goods, how many the player has, its
 * category, and whether it can be made now. The type of the recipe decides which table or storage
 * is asked. For a type other than artifact, furniture or clothes, Icon, Owned and ProductName give
 * null, 0 and an empty text. Nothing is stored here, so the answers follow the player's data at
 * the time of the call.
 */
#include "game/ui/screens/craft/CraftGoods.h"

#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/TabConversions.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/text/Item.h"
#include "schema/wire/Common.h"

namespace CraftGoods {

using Type = Kivra::Blueprint::CraftDesignType;

std::shared_ptr<engine::Texture> Icon(const Design& design, std::int32_t itemRef) {
  if (design.Type() == Type::Artifact) return ResourceHelper::GetFieldDecoIconTextureById(itemRef);
  if (design.Type() == Type::Furniture) return ResourceHelper::GetFurnitureIconTextureById(itemRef);
  return IsClothes(design) ? ResourceHelper::GetEquipmentIconTextureById(itemRef) : nullptr;
}

// Counts in the storage that fits the type of the recipe, not of the item. IsCraftable passes
// materials here too, so they are looked up in that same storage.
std::int32_t Owned(const Design& design, std::int32_t itemRef) {
  const MyAvatarData& me = Me();
  if (design.Type() == Type::Artifact) return me.Artifact->GetCount(itemRef);
  if (design.Type() == Type::Furniture) return me.Furniture->FindItemByRefID(itemRef);
  return IsClothes(design) ? me.GetEquipmentCountInClothCabinet(itemRef) : 0;
}

std::string ProductName(const Design& design) {
  const BlueprintTables& tables = Designs();
  auto nameIn = [&](const auto& table) { return BlueprintExtensions::L10N(table->Item(design.Product()))->ExtName(); };
  if (design.Type() == Type::Artifact) return nameIn(tables.Artifact);
  if (design.Type() == Type::Furniture) return nameIn(tables.Furniture);
  return IsClothes(design) ? nameIn(tables.Equipment) : "";
}

bool IsClothes(const Design& design) { return design.Type() == Type::Equipment; }

// Category 0 holds everything. Other numbers are converted by the type of the recipe, and a
// product that the tables lack fits none of them.
bool IsInCategory(const Design& design, int category) {
  if (category == 0) return true;
  const BlueprintTables& tables = Designs();
  if (design.Type() == Type::Artifact) {
    auto artifact = tables.Artifact->Item(design.Product());
    return artifact && artifact->Type() == DataHelper::ConvertNumToArtifactType(category);
  }
  if (design.Type() == Type::Furniture) {
    auto furniture = tables.Furniture->Item(design.Product());
    return furniture && furniture->Fillter() == DataHelper::ConvertNumToFurnitureType(category);
  }
  auto clothes = tables.Equipment->Item(design.Product());
  // Only the first socket decides the category, and the check for an empty list must come before
  // it is read.
  return clothes && !clothes->Sockets().empty() &&
         clothes->Sockets().front() == DataHelper::ConvertNumToClothSocket(category);
}

// Recipes are held as tickets under the ID of the recipe, not of its product.
std::int32_t Recipes(const Design& design) { return Me().Ticket->GetCount(design.ID()); }

bool IsCraftable(const Design& design) {
  auto isCovered = [&](const auto& material) {
    // An unused material slot is null and counts as covered. With 2 owned and 3 needed, the recipe
    // can't be made.
    return !material || Owned(design, material->ItemRef()) >= material->Count();
  };
  return Recipes(design) > 0 && isCovered(design.Material1()) && isCovered(design.Material2());
}

}  // namespace CraftGoods
