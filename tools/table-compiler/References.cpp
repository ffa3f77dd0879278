/*
 * Walks a JSON file and builds a dotted path for each value from the file's name and the names of
 * the objects around it. The endings of that path are looked up in kFields to learn which table a
 * number refers to. FaultsOf() uses this walk to check that the named rows exist, while
 * MissingBeside() compares the keys of a table with the keys of its companions. Both get the rows
 * through the caller's FindRows and skip a table for which it returns nullptr, so an unreadable
 * file does not cause a flood of faults.
 */
#include "tools/table-compiler/References.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <iterator>
#include <map>
#include <sstream>
#include <utility>
#include <vector>

using Json = nlohmann::ordered_json;

namespace references {
namespace {

// Each table, with the fields whose numbers name its rows. The names of the objects around a field, or of its file,
// stand before it where they matter: an "ItemRef" in a "Stuff" is a number of goods. The longest entry that fits a
// field applies.
//
// "=Type" instead of a table means that the field "Type", beside the number or further out, tells the table. kWords has
// the table for each of its values.
constexpr std::pair<std::string_view, const char*> kFields[] = {
    {"Achievement", "AchivementRef"},
    {"Animal", "AnimalRef AnimalId"},
    {"Aquarium", "AquariumRef"},
    {"Artifact", "ArtifactRef Artifact.ItemRef ArtifactReward.ItemRef"},
    {"AttendanceStarter", "AttendanceStarterDay.AttendanceStarter"},
    {"BeautyShop", "BeautyShopRef"},
    {"Boat", "BoatRef"},
    {"CardBag", "CardBagID"},
    {"ClothBag", "ClothBagRef"},
    {"Crop", "CropRef LandCrop.ID"},
    {"DailyMissionLine", "DailyMissionLineRef"},
    {"Equipment",
     "EquipmentRef Equipment.ItemRef EquipmentReward.ItemRef EquipID SkinShop.SkinId AvatarMakeItem.ID Npc.Hair "
     "Npc.Face "
     "Npc.Body Npc.HeadAcc Npc.BodyAcc Npc.LeftHand Npc.RightHand ClothCollection.Item1 ClothCollection.Item2 "
     "ClothCollection.Item3 ClothCollection.Item4 ClothCollection.Item5 ClothCollection.Item6 PreviewSet1 PreviewSet2 "
     "PreviewSet3 PreviewSet4"},
    {"EquipmentFragment", "EquipmentFragment.ItemRef"},
    {"Facility", "FacilityRef"},
    {"Factory", "FactoryRef FactoryRecipe.Factory FactorySkill.Factory FactorySkin.Factory ProductTimeSkipFactory"},
    {"FactoryRecipe", "ProductList.ItemRef LandFactoryRecipe.ID"},
    {"FactorySkin", "SkinRef"},
    {"Fame", "FameRef FamePaymentBonus.Fame"},
    {"Farm", "FarmRef"},
    {"FieldSlot", "FieldSlotRef"},
    {"Fish", "FishRef FishID"},
    {"Furniture",
     "FurnitureRef Furniture.ItemRef FurnitureReward.ItemRef DecoItemList.ItemRef WallPaperID LinoleumID "
     "FurnitureCollection.Item1 FurnitureCollection.Item2 FurnitureCollection.Item3 FurnitureCollection.Item4 "
     "FurnitureCollection.Item5 FurnitureCollection.Item6"},
    {"HairColor", "HairColorRef HairColorID"},
    {"House", "HouseRef"},
    {"Landmark", "LandmarkRef"},
    {"Livestock", "LivestockRef LandLivestock.ID"},
    {"Mail", "MailRef"},
    {"MainQuest", "MainQuestRef PreQuest QuestLimit"},
    {"Npc", "Npc NpcID OpenNpcID MainQuest.Action1Param3 MainQuest.Action2Param3 MainQuest.Action3Param3"},
    {"Pet", "PetRef"},
    {"Ranch", "RanchRef"},
    {"Shop", "ShopRef ShopSchedule.ShopID"},
    {"SkillV2",
     "SkillId LandSkill.R LandSkill.SR LandSkill.MR LandSkill.UR LandSkill.LR LandElfSkill.R LandElfSkill.SR "
     "LandElfSkill.MR LandElfSkill.UR LandElfSkill.LR"},
    {"SkillV2Effect", "SkillV2.Effects"},
    {"SkinColor", "SkinColorRef SkinColorID"},
    {"SocialMail", "SocialMailRef"},
    {"Specialty", "Specialty.ItemRef"},
    {"Stuff",
     "StuffRef StuffId Stuff.ItemRef StuffReward.ItemRef SiloItemRef BarnItemRef Material1.ItemRef Material2.ItemRef "
     "Material3.ItemRef MaterialList.ItemRef BoxList.ItemRef Product.ItemRef Crop.ID FactoryRecipe.ID Livestock.Feed "
     "Shellfish.Reward Tree.FruitID NormalReward SpecialReward"},
    {"Ticket",
     "TicketRef TicketID Ticket.ItemRef TicketReward.ItemRef CostTicket.ItemRef MaterialTicket.ItemRef "
     "LevUpTicket.ItemRef HelperTicket.ItemRef OwnerTicket.ItemRef SellRewardTicket.ItemRef RewardTicket.ItemRef "
     "HelperTicketReward.ItemRef HanderReward.ItemRef OwnerReward.ItemRef MultiCollect.Ticket MultiShop.ItemRef "
     "TicketShopItem.CostTicket"},
    {"Town", "Landmark.TownID FieldSlot.TownID"},
    {"TreasureBox", "TreasureBoxRef"},
    {"Tree", "TreeRef LandTree.ID"},
    {"WareHouse", "WareHouseRef BarnWareHouseRef SiloWareHouseRef"},
    {"=Action1", "Action1Param1"},
    {"=Action2", "Action2Param1"},
    {"=Action3", "Action3Param1"},
    {"=ContentType", "CardBagContent.ArticleID"},
    {"=ItemType", "LadderGameFee.ItemID"},
    {"=RewardItemType", "BoatOrderReward.RewardItemId"},
    {"=RewardType", "LadderGameReward.RewardID TreasureBoxReward.RewardID"},
    {"=Type",
     "CraftDesign.Product CraftDesign.Material1.ItemRef CraftDesign.Material2.ItemRef FieldSlot.ReferenceID Preset.ID "
     "Buildings.Id"},
};

// A word that is missing here leaves its number unchecked, because Decided() then returns an empty
// table. Several words may lead to one table: an Action1 of "Factory" or of
// "FactoryCompletePossess" makes Action1Param1 a Factory number, while "FarmCropCollect" makes it
// a Crop number.
constexpr std::pair<std::string_view, std::string_view> kWords[] = {
    {"Artifact", "Artifact"},
    {"BoatOrderSupplyDone", "Boat"},
    {"Equipment", "Equipment"},
    {"EquipmentFragment", "EquipmentFragment"},
    {"Factory", "Factory"},
    {"FactoryCompletePossess", "Factory"},
    {"FactoryProductCollect", "FactoryRecipe"},
    {"Farm", "Farm"},
    {"FarmCropCollect", "Crop"},
    {"FixedNpcOrderSupply", "Stuff"},
    {"Furniture", "Furniture"},
    {"LivestockPossess", "Livestock"},
    {"NpcTalk", "Npc"},
    {"Ranch", "Ranch"},
    {"RanchCompletePossess", "Ranch"},
    {"Stuff", "Stuff"},
    {"Ticket", "Ticket"},
    {"Tree", "Tree"},
    {"WildAnimal", "Animal"},
    {"WildShellfish", "Shellfish"},
};

// Tables whose rows all need an entry in a file of texts, such as a name, and that file.
constexpr std::pair<std::string_view, const char*> kNamed[] = {
    {"Achievement", "en/Achievement"},
    {"Aquarium", "en/Aquarium"},
    {"Artifact", "en/Artifact"},
    {"BeautyShop", "en/BeautyShop"},
    {"Crop", "en/Crop"},
    {"Equipment", "en/Equipment"},
    {"EventQuest", "en/EventQuestString"},
    {"EventQuest", "en/QuestGuide"},
    {"Facility", "en/Facility"},
    {"Factory", "en/Factory"},
    {"FactorySkin", "en/FactorySkin"},
    {"Farm", "en/Farm"},
    {"Fish", "en/Fish"},
    {"Furniture", "en/Furniture"},
    {"House", "en/House"},
    {"Landmark", "en/Landmark"},
    {"Livestock", "en/Livestock"},
    {"MainQuest", "en/MainQuestString"},
    {"MainQuest", "en/QuestGuide"},
    {"Npc", "en/Npc"},
    {"Ranch", "en/Ranch"},
    {"Shop", "en/Shop"},
    {"SideQuest", "en/QuestGuide"},
    {"SideQuest", "en/SideQuestString"},
    {"Site", "en/Site"},
    {"Stuff", "en/Stuff"},
    {"Ticket", "en/Ticket"},
    {"Town", "en/Town"},
    {"Tree", "en/Tree"},
    {"WareHouse", "en/WareHouse"},
};

// Turns kFields around, from field to table, on the first call and keeps the result. The views
// point into the string literals of kFields, so they stay valid. If a field is listed under two
// tables, emplace() keeps the first and drops the second without a word.
const std::map<std::string, std::string_view, std::less<>>& Fields() {
  static const auto fields = [] {
    std::map<std::string, std::string_view, std::less<>> all;
    for (auto [table, list] : kFields) {
      std::istringstream words(list);
      for (std::string field; words >> field;) all.emplace(field, table);
    }
    return all;
  }();
  return fields;
}

// Goes through a file and calls the visitor for each number that names a row.
class Walk {
 public:
  explicit Walk(const Visitor& visitor) : visitor_(visitor) {}

