/*
 * Translates between tab numbers, item kinds and icon names through one constant table per
 * catalogue. A row's position is its tab number, so both directions and the icon come from the
 * same row and cannot disagree. The functions for pets and factories stand apart: grades use a
 * small list of their own, while factories are looked up in the design data.
 */
#include "game/data/TabConversions.h"

#include "engine/render/materials/Texture.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Factory.h"
#include "schema/design/Furniture.h"
#include "schema/text/World.h"

#include <span>

using Kivra::Blueprint::ArtifactType;
using Kivra::Blueprint::FurnitureFillterType;
using Kivra::Blueprint::Socket;

namespace {

template <class Type>
struct Tab {
  Type type;
  std::string_view icon;
};

constexpr Tab<Socket> kClothTabs[] = {
    {Socket::Body, "BtBg_06_LockBg003_1ic"},
    {Socket::HeadAcc, "BtBg_06_LockBg003_2ic"},
    {Socket::BodyAcc, "BtBg_06_LockBg003_4ic"},
};

// The order of the rows sets the tab numbers, so moving a row renumbers the tabs. The digits in
// the icon names play no part in this: in kArtifactTabs, tab 1 has the icon that ends in 8ic.
constexpr Tab<FurnitureFillterType> kFurnitureTabs[] = {
    {FurnitureFillterType::Furniture, "BtBg_06_LockBg004_1ic"},
    {FurnitureFillterType::WallFurniture, "BtBg_06_LockBg004_2ic"},
    {FurnitureFillterType::Linoleum, "BtBg_06_LockBg004_3ic"},
    {FurnitureFillterType::Wallpaper, "BtBg_06_LockBg004_4ic"},
    {FurnitureFillterType::Window, "BtBg_06_LockBg004_5ic"},
    {FurnitureFillterType::Partition, "BtBg_06_LockBg004_6ic"},
};

constexpr Tab<ArtifactType> kArtifactTabs[] = {
    {ArtifactType::Building, "BtBg_06_LockBg002_8ic"},  {ArtifactType::Deco, "BtBg_06_LockBg002_6ic"},
    {ArtifactType::Prop, "BtBg_06_LockBg002_4ic"},      {ArtifactType::FloorTile, "BtBg_06_LockBg002_3ic"},
    {ArtifactType::Fence, "BtBg_06_LockBg002_5ic"},     {ArtifactType::Plant, "BtBg_06_LockBg002_7ic"},
    {ArtifactType::NamePlate, "BtBg_06_LockBg002_9ic"},
};

// Turns the number counted from 1 into an index from 0. With the three rows of kClothTabs, 3 gives
// the BodyAcc row, while 0 and 4 give an empty Tab, whose type is zero and whose icon is empty.
template <class Type, std::size_t Count>
Tab<Type> TabOf(const Tab<Type> (&tabs)[Count], std::int32_t num) {
  return num >= 1 && num <= static_cast<std::int32_t>(Count) ? tabs[num - 1] : Tab<Type>();
}

// The reverse of TabOf(): counts rows up to the first match, so Linoleum, in the third row, gives
// 3. A type without a row gives 0, which TabOf() in turn treats as no tab.
template <class Type, std::size_t Count>
std::int32_t NumberOf(const Tab<Type> (&tabs)[Count], Type type) {
  std::int32_t num = 0;
  for (const auto& tab : tabs) {
    ++num;
    if (tab.type == type) return num;
  }
  return 0;
}

}  // namespace

namespace DataHelper {

Socket ConvertNumToClothSocket(std::int32_t num) { return TabOf(kClothTabs, num).type; }
std::int32_t ConvertClothSocketToNum(Socket type) { return NumberOf(kClothTabs, type); }
std::string_view ConvertNumToClothIconName(std::int32_t num) { return TabOf(kClothTabs, num).icon; }

FurnitureFillterType ConvertNumToFurnitureType(std::int32_t num) { return TabOf(kFurnitureTabs, num).type; }
std::int32_t ConvertFurnitureTypeToNum(FurnitureFillterType type) { return NumberOf(kFurnitureTabs, type); }
std::string_view ConvertNumToFurnitureIconName(std::int32_t num) { return TabOf(kFurnitureTabs, num).icon; }

ArtifactType ConvertNumToArtifactType(std::int32_t num) { return TabOf(kArtifactTabs, num).type; }
std::int32_t ConvertArtifactTypeToNum(ArtifactType type) { return NumberOf(kArtifactTabs, type); }
std::string_view ConvertNumToArtifactIconName(std::int32_t num) { return TabOf(kArtifactTabs, num).icon; }

std::string_view ConvertPetIconType(std::int16_t num) {
  constexpr std::string_view kGrades[] = {"Pet_GradeNml", "Pet_GradeHigh", "Pet_GradeRare", "Pet_GradeIP"};
  // Grades count from 1 as well: 4 gives Pet_GradeIP, 0 and 5 an empty name.
  return num >= 1 && num <= std::ssize(kGrades) ? kGrades[num - 1] : std::string_view();
}

std::string ConvertFactoryNameByRefID(std::int32_t refID) {
  if (refID < 0) return StringUtil::GetUIString("Pet_ProductFinish_All");
  // Zero stands for no factory and skips the lookup. It ends in an empty name, just like a number
  // that the design data does not have.
  auto factory = refID == 0 ? nullptr : Designs().Factory->Item(refID);
  return factory ? BlueprintExtensions::L10N(factory)->ExtName() : std::string();
}

std::shared_ptr<engine::Texture> ConvertFactoryIconByRefID(std::int32_t refID) {
  if (refID < 1) return nullptr;
  // The records are keyed by skin, not by factory, so this walks through them until it meets a
  // default skin of the factory.
  for (const auto& [id, skin] : Designs().FactorySkin->Records()) {
    if (skin->Factory() == refID && skin->Default()) {
      return ResourceHelper::GetFactoryIconTextureByName(skin->BundleNumber(), skin->Name());
    }
  }
  return nullptr;
}

}  // namespace DataHelper
