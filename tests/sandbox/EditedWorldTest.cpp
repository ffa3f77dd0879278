/*
 * Runs a sandbox on a copy of the world files and edits them while it runs. A broken edit may cost
 * one warning that names the file, but players must still get into both towns. Once the file is
 * mended, its new content has to show up without a restart. A log listener gathers the warnings,
 * and PlayTomorrow gives the servers a reason to read the files again.
 */
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "tests/sandbox/PlayTest.h"

#include <fmt/format.h>

namespace {

using engine::LogLevel;
namespace Files = engine::Files;

// A sandbox whose world files are edited while it runs.
class SandboxEditedWorld : public PlayTest {
 protected:
  SandboxEditedWorld() {
    for (const std::string& file : Files::List("sandbox/world")) {
      if (file.ends_with(".json")) Save(file, *Files::Read("sandbox/world/" + file));
    }
    listener_ = engine::AddLogListener([this](LogLevel level, std::string_view line) {
      if (level != LogLevel::Info) warnings_.emplace_back(line);
    });
  }
  // The sandbox goes first, because it may still log while it ends, and the listener writes to a
  // member of this object.
  ~SandboxEditedWorld() override {
    sandbox_ = nullptr;
    engine::RemoveLogListener(listener_);
  }
  std::string World() { return folder_.Path() + "/world"; }
  void Save(const std::string& file, const std::string& text) { Files::Write(World() + "/" + file, text); }
  // Enters both towns on the next day, when the servers renew the towns and visitors come.
  void PlayTomorrow() {
    Pass(86'400);
    for (std::int64_t town : {std::int64_t{0}, kMarlow}) {
      Client player = Enter(kGuest, town);
      EXPECT_EQ(player.Ask("TownLoadFinishedReq")["Result"], "Success");
      player.Ask("TSAccountByeReq");
    }
  }

  std::vector<std::string> warnings_;
  int listener_;
};

}  // namespace

TEST_F(SandboxEditedWorld, KeepsNobodyOut) {
  Begin({.World = World(), .Patch = R"({"Operators": {"Visitors": 1, "Guests": ["Pip"]}})"});
  PlayTomorrow();
  const struct {
    const char *file, *text;
  } cases[] = {{"Events.json", ""},
               {"Events.json", R"({"AttendanceEventList": [{"AttendanceEventRef": 7, "EndAt)"},
               {"Events.json", R"({"AttendanceEventList": [{"AttendanceEventRef": 7, "EndsAt": "today"}]})"},
               {"Events.json", R"({"AttendanceEventList": [{"EndAt": "today"}]})"},
               {"NeighbourTown.json", R"({"FarmList": [)"},
               {"NpcTown.json", R"({"FarmList": "carrots"})"},
               {"Visitor.json", R"([{"After": 1}])"},
               {"guests/Pip.json", "["}};
  for (auto& c : cases) {
    SCOPED_TRACE(fmt::format("{}: {}", c.file, c.text));
    warnings_.clear();
    Save(c.file, c.text);
    PlayTomorrow();
    // Files broken by earlier cases stay broken, so a count of one also shows that old damage is
    // not reported again. The assertion protects the access to the first entry below.
    ASSERT_EQ(warnings_.size(), 1u);
    EXPECT_THAT(warnings_[0], testing::HasSubstr(c.file));
  }
  EXPECT_THAT(sandbox_->Complaints(), testing::IsEmpty());

  Save("Events.json", R"({"AttendanceEventList": [{"AttendanceEventRef": 7, "EndAt": "today+3.00:00:00"}],
      "DailyItemEventList": [{"DailyItemEventRef": 1, "SlotList": [{"SaleItemRef": 511, "Slot": 1, "Coin": 7}]}],
      "GoalAchieveEventList": [{"GoalAchieveEventRef": 1, "StepList": [{"Step": 1, "GoalValue": 9, "Coin": 7}]}]})");
  // No day passes after the edit: the next player who enters already gets it.
  Client wren = Enter();
  EXPECT_TRUE(sandbox::Find(wren.State["AvatarBag"]["AttendanceEventList"], "AttendanceEventRef", 7));
  // The edit gives no title, so the one expected here has to be filled in from elsewhere.
  ExpectHolds(wren.State, R"({"AvatarBag/DailyItemEventList/0": {"Title": "Today's basket", "SlotList/0/Coin": 7},
                              "AvatarBag/GoalAchieveEventList/0/StepList/0/Coin": 7})");
}