  // Descends depth first with the path so far, which starts as the file's name. Row numbers and
  // patch items add nothing to the path, and the elements of a list share the path of the list. In
  // a file "Shop", the 7 in {"12": {"MaterialList": [{"ItemRef": 7}]}} gets the path
  // "Shop.MaterialList.ItemRef". The push and pop must stay paired around the loop, because
  // Decided() relies on around_ holding just the objects that enclose the current value.
  void Into(const Json& value, const std::string& path) {
    if (value.is_object()) {
      around_.push_back(&value);
      for (const auto& [name, part] : value.items()) Into(part, IsPlace(name) ? path : path + "." + name);
      around_.pop_back();
    } else if (value.is_array()) {
      for (const Json& part : value) Into(part, path);
    } else if (value.is_number_integer() && value != 0) {
      // Numbers in fields that no entry fits are passed over. The visitor gets the path without
      // the file's name, such as "MaterialList.ItemRef".
      std::string_view table = TableAt(path);
      if (!table.empty()) visitor_(value, path.substr(path.find('.') + 1), table);
    }
  }

 private:
  // Returns whether `name` is a row's number or, in a patch, an item of a list: "3", "FarmNo=2" or "+". Such names do
  // not count as part of a field's path.
  static bool IsPlace(const std::string& name) {
    // An empty name counts as a place, too, since all_of() holds for an empty range. The parameter
    // is an unsigned char because isdigit() is undefined for negative values, which a plain char
    // can have in non-ASCII text.
    return name.find_first_of("=+") != name.npos ||
           std::ranges::all_of(name, [](unsigned char letter) { return std::isdigit(letter); });
  }

