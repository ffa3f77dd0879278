/*
 * Checks the JSON lines that EventLogManager writes: which lines an action causes, in what order,
 * and which sequence number they carry. The changes that come with an action are parsed from wire
 * records and handed over as asset or non-asset arguments. LinesOf runs an action from a fixed
 * number and empties the shared buffer of lines, so the cases do not see each other's output.
 */
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/log/EventLog.h"
#include "game/data/player/EventLogArgs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/services/log/EventLogManager.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Mail.h"
#include "schema/wire/Money.h"
#include "schema/wire/Silo.h"
#include "tests/support/game/RequestTest.h"

namespace {

class EventLogManagerTest : public RequestTest {
 protected:
  // With the number set to 6, the action under test gets 7 whatever ran before it. The exchange
  // returns the lines and leaves an empty buffer behind.
  Effects LinesOf(const std::function<void()>& action) {
    log.seqNo = 6;
    action();
    return std::exchange(logLines, {});
  }

  EventLogManager& log = EventLogManager::Instance();
};

TEST_F(EventLogManagerTest, AnActionAndItsChangesShareOneNumber) {
  // 130 is the balance after both changes. Both coin lines therefore report 130 as their total,
  // and not a running sum such as 80 and then 130.
  me->Money->SetCoin(130);
  auto money = RecordsOf<Kivra::AvatarMoneyChangeBase>(
      R"([{"AvatarMoneyChangeCoin": {"DeltaCoin": -20}}, {"AvatarMoneyChangeCoin": {"DeltaCoin": 50}}])");
  auto silo = AssetArgs().Set(RecordsOf<Kivra::SiloChangeBase>(
      R"([{"SiloItemChangeCount": {"SiloItemRef": 5, "NewItemCount": 9, "DeltaItemCount": 2}}])"));
  // A change of capacity alone moves no items, so its case below expects no line at all.
  auto capacity = AssetArgs().Set(RecordsOf<Kivra::BarnChangeBase>(R"([{"BarnChangeCapacity": {}}])"));
  auto mail =
      NonAssetArgs().Set(RecordsOf<Kivra::MailChangeBase>(R"([{"MailChangeRemove": {"RemovedMailNoList": [3, 4]}}])"));
  auto finished =
      RecordsOf<Kivra::AquariumChangeBase>(R"([{"AquariumChangeState": {"AquariumRef": 2, "State": "Normal"}}])");
  // Two cases end in the same silo items. The wire record's new count of 9 becomes Total, and its
  // change of 2 becomes Delta.
  const std::string siloLine = R"(,"Items":[{"StuffRef":5,"Delta":2,"Total":9}]})";
  // The lambdas capture by reference and run only in the loop below. The cases differ on purpose:
  // FactoryAdd writes a line of its own before the changes, BoatAdd puts its number into the line
  // of the change, and FarmCropCollect reports the removed mails but not the silo. The coin lines
  // come in the reverse of the order in which the changes were passed.
  const std::pair<std::function<void()>, Effects> cases[] = {
      {[&] { log.OnChatChannel("a \"b\"\n"); }, {R"({"Seq":7,"Source":"ChatChannel","Msg":"a \"b\"\n"})"}},
      {[&] { log.OnFactoryAdd(11, money); },
       {R"({"Seq":7,"Source":"FactoryAdd","FactoryRef":11})",
        R"({"Seq":7,"Source":"CoinChanged","SourceRef":"FactoryAdd","Delta":50,"Total":130})",
        R"({"Seq":7,"Source":"CoinChanged","SourceRef":"FactoryAdd","Delta":-20,"Total":130})"}},
      {[&] { log.OnBoatAdd(3, silo); },
       {R"({"Seq":7,"Source":"SiloChanged","SourceRef":"BoatAdd","BoatRef":3)" + siloLine}},
      {[&] { log.OnBarnCapacityIncrease(3, capacity); }, {}},
      {[&] { log.OnFarmCropCollect({silo, mail}); },
       {R"({"Seq":7,"Source":"MailRemoved","SourceRef":"FarmCropCollect","Items":[{"MailNo":3},{"MailNo":4}]})"}},
      {[&] { log.OnAquariumConstruct(finished, silo); },
       {R"({"Seq":7,"Source":"SiloChanged","SourceRef":"AquariumConstruct")" + siloLine}},
  };
  for (const auto& [action, lines] : cases) EXPECT_EQ(LinesOf(action), lines);
}

TEST_F(EventLogManagerTest, AWarningTellsWhatWentBefore) {
  // The number wraps after 32 bits: OnFarmRemove takes 0xFFFFFFFF, and the warning after it takes
  // 0 while it names 0xFFFFFFFF as the last one.
  log.seqNo = 0xFFFFFFFE;
  log.OnFarmRemove();
  log.SetSceneData(EventKeys::WidgetID, "Old");
  // A second value under the same key replaces the first, so the warning must name Shop and not
  // Old.
  log.SetSceneData(EventKeys::WidgetID, "Shop");
  log.OnPacketWarning("BadTownId", "FarmAddAck");
  auto warning = nlohmann::json::parse(logLines.back());
  EXPECT_EQ(warning["Seq"], 0);
  EXPECT_EQ(warning["LastSeqNo"], 0xFFFFFFFF);
  // Only the beginning is compared, because the test does not fix what follows in the brackets.
  EXPECT_TRUE(warning["WidgetID"].get<std::string>().starts_with("Shop("));
}

TEST_F(EventLogManagerTest, TheTownIsNotedOnceADay) {
  // A time noted earlier would suppress the first snapshot, so it is removed. The first call then
  // writes two lines and notes the time anew, which silences the second.
  DataManager::Instance().Local->Delete(PlayerLocalData::Key::Timestamp_SnapshotLog);
  EXPECT_EQ(LinesOf([&] { log.SnapshotLog(); }).size(), 2u);
  EXPECT_EQ(LinesOf([&] { log.SnapshotLog(); }).size(), 0u);
}

}  // namespace
