/*
 * Tests the manager that keeps the tokens of the player's wallet: which can be sold or unpacked,
 * when a land's term is over, how loaded pages follow one another, and how balances are told
 * apart. Tokens come in directly through SetPackingDataList, or as answers to the manager's own
 * requests, and are then asked for by type and id. The manager is a singleton, so the fixture
 * unloads it before and after each test. Some answers also depend on the player, the town and the
 * clock's offset, which the tests set elsewhere.
 */
#include "game/services/PackingManager.h"

#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/net/NetworkManager.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Master.h"
#include "schema/wire/Nft.h"
#include "schema/wire/Town.h"
#include "tests/support/game/RequestTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <ctime>

using Kivra::ItemType;

namespace {

class Packing : public RequestTest {
 protected:
  Packing() { packing.UnloadGame(); }
  ~Packing() override { packing.UnloadGame(); }

  // The wire type given as Parse decides how the item is constructed, and with it the kind of
  // token: the same fields mean an elf in one record and a master in another.
  template <class Parse>
  static PackingBoxItemData Token(const char* json) {
    return PackingBoxItemData(*RecordOf<Parse>(json));
  }

  PackingManager& packing = PackingManager::Instance();
};

TEST_F(Packing, ATokenIsSoldOrUnpackedOnlyWhileNobodyUsesIt) {
  // Elf 1 has no master, master 5 is at work and master 6 is idle. Elf 3 and master 9, which the
  // cases below also use, are missing from the player's data.
  me->SetElfPetList(RecordsOf<Kivra::Elf>(R"([{"Id": 1}, {"Id": 2, "MasterId": 5}])"));
  me->MasterData = std::make_shared<MasterData>(RecordsOf<Kivra::MasterInfo>(
      R"([{"MasterId": 5, "WorkInfo": {"MasterId": 5, "WorkKind": "Farm", "WorkStatus": "Working"}}, {"MasterId": 6}])"));
  using Box = Kivra::BoxParse;
  using Elf = Kivra::ElfParse;
  using Master = Kivra::MasterParse;
  // Only boxes can be unpacked, and only while they are neither locked, on sale nor already being
  // unpacked. The classification goes before the item type and its case matters: "StarProduct"
  // makes a Barn box StarFarm, "starproduct" leaves it Barn. An elf missing from the player's data
  // cannot be sold, but a missing master can.
  struct {
    const char* name;
    PackingBoxItemData token;
    ItemType type;
    bool sells, unpacks;
  } cases[] = {
      {"box", Token<Box>(R"({"Status": "Normal", "ItemId": "7", "ItemType": "Barn"})"), ItemType::Barn, true, true},
      {"stars",
       Token<Box>(R"({"Status": "Normal", "ItemId": "7", "ItemType": "Barn", "Classification": "StarProduct"})"),
       ItemType::StarFarm, false, false},
      {"no stars",
       Token<Box>(R"({"Status": "Normal", "ItemId": "7", "ItemType": "Barn", "Classification": "starproduct"})"),
       ItemType::Barn, true, true},
      {"on its way out", Token<Box>(R"({"Status": "Normal", "ItemId": "7", "BoxStatus": "UnPacking"})"), ItemType::Silo,
       false, false},
      {"on sale", Token<Box>(R"({"Status": "Normal", "ItemId": "7", "IsGrounding": true})"), ItemType::Silo, false,
       false},
      {"locked", Token<Box>(R"({"Status": "Lock", "ItemId": "7"})"), ItemType::Silo, false, false},
      {"free elf", Token<Elf>(R"({"Status": "Normal", "Id": 1})"), ItemType::Elf, true, false},
      {"unknown elf", Token<Elf>(R"({"Status": "Normal", "Id": 3})"), ItemType::Elf, false, false},
      {"idle master", Token<Master>(R"({"Status": "Normal", "Id": 6})"), ItemType::Master, true, false},
      {"unknown master", Token<Master>(R"({"Status": "Normal", "Id": 9})"), ItemType::Master, true, false},
      {"busy master", Token<Master>(R"({"Status": "Normal", "Id": 5})"), ItemType::Master, false, false},
      {"land", Token<Kivra::LandParse>(R"({"Status": "Normal", "Id": 9})"), ItemType::Land, true, false},
      {"badge", Token<Kivra::SBTParse>(R"({"Id": 9})"), ItemType::SBT, false, false},
  };
  for (auto& c : cases) {
    EXPECT_EQ(c.token.itemType, c.type) << c.name;
    EXPECT_EQ(c.token.IsCanSell(), c.sells) << c.name;
    EXPECT_EQ(c.token.IsCanUnpacking(), c.unpacks) << c.name;
  }
}

TEST_F(Packing, ALandIsPastDueTheSecondAfterItsTerm) {
  constexpr int kAhead = 3600;  // seconds that the servers' clock is ahead of UTC
  NetworkManager::Instance().DiffSeconds = kAhead;
  // Now() follows the servers' clock, so the offset has to be set first and is then taken off
  // again to give UTC. Terms are compared with UTC: by the servers' clock, a land that ends this
  // second would already be 3600 seconds late.
  std::int64_t now = NetworkManager::Instance().Now().AddSeconds(-kAhead).ToUnixSeconds();
  struct {
    const char* name;
    // The wallet's term goes before the town's: with 0 in the wallet the land has no term,
    // although the town's 1 is long past. The town's date counts when the wallet lacks the land,
    // and there 0, a text that is no number, or no date at all means not past due.
    std::string token, metaData;  // the end of the land's term in the wallet and in the town's data, or empty
    bool isPastDue;
  } cases[] = {{"this second", std::to_string(now), "", false},
               {"a second ago", std::to_string(now - 1), "", true},
               {"without a term", "0", "1", false},
               {"not in the wallet", "", std::to_string(now - 1), true},
               {"not in the wallet, and still good", "", std::to_string(now), false},
               {"for ever", "", "0", false},
               {"no number", "", "1 day", false},
               {"unknown", "", "", false}};
  for (auto& c : cases) {
    // Otherwise the land of the case before would still be found in the wallet, and the town's
    // date would not be asked for.
    packing.ClearPackingDatas();
    if (!c.token.empty()) {
      packing.SetPackingDataList(
          true, {}, {}, RecordsOf<Kivra::LandParse>(fmt::format(R"([{{"Id": 4, "ExpirationDate": {}}}])", c.token)), {},
          {});
    }
    // Doubled braces are literal ones to fmt. The date is a quoted text here, but a bare number in
    // the wallet's record.
    std::string metaData = c.metaData.empty() ? "{}" : fmt::format(R"({{"ExpirationDate": "{}"}})", c.metaData);
    DataManager::Instance().Town->TownLands =
        RecordsOf<Kivra::TownLand>(fmt::format(R"([{{"TownRef": 4, "MetaData": {}}}])", metaData));
    EXPECT_EQ(packing.CheckNFTPastDue(PackType::Land, 4), c.isPastDue) << c.name;
  }

  // A term that ended one second after the start of 1970 is past due whatever the clock says, so
  // only the change of town can alter the answer.
  packing.SetPackingDataList(true, {}, {}, RecordsOf<Kivra::LandParse>(R"([{"Id": 4, "ExpirationDate": 1}])"), {}, {});
  EXPECT_TRUE(packing.CheckNFTPastDue(PackType::Land, 4));
  VisitAnotherTown();
  EXPECT_FALSE(packing.CheckNFTPastDue(PackType::Land, 4)) << "this is the fourth land of another owner";
  // The offset lives in a singleton and would put later tests an hour ahead.
  NetworkManager::Instance().DiffSeconds = 0;
}

TEST_F(Packing, APageReplacesWhatWasKnownAndTellsHowManyThereAre) {
  int total = 0;
  auto count = GOAction<std::int32_t>::New(nullptr)->OnAlways([&total](std::int32_t tokens) { total = tokens; });
  // Returns a closure instead of calling at once, because Play() has to start the request itself.
  // The flag is true for page 1, which replaces the tokens known so far; later pages are added to
  // them.
  auto page = [&](ItemType type, int number) {
    return [=, this] { packing.GetNFTInfoList(number == 1, type, number, count); };
  };
  auto elf = RecordOf<Kivra::GetNFTsAck>(
      R"({"ElfParseList": [{"Id": 3, "ContractAddress": "0xE", "TokenId": "3", "IsGrounding": true}], "TotalPageSize": 41})");
  auto boxes = RecordOf<Kivra::GetNFTsAck>(R"({"BoxParseList": [{"TokenId": "8", "ItemId": "55001", "ItemAmount": 4},
                                                                {"TokenId": "9", "ItemId": "a hat"}]})");
  Play({{"elves",
         page(ItemType::Elf, 1),
         RecordOf<Kivra::GetNFTsReq>(R"({"type": "All", "PageNumber": 30, "PageSize": 1, "itemType": "Elf"})"),
         elf,
         {}}});
  // The total comes from TotalPageSize, not from the number of tokens in the answer, which is one.
  EXPECT_EQ(total, 41);
  EXPECT_TRUE(packing.IsSelling(PackType::Elf, 3));
  EXPECT_FALSE(packing.IsSelling(PackType::Master, 3));
  // Empties the list of complaints, so that the next check sees only what the repeated page
  // causes.
  TakeComplaints();

  Play({{"the same page", page(ItemType::Elf, 2), {}, elf, {}}});
  EXPECT_THAT(TakeComplaints(),
              testing::Contains(testing::HasSubstr("redundant data: contractAddress: 0xE, tokenId: 3")));
  // The repeated token is complained about but still kept, hence 2.
  EXPECT_EQ(packing.NFTCount(), 2);

  // The box whose ItemId is no number is dropped with a complaint, so one of the two remains.
  Play({{"boxes", page(ItemType::Silo, 1), {}, boxes, {}}});
  EXPECT_THAT(TakeComplaints(), testing::Contains(testing::HasSubstr("unknown item: a hat")));
  EXPECT_EQ(packing.NFTCount(), 1) << "the elves are forgotten, too";
  EXPECT_EQ(packing.GetDataListByType(ItemType::Silo).at(0)->count, 4);
  EXPECT_FALSE(packing.IsSelling(PackType::Box, 0));
  EXPECT_THAT(TakeComplaints(), testing::Contains(testing::HasSubstr("This type cannot be obtained by sid")));
}