  // Tries the whole path first and then drops one name after another from the front, so the
  // longest entry wins. "CraftDesign.Material1.ItemRef" is found whole and depends on "Type",
  // whereas "Shop.Material1.ItemRef" is found as "Material1.ItemRef" and means Stuff. The first
  // hit is final: if Decided() cannot name a table for it, no shorter entry is tried.
  std::string_view TableAt(std::string_view path) const {
    auto field = Fields().find(path);
    if (field != Fields().end()) return Decided(field->second);
    std::size_t dot = path.find('.');
    return dot == path.npos ? std::string_view() : TableAt(path.substr(dot + 1));
  }

  // Resolves an "=Type" entry by looking for the field "Type" from the innermost object outwards.
  // The nearest object that has the field decides, even if kWords does not know its value; an
  // outer one is not asked then, as it describes something else. The result is empty if the field
  // or the word is not found.
  std::string_view Decided(std::string_view table) const {
    if (!table.starts_with('=')) return table;
    for (auto thing = around_.rbegin(); thing != around_.rend(); ++thing) {
      auto word = (*thing)->find(table.substr(1));
      if (word == (*thing)->end()) continue;
      for (auto [known, meant] : kWords) {
        if (*word == known) return meant;
      }
      return {};
    }
    return {};
  }

