/*
 * Turns numbers and enum values of the design data into names of sprites and textures, colour
 * codes and texts. Where a table is used, At looks it up by position and Find by key, and both
 * give nullptr for a value that is not listed, so that the caller can choose an empty string or a
 * default name. Texts take one more step: GetText asks BlueprintStorage for the string that
 * belongs to a key.
 */
#include "engine/widgets/Sprite.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/EquipmentSocket.h"
#include "game/ui/framework/GUIUtil.h"
#include "schema/design/Furniture.h"
#include "schema/design/Skill.h"
#include "schema/wire/Master.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>

using Kivra::Blueprint::FurnitureFillterType;
using Kivra::Blueprint::SkillType;

namespace {

constexpr std::string_view kGrades[] = {"GradeB", "GradeA", "GradeS"};  // the first is for grade 2

constexpr std::string_view kSkillBoosts[] = {"Farm_", "Factory_", "Ranch_", "Tree_"};

// Number of the sprite for each element.
constexpr int kElementSprites[] = {0, 3, 2, 1, 4, 5, 6, 7};

struct Quality {
  std::string_view color, frame;
};
constexpr Quality kQualities[] = {
    {"[00FF00]", "Frame_ItemQuality_05"},  // the first is for rarity 2
    {"[0064FF]", "Frame_ItemQuality_04"}, {"[FA32DC]", "Frame_ItemQuality_03"},
    {"[FA9C14]", "Frame_ItemQuality_02"}, {"[FF0000]", "Frame_ItemQuality_01"},
};

// A row holds the endings of a socket's names: `text` for the key of its text, `warehouse` and
// `type` for the two sprites, `tag` for the texture. They can differ within a row: Body has Suit
// for both sprites but AllChara for the texture.
struct SocketNames {
  EquipmentSocket socket;
  std::string_view text, warehouse, type, tag;
};
constexpr SocketNames kSockets[] = {
    {EquipmentSocket::Hair, "Hair", "Hair", "Hair", "Hair"},
    {EquipmentSocket::Face, "Face", "Face", "Face", "Face"},
    {EquipmentSocket::UpperBody, "UpperBody", "Top", "Top", "Top"},
    {EquipmentSocket::LowerBody, "LowerBody", "Bottom", "Bottom", "Bottom"},
    {EquipmentSocket::HeadAcc, "HeadAcc", "Hat", "Hat", "Hat"},
    {EquipmentSocket::BodyAcc, "BodyAcc", "Back", "Back", "Back"},
    {EquipmentSocket::Foot, "Foot", "Shoes", "Shoes", "Shoes"},
    {EquipmentSocket::Body, "Body", "Suit", "Suit", "AllChara"},
    {EquipmentSocket::Weapon, "Hand", "Hand", "Hand", "Hand"},
};
constexpr std::string_view kOtherSocket = "Main_MasterAttribute_4";

// Unlike the endings in SocketNames, `text` and `tag` are complete names here and are used as they
// stand.
struct FurnitureNames {
  FurnitureFillterType type;
  std::string_view text, tag;
};
constexpr FurnitureNames kFurniture[] = {
    {FurnitureFillterType::Furniture, "InDoor_Furniture", "Tag_Collect_Furniture"},
    {FurnitureFillterType::Linoleum, "InDoor_Linoleum", "Tag_Collect_Floor"},
    {FurnitureFillterType::Wallpaper, "InDoor_Wallpaper", "Tag_Collect_Wallpaper"},
    {FurnitureFillterType::Partition, "InDoor_Partition", "Tag_Collect_Partition"},
    {FurnitureFillterType::WallFurniture, "InDoor_WallFurniture", "Tag_Collect_WallDecor"},
    {FurnitureFillterType::Window, "InDoor_Window", "Tag_Collect_Window"},
};

// Returns the entry for `number` in a table whose first entry is for `first`, or nullptr if there is none.
template <class T, std::size_t size>
const T* At(const T (&table)[size], int number, int first = 0) {
  // With the five entries of kQualities and `first` 2, number 6 gives index 4, while 1 and 7 give
  // nullptr. The size is cast to int so that the comparison stays signed.
  return number >= first && number < first + static_cast<int>(size) ? &table[number - first] : nullptr;
}

const SocketNames* Find(EquipmentSocket socket) {
  auto found = std::ranges::find(kSockets, socket, &SocketNames::socket);
  return found == std::end(kSockets) ? nullptr : found;
}

const FurnitureNames* Find(FurnitureFillterType type) {
  auto found = std::ranges::find(kFurniture, type, &FurnitureNames::type);
  return found == std::end(kFurniture) ? nullptr : found;
}

std::string GetText(const std::string& key) { return BlueprintStorage::Instance().GetUIString(key); }

}  // namespace