TEST_F(Packing, AHundredTimesAsManyTokensTakeAboutAHundredTimesAsLong) {
  // Only the token ids differ, so there are no duplicates to cut the work short. The best of five
  // runs is the one least disturbed.
  auto timeFor = [&](int count) {
    PackingManager::List<Kivra::BoxParse> boxes;
    for (int i = 0; i < count; i++) {
      boxes.push_back(std::make_shared<Kivra::BoxParse>());
      boxes.back()->SetContractAddress("0xA1b2C3d4E5f60718293a4B5c6D7e8F9012345678");
      boxes.back()->SetTokenId(std::to_string(i));
      boxes.back()->SetItemId("50102");
    }
    double best = 1e9;
    for (int i = 0; i < 5; i++) {
      std::clock_t start = std::clock();  // processor time, because the machine may be busy with something else
      packing.SetPackingDataList(true, {}, {}, {}, boxes, {});
      best = std::min(best, static_cast<double>(std::clock() - start));
    }
    return best;
  };
  double few = timeFor(100), many = timeFor(10'000);
  // On a busy machine the many boxes take up to three times as long as usual.
  EXPECT_LT(many, few * 1000) << "a search for each would take thousands of times as long";
}

TEST_F(Packing, BalancesAreToldApartByTheirContract) {
  // The elf contract must be known before the balances arrive, since the answer names them by
  // contract only.
  DataManager::Instance().SetContractInfo(RecordOf<Kivra::GetContractInfoAck>(R"({"ElfTokenContract": "0xE"})"));
  packing.SendGetORVInfo();
  // The elf contract's entry has no balance and counts as "0". The other count is 70, from the
  // last entry, not the 5 from the first nor their sum.
  Answer(RecordOf<Kivra::GetOrvElfBalanceAck>(
      R"({"TokenBalances": [{"Contract": "0xA", "Balance": "5"}, {"Contract": "0xE"}, {"Contract": "0xB", "Balance": "70"}]})"));
  EXPECT_EQ(packing.GetMoneyCount()->ELFCount, "0");
  EXPECT_EQ(packing.GetMoneyCount()->ORVCount, "70");
  packing.UnloadGame();
  EXPECT_FALSE(packing.GetMoneyCount()) << "the next player has another wallet";
}

}  // namespace
