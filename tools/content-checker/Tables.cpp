#include "tools/content-checker/Tables.h"

#include "engine/platform/files/Files.h"
#include "game/npc/agents/AgentManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/tutorial/TutorialScripts.h"
#include "tools/table-compiler/LinedJson.h"

#include <fmt/format.h>

namespace {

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

}  // namespace

void CheckTables(const std::string& assets, const std::function<void(const std::string&)>& tell) {
  for (const auto& [table, column, what, isThere] : kNames) {
    std::string file = fmt::format("{}/data/{}.json", assets, table);
    LinedJson rows(file, engine::Files::Read(file).value_or("{}"));
    for (const auto& row : rows.Root()) {
      auto name = row.find(column);
      if (name == row.end() || *name == "" || isThere(*name)) continue;
      tell(fmt::format("{}: There is no {} {}", rows.PlaceOf(*name), what, name->get<std::string>()));
    }
  }
}
