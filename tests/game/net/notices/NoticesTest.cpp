/*
 * Checks what notices from the server change in the player's data. Notify skips the network: it
 * looks up the handler under the address of the record type, calls it without user data and runs
 * the game a little so that queued work is done.
 */
#include "engine/scene/Scene.h"
#include "engine/thrift/RecordType.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/net/NetworkManager.h"
#include "game/net/notices/PayloadJobDispatcher.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Tree.h"
#include "tests/support/game/RequestTest.h"

#include <utility>

namespace {

class NoticesTest : public RequestTest {
 protected:
  NoticesTest() { PayloadJobDispatcher::Initialize(); }

  void Notify(const std::shared_ptr<Record>& notice) {
    NetworkManager::Instance().MessageHandlers.at (&notice->GetRecordType())(notice, nullptr);
    Run(0.2);
  }
};

TEST_F(NoticesTest, AChangeListIsAppliedOnlyInATown) {
  auto notice = RecordOf<Kivra::OfferWallChangeNoti>(
      R"({"OfferWallChangeList": [{"OfferWallChangeAdd": {"OrderId": "a", "Crystal": 3}}]})");
  // Keeps the town so that it can be put back. The same notice is applied afterwards, so it was
  // the missing town that kept it out the first time.
  auto town = std::exchange(DataManager::Instance().Town, nullptr);
  NetworkManager::Instance().MessageHandlers.at (&notice->GetRecordType())(notice, nullptr);
  engine::Scenes::Run(0.1);
  DataManager::Instance().Town = town;
  EXPECT_TRUE(me->OfferwallRewards.empty());
  Notify(notice);
  EXPECT_EQ(me->OfferwallRewards.size(), 1u);
}

TEST_F(NoticesTest, AMasterAtTheTreesSpendsAndBrings) {
  Notify(RecordOf<Kivra::TreeMasterAutoWorkNoti>(R"({
    "MoneyChangeList": [{"AvatarMoneyChangeCoin": {"NewCoin": 7, "DeltaCoin": -3}}],
    "SiloChangeList": [{"SiloItemChangeCount": {"SiloItemRef": 5, "NewItemCount": 2, "DeltaItemCount": 2, "NewTypeCount": 2}}]})"));
  // The balance becomes the notice's NewCoin, 7, while its DeltaCoin of -3 shows up in the log
  // line. The silo change writes no line of its own.
  EXPECT_EQ(me->Money->Coin(), 7);
  EXPECT_EQ(me->Seed->FindItemByRefID(5), 2);
  ASSERT_EQ(logLines.size(), 1u);
  EXPECT_TRUE(logLines[0].ends_with(R"("SourceRef":"TreeFruitBearNow","Delta":-3,"Total":7})"));
}

}  // namespace