namespace GUIUtil {

void SetEquipmentGrade(engine::Sprite* sprite, int grade) {
  const auto* name = At(kGrades, grade, 2);
  // The pointer counts as true if the grade is listed, so grades 2 to 4 switch the object on.
  // Other grades switch it off and leave the sprite's name as it was.
  sprite->object->SetActive(name);
  if (!name) return;
  sprite->spriteName = std::string(*name);
  sprite->FitToContent();
}

std::string GetSkillBoostSpriteName(SkillType type, std::string_view postfix) {
  // The enum's number is the index, so the order of kSkillBoosts has to follow the values 0 to 3
  // of SkillType.
  const auto* prefix = At(kSkillBoosts, static_cast<int>(type));
  return prefix ? fmt::format("{}{}", *prefix, postfix) : "";
}

std::string GetElementSpriteName(int element) {
  // Element 0 is ruled out before the lookup, so the first entry of the table only keeps the index
  // equal to the element. Element 1 gives Main_MasterAttribute_3, element 8 an empty string.
  const int* number = element == 0 ? nullptr : At(kElementSprites, element);
  return number ? fmt::format("Main_MasterAttribute_{}", *number) : "";
}

std::string GetElementName(int element) {
  return GetText(fmt::format("Element_{}", NameOf(static_cast<Kivra::MasterElementType>(element))));
}

std::string GetMasterQualityFrame(int rarity) { return fmt::format("Main_MasterTepy_{}", rarity); }
std::string GetMasterQualitySpriteName(int rarity) { return fmt::format("Main_Class_{}", rarity); }

std::string ConvertQualityColorName(std::string_view name, int rarity) {
  const Quality* quality = At(kQualities, rarity, 2);
  // Rarity 3 puts [0064FF] before the name; a rarity outside 2 to 6 leaves the name as it is.
  return fmt::format("{}{}", quality ? quality->color : "", name);
}

std::string GetEquipmentQualitySpriteName(int rarity) {
  // The frames count down while the rarity goes up: rarity 2 gives Frame_ItemQuality_05, rarity 6
  // gives Frame_ItemQuality_01.
  const Quality* quality = At(kQualities, rarity, 2);
  return std::string(quality ? quality->frame : "StitchBoxBrown");
}

std::string GetEquipmentSocketName(EquipmentSocket socket) {
  const SocketNames* names = Find(socket);
  return names ? GetText(fmt::format("Equipment_EquipScoket_{}", names->text)) : "";
}

std::string GetEquipmentSocketSpriteName(EquipmentSocket socket) {
  const SocketNames* names = Find(socket);
  return names ? fmt::format("Main_Warehouse_{}", names->warehouse) : std::string(kOtherSocket);
}

std::string GetEquipmentSocketSpriteName1(EquipmentSocket socket) {
  const SocketNames* names = Find(socket);
  return names ? fmt::format("Main_EquipmentType_{}", names->type) : std::string(kOtherSocket);
}

std::string GetEquipmentSocketTextureName(EquipmentSocket socket) {
  const SocketNames* names = Find(socket);
  // The default shares the prefix of the listed tags, so an unlisted socket gives
  // Tag_Collect_AllFurniture, the same name that an unlisted furniture type gets.
  return fmt::format("Tag_Collect_{}", names ? names->tag : "AllFurniture");
}

std::string GetFurnitureTypeName(FurnitureFillterType type) {
  const FurnitureNames* names = Find(type);
  return names ? GetText(std::string(names->text)) : "";
}

std::string GetFurnitureTypeTextureName(FurnitureFillterType type) {
  const FurnitureNames* names = Find(type);
  return std::string(names ? names->tag : "Tag_Collect_AllFurniture");
}

}  // namespace GUIUtil
