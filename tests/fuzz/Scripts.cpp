// Reads any bytes as one of the files that come with the game data, in a running town. KIVRA_FUZZ chooses the reader:
// Dialogs, Expressions, Waypoints or Maps. A file that cannot be read must fail with the error that callers catch.
#include "engine/platform/files/Files.h"
#include "engine/scene/TextAsset.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/npc/NPCManager.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/behaviortree/VariableExprParser.h"
#include "game/npc/dialog/script/DialogResource.h"
#include "game/world/grid/GridSystem.h"
#include "tests/support/Assets.h"
#include "tests/support/BuildFolder.h"
#include "tests/support/game/PlayedTown.h"

#include <cstdlib>
#include <map>
#include <stdexcept>

namespace {

class RunningTown final : public PlayedTown {
 public:
  RunningTown() {
    engine::Files::SetFolders(InBuildFolder("fuzzed/data"), InBuildFolder("fuzzed/cache"), "");
    Enter(R"({"Operators": {"Visitors": 0}})");
  }
  using PlayedTown::TakeComplaints;

 private:
  void TestBody() override {}
};

void ReadDialog(std::string_view text) {
  try {
    Verbosa::DialogStorage().LoadFromString(text, "Fuzz");
  } catch (const std::invalid_argument&) {
  }
}

void ReadExpression(std::string_view text) {
  try {
    BehaviorTree::VariableExprParser parser;
    parser.Resolve(*DataManager::Instance().Blackboard, text, text.size() % 2 == 0).GetResolvedValue();
  } catch (const std::invalid_argument&) {
  }
}

void ReadWaypoints(std::string_view text) {
  NPCManager::Instance().waypointPool.Clear();
  NPCManager::Instance().ReadWaypoints(text, "Fuzz");
}

// Uses the same bytes for each layer of a map.
void ReadMap(std::string_view bytes) {
  auto maps = EmptyAssets();
  for (const char* layer : {"Mat", "Walkable", "Estate", "Element"}) {
    maps->Put(fmt::format("Maps/Map01.{}.bytes", layer), std::make_shared<engine::TextAsset>(std::string(bytes)));
  }
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, maps);
  try {
    GridSystem::Instance().LoadOutdoor(1);
  } catch (const std::runtime_error&) {
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static const std::map<std::string, void (*)(std::string_view)> kReaders = {
      {"Dialogs", ReadDialog}, {"Expressions", ReadExpression}, {"Waypoints", ReadWaypoints}, {"Maps", ReadMap}};
  static const auto read = kReaders.at(std::getenv("KIVRA_FUZZ"));
  static auto* const town = new RunningTown;  // never deleted, because the fuzzer ends the process
  read({reinterpret_cast<const char*>(data), size});
  town->TakeComplaints();
  return 0;
}
