#include "tools/content-checker/Tables.h"

#include "engine/platform/files/Files.h"
#include "game/npc/agents/AgentManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/tutorial/TutorialScripts.h"
#include "tools/table-compiler/LinedJson.h"

#include <fmt/format.h>

#include <map>
#include <set>
#include <utility>

namespace {

LinedJson ReadTable(const std::string& assets, const char* table) {
  std::string file = fmt::format("{}/data/{}.json", assets, table);
  return LinedJson(file, engine::Files::Read(file).value_or("{}"));
}

bool IsRole(const std::string& name) {
  static AgentManager& manager = AgentManager::Instance();
  manager.PrepareAgentStateFactory();
  AgentData agent;
  return manager.FindState(agent, name) != nullptr;
}

bool IsLesson(const std::string& name) { return TutorialScripts::Make("T_" + name) != nullptr; }

constexpr struct {
  const char *table, *column, *what;
  bool (*isThere)(const std::string& name);
} kNames[] = {{"Npc", "DefaultAgentState", "role", IsRole}, {"Tutorial", "Name", "lesson", IsLesson}};

// Reports faces that lack a row of their own for resting or for talking, because they would show the drawing that all
// faces share. Emotions are the same for all faces, and manikins have no features.
void CheckFaces(const std::string& assets, const std::function<void(const std::string&)>& tell) {
  const LinedJson pieces = ReadTable(assets, "Equipment"), expressions = ReadTable(assets, "FacialExpr");
  std::set<std::pair<std::string, std::string>> drawn;
  for (const auto& row : expressions.Root()) drawn.emplace(row.value("Name", ""), row.value("ExprID", ""));
  for (const auto& piece : pieces.Root()) {
    std::string name = piece.value("Name", "");
    if (piece.value("Sockets", nlohmann::ordered_json()) != nlohmann::ordered_json{"Face"}) continue;
    if (name.find("Manikin") != name.npos) continue;
    for (const char* expression : {"Idle", "Murmur"}) {
      if (drawn.contains({name, expression})) continue;
      tell(fmt::format("{}: {} has no {} in FacialExpr.json", pieces.PlaceOf(piece), name, expression));
    }
  }
}

// Reports things without a size or a middle, because nobody could put them down, and buildings whose grades do not all
// take the same cells.
void CheckFootprints(const std::string& assets, const std::function<void(const std::string&)>& tell) {
  for (const char* table : {"ActivityBuilding", "Aquarium", "Artifact", "BeautyShop", "CraftShop", "Facility",
                            "FactorySkin", "Farm", "Furniture", "House", "Laboratory", "Landmark", "PetHouse", "Ranch",
                            "Shop", "Site", "Specialty", "Tree", "WareHouse"}) {
    const LinedJson rows = ReadTable(assets, table);
    std::map<int, nlohmann::ordered_json> areas;  // by the group of a building's grades
    for (const auto& [number, row] : rows.Root().items()) {
      for (const char* column : {"Area", "PivotOffset"}) {
        if (!row.contains(column)) tell(fmt::format("{}: {} {} has no {}", rows.PlaceOf(row), table, number, column));
      }
      if (!row.contains("Grade") || !row.contains("GroupID") || !row.contains("Area")) continue;
      if (areas.try_emplace(row["GroupID"], row["Area"]).first->second == row["Area"]) continue;
      tell(fmt::format("{}: {} {} would grow over what stands beside it", rows.PlaceOf(row), table, number));
    }
  }
}

}  // namespace

void CheckTables(const std::string& assets, const std::function<void(const std::string&)>& tell) {
  for (const auto& [table, column, what, isThere] : kNames) {
    const LinedJson rows = ReadTable(assets, table);
    for (const auto& row : rows.Root()) {
      auto name = row.find(column);
      if (name == row.end() || *name == "" || isThere(*name)) continue;
      tell(fmt::format("{}: There is no {} {}", rows.PlaceOf(*name), what, name->get<std::string>()));
    }
  }
  CheckFaces(assets, tell);
  CheckFootprints(assets, tell);
}
