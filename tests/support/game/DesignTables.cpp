/*
 * Compiles tables from JSON text and installs them in the game's two table storages. The
 * constructor and Set() only change the stored texts; Use() then builds complete new tables from
 * the basis and all texts, so nothing remains of a table that was replaced. The storages are
 * singletons, and the destructor leaves them empty instead of bringing back earlier tables.
 */
#include "tests/support/game/DesignTables.h"

#include "engine/scene/Resources.h"
#include "engine/thrift/RecordType.h"
#include "game/design/AppBlueprintStorage.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/TableReader.h"
#include "game/text/Locale.h"
#include "tests/support/BuildFolder.h"
#include "tools/table-compiler/TableText.h"

#include <stdexcept>

namespace {

constexpr std::string_view kBasis[][2] = {{"Constant", R"({
       "LetterPaperCountMax": "5", "LetterPaperCoolTime": "30", "FarmWaterBucketCountMax": "10",
       "FarmWateringTownCountMax": "3", "FarmWaterBucketCoolTimeMinute": "20", "AquariumFishFeedCountMax": "4",
       "AquariumFishFeedCoolTimeHour": "2", "PondFishingTokenCountMax": "3", "PondFishingTokenCoolTimeMinute": "60",
       "SpecialtyMakerHandCountMax": "5", "SpecialtyMakerHandCoolTimeMinute": "15", "LemurPlayerMin": "2",
       "LemurPlayerMax": "20"})"},
                                          {"Landmark", R"({"999999": {"TownID": 1, "Game": "Ladder"}})"}};

}  // namespace

DesignTables::DesignTables(std::initializer_list<std::pair<std::string_view, std::string_view>> tables) {
  // If a table is listed twice, the last text counts.
  for (auto& [table, json] : tables) tables_[std::string(table)] = json;
  Use();
}

DesignTables::~DesignTables() {
  BlueprintStorage::Instance().Tables = {};
  BlueprintStorage::Instance().Reset();
  AppBlueprintStorage::Instance().Tables = {};
  AppBlueprintStorage::Instance().Reset();
}

void DesignTables::Set(std::string_view table, std::string_view json) {
  tables_[std::string(table)] = json;
  Use();
}

void DesignTables::Use() const {
  BlueprintTables tables;
  AppBlueprintTables application;
  // Maps the names that tests write to the places in `tables` and `application` that they fill.
  std::map<std::string, TableMember, std::less<>> members;
  auto add = [&](std::string_view prefix, const std::vector<TableMember>& added) {
    for (const TableMember& member : added) {
      std::string name = TableReader::FileNameOf(member.type, "");
      // Cuts the file name at its first dot and puts the prefix before it, which gives names such
      // as "L10N.Crop". emplace() keeps the first entry, so if both groups of texts have a table
      // of the same name, the one in `tables` is filled.
      members.emplace(std::string(prefix) + name.substr(0, name.find('.')), member);
    }
  };
  add("", tables.Members());
  add("L10N.", tables.L10N.Members());
  // Only the language that is current at this moment gets the application's texts.
  add("L10N.", application.L10N[Locale::Current().GetLanguage()].Members());

  std::map<std::string, TableText, std::less<>> texts;
  for (auto& [table, json] : kBasis) texts[std::string(table)].Read("the basis", json);
  // Runs after the basis, so a test's "Constant" or "Landmark" is read into the same TableText as
  // the basis rows.
  for (auto& [table, json] : tables_) texts[table].Read(table, json);
  for (auto& [table, text] : texts) {
    auto member = members.find(table);
    // Thrown before the storages are touched, so a misspelt name leaves the game with the tables
    // that it had.
    if (member == members.end()) throw std::invalid_argument("There is no table " + table);
    member->second.Set(text.Compile(member->second.type));
  }
  // The members above write into these two objects, so they are moved away only when all tables
  // are set.
  BlueprintStorage::Instance().SetTables(std::move(tables));
  AppBlueprintStorage::Instance().SetTables(std::move(application));
}

std::shared_ptr<engine::AssetSource> DesignTables::OpenWorld() {
  return engine::AssetSource::OpenFolder(InBuildFolder("data"));
}
