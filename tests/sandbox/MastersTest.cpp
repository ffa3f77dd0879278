/*
 * Sends three hired masters to work, lets time pass with the player in different places, and
 * checks what they have done when she signs in again. SendAllToWork sets up a fresh world and
 * hands back the player's client. State seen after a new sign-in is what counts, so tests say
 * TSAccountByeReq and enter again before they compare. Other tests cover news to clients, the end
 * of a hire and the order in which masters are hired.
 */
#include "engine/platform/files/Files.h"
#include "tests/sandbox/PlayTest.h"

#include <functional>
#include <string>
#include <utility>

namespace {

// Hollis and Marigold sow wheat, and Quill bakes bread from it.
class SandboxMasters : public PlayTest {
 protected:
  // Takes JSON text that changes the list of masters. Its keys are positions from 0 while MasterId
  // counts from 1, so "2" means the master with MasterId 3.
  Client SendAllToWork(const std::string& masters) {
    // The world is kept in this file, and a second call in the same test would otherwise go on
    // with the fields and stores of the first.
    engine::Files::Remove(folder_.Path() + "/World.json");
    const std::string silo = R"("Silo": {"SiloItemList": {"SiloItemRef=20101": {"SiloItemCount": 20}}})";
    BeginKept(
        {.Situation = "Village",
         .Patch = R"({"Operators": {"Visitors": 0}, "Player": {"AvatarMasterList": )" + masters + ", " + silo + "}}"});
    Client wren = Enter();
    wren.Ask("TownLoadFinishedReq");
    for (const char* work : {R"({"MasterId": 1, "WorkKind": "Farm", "PosNo": 11, "WorkTarget": 20101})",
                             R"({"MasterId": 2, "WorkKind": "Farm", "PosNo": 1, "WorkTarget": 20101})",
                             R"({"MasterId": 3, "WorkKind": "Factory", "PosNo": 2, "WorkTarget": 20120})"}) {
      EXPECT_EQ(wren.Ask("MasterSendToWorkReq", work)["Result"], "Success");
    }
    return wren;
  }
};

TEST_F(SandboxMasters, DoTheSameWhileThePlayerIsAway) {
  constexpr int kSeconds = 900;
  // The ways to spend the same 900 seconds. The lambdas run later, when stay() is called, after
  // the masters have been sent to work.
  const std::pair<const char*, std::function<void()>> places[] = {
      {"at home",
       [&] {
         // Ninety small steps, against a single leap in the next entry: the result must not depend
         // on how finely time is cut.
         for (int i = 0; i < kSeconds; i += 10) Pass(10);
       }},
      {"at home, with the computer asleep", [&] { Pass(kSeconds); }},
      {"in another town",
       [&] {
         Client visitor = Enter(kGuest, kMarlow);
         Pass(kSeconds);
         visitor.Ask("TSAccountByeReq");
       }},
      {"away, while somebody looks in",
       [&] {
         Pass(kSeconds / 2);
         // The visiting client is a temporary and is gone after this statement, so it looks in
         // once at half time, after 450 seconds.
         Json plots = Enter(kFriend, kWren).State["TownBag"]["FarmList"];
         EXPECT_EQ(sandbox::Find(plots, "FarmNo", 11)->at("CropRef"), 20101) << "it was empty";
         Pass(kSeconds / 2);
       }},
      {"with the servers ended", [&] { StartAnew(kSeconds); }}};
  // Filled by the first place in the list, which thereby becomes the measure for the others.
  Json whileAtHome;
  for (auto& [place, stay] : places) {
    SCOPED_TRACE(place);
    Client wren = SendAllToWork(R"({"2": {"ReadyForWork": true}})");
    // The name decides the course: one that starts with "at home" keeps the player signed in until
    // the time has passed, while the others sign her out beforehand.
    bool isAtHome = std::string(place).starts_with("at home");
    if (!isAtHome) wren.Ask("TSAccountByeReq");
    stay();
    if (isAtHome) wren.Ask("TSAccountByeReq");
    wren = Enter();
    Json seen;
    for (const char* part : {"AvatarMasterList", "Silo", "Barn"}) seen[part] = wren.State["AvatarBag"][part];
    for (const char* part : {"FarmList", "FactoryList"}) seen[part] = wren.State["TownBag"][part];
    if (whileAtHome.is_null()) whileAtHome = seen;
    // On a mismatch, diff lists the paths that differ instead of two whole states.
    EXPECT_EQ(seen, whileAtHome) << Json::diff(whileAtHome, seen);
  }
}

TEST_F(SandboxMasters, WorkThroughTheNightUntilStrengthSeedsOrHireEnd) {
  Client wren = SendAllToWork(R"({"0": {"Vit": 5}, "2": {"ReadyForWork": true, "expireTimer": "now+00:00:30"}})");
  wren.Ask("TSAccountByeReq");
  Client marlow = Enter(kFriend, kWren);
  Pass(12 * 3600);
  wren = Enter();
  const Json& masters = wren.State["AvatarBag"]["AvatarMasterList"];
  ExpectHolds(masters, R"({"0": {"Vit": 0, "WorkInfo/WorkStatus": "VitEnd"}, "1/WorkInfo/WorkStatus": "AutoEnd"})");
  // He had 30 seconds of hire in a night of twelve hours, so hardly any strength may be gone.
  EXPECT_GT(masters[2]["Vit"], 95) << "his hire was over";
  // Twenty seeds were in the silo, and the entry has to disappear once they are sown.
  EXPECT_FALSE(sandbox::Find(wren.State["AvatarBag"]["Silo"]["SiloItemList"], "SiloItemRef", 20101));

  // Wren finds the work done when she comes back, so no news of it reaches her. Marlow was in her town meanwhile, so
  // the news must have brought his client the same plots.
  for (const Json& news : wren.TakeNews()) EXPECT_EQ(news["Type"], "TownRoomJoinNoti");
  Json& plots = marlow.State["TownBag"]["FarmList"];
  for (const Json& news : marlow.TakeNews()) {
    for (const Json& change : sandbox::List(news["Fields"], "FarmChangeList")) {
      const Json& plot = change["FarmChangeCropState"];
      // Merges the news into Marlow's copy in the order it came, so a later change of a plot
      // replaces an earlier one.
      sandbox::Find(plots, "FarmNo", plot["FarmNo"])->update(plot);
    }
  }
  EXPECT_EQ(plots, wren.State["TownBag"]["FarmList"]);
}

TEST_F(SandboxMasters, ComeHomeFromALandThatIsGivenUp) {
  Client wren = SendAllToWork(R"({"2": {"ReadyForWork": true}})");
  wren.Ask("MasterStopWorkReq", R"({"MasterId": 1})");
  wren.Ask("MasterSendToWorkReq", R"({"MasterId": 1, "WorkKind": "Farm", "PosNo": 20, "WorkTarget": 20101})");
  // Empties the list, so that position 0 below is the first news caused by the choice of lands.
  wren.TakeNews();
  wren.Ask("TownSelectReq", R"({"SelectTownRefList": [3, 4]})");
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/MasterInfos/0": {"MasterId": 1, "WorkInfo/WorkStatus": "Stop"}})");
  wren.Ask("TSAccountByeReq");
  // Master 1 worked on plot 20 and has to stop with the land, while master 2 on plot 1 goes on.
  ExpectHolds(Enter().State["AvatarBag"]["AvatarMasterList"],
              R"({"0/WorkInfo/WorkStatus": "Stop", "1/WorkInfo/WorkStatus": "Working"})");
}