  // Held by reference, so the visitor must outlive the walk.
  const Visitor& visitor_;
  // The objects that enclose the current value, outermost first.
  std::vector<const Json*> around_;
};

}  // namespace

// The file's name becomes the first part of each path. That is how an entry such as "Crop.ID" fits
// the ID of a row in the file "Crop", and why another name for the same content can give other
// tables.
void Visit(const std::string& fileName, const Json& file, const Visitor& visitor) {
  Walk(visitor).Into(file, fileName);
}

// Looks for the exact entry and drops no outer names, unlike the walk: "Crop.ID" gives Stuff, but
// "Shop.MaterialList.ItemRef" gives nothing, although "MaterialList.ItemRef" is listed.
std::string_view TableOf(const std::string& field) {
  auto found = Fields().find(field);
  return found == Fields().end() || found->second.starts_with('=') ? std::string_view() : found->second;
}

std::string FaultsOf(const std::string& fileName, const LinedJson& file, const FindRows& findRows) {
  std::string faults;
  Visit(fileName, file.Root(), [&](const Json& number, const std::string& field, std::string_view table) {
    const Json* rows = findRows(std::string(table));
    // Rows are keyed by text, so the number is compared in its printed form: 50001 looks for the
    // key "50001", and a key written "050001" would not match.
    if (rows && !rows->contains(number.dump())) {
      faults +=
          fmt::format("{}: {}.json has no {}, which {} names\n", file.PlaceOf(number), table, number.dump(), field);
    }
  });
  return faults;
}

std::string MissingBeside(const std::string& table, const LinedJson& file, const FindRows& findRows) {
  std::vector<std::string> others;
  // An "ID" entry in kFields says that a row shares its number with a row elsewhere. For the table
  // Crop, "Crop.ID" leads to Stuff and kNamed adds "en/Crop", so crop 50001 needs a row "50001" in
  // both.
  if (std::string_view same = TableOf(table + ".ID"); !same.empty()) others.emplace_back(same);
  for (auto [named, texts] : kNamed) {
    // No break here, because a table can have several files of texts: MainQuest needs both
    // "en/MainQuestString" and "en/QuestGuide".
    if (named == table) others.emplace_back(texts);
  }
  std::string faults;
  for (const std::string& other : others) {
    const Json* rows = findRows(other);
    for (const auto& [number, row] : file.Root().items()) {
      if (!rows || rows->contains(number)) continue;
      faults +=
          fmt::format("{}: {}.json has no {}, which {} {} needs\n", file.PlaceOf(row), other, number, table, number);
    }
  }
  return faults;
}

}  // namespace references