TEST_F(SandboxMasters, LeaveWhenTheirHireEndsWhereverThePlayerIs) {
  Client wren = SendAllToWork(R"({"2": {"ReadyForWork": true, "expireTimer": "now+00:02:00"}})");
  wren.Ask("TSAccountByeReq");
  wren = Enter(kGuest, kMarlow);
  wren.TakeNews();
  // One second more than the two minutes of hire, after which two of the three masters remain.
  Pass(121);
  EXPECT_EQ(wren.Ask("MasterRecoveryReq")["AvatarMasterList"].size(), 2u);
  for (const Json& news : wren.TakeNews()) {
    EXPECT_FALSE(news["Fields"].contains("FarmChangeList")) << "of the fields at home, in Marlow's town";
  }
}

TEST_F(SandboxMasters, HandOverAllWhenTheirHireEndsEvenIntoAFullStore) {
  Begin({.Situation = "Village", .Patch = R"({"Player": {"AvatarLevel": {"Exp": 0}, "AvatarMasterList": {"2": {
             "expireTimer": "now-00:00:01", "WorkInfo": {"WorkStore": {"ReapItemDic": {"20101": 500}}}}}}})"});
  Client wren = Enter();
  // Reads wren when called, so after she enters again it sees the new state. No entry for the item
  // means 0.
  auto wheat = [&] {
    const Json* item = sandbox::Find(wren.State["AvatarBag"]["Silo"]["SiloItemList"], "SiloItemRef", 20101);
    return item ? sandbox::Number(*item, "SiloItemCount") : 0;
  };
  int before = wheat(), exp = wren.State["AvatarBag"]["AvatarLevel"]["Exp"];
  wren.Ask("MasterRecoveryReq");
  wren.Ask("TSAccountByeReq");
  wren = Enter();
  EXPECT_EQ(wheat(), before + 500);
  // Two wheat bring one point of experience, so 500 of them make 250.
  EXPECT_EQ(wren.State["AvatarBag"]["AvatarLevel"]["Exp"], exp + 250) << "two of a plot, as by hand";
}

TEST_F(SandboxMasters, TakeTurnsThoughTheLastOneHasLeft) {
  Begin({.Situation = "Village", .Patch = R"({"Player": {"AvatarMoney": {"Crystal": 90, "FreeCrystal": 90}}})"});
  Client wren = Enter();
  Json last;
  for (int hire = 0; hire < 3; hire++) {
    Json hired = wren.Ask("MasteHireReq", R"({"isEg": true, "configId": 0})")["AvatarMasterList"].back();
    // exchange hands back the previous name and stores the new one, so neighbours in the sequence
    // are compared. The first is held against null and passes.
    EXPECT_NE(hired["Name"], std::exchange(last, hired["Name"]));
    // Forty days go by between hires, so that the next one is asked for after the last has left.
    Pass(40 * 86'400);
    wren.Ask("MasterRecoveryReq");
  }
}

}  // namespace
