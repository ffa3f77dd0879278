/*
 * Sends change records through DataHelper and checks what the storages of a player and a guild
 * hold afterwards. A record carries the new count of one item, not a difference, so a repeated
 * record replaces the old count. The later tests fill silo and barn in the same way and then ask
 * questions whose answers depend on those counts. Some of these functions take no avatar, so the
 * fixture registers its own in the DataManager singleton.
 */
#include "game/data/player/ItemCounts.h"

#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/social/AssoicationData.h"
#include "game/services/TipIconManager.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Barn.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Common.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Ticket.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

using engine::DateTime;
using testing::IsEmpty;

// The tables are declared before the avatar, so they are filled first and torn down last. The
// constructor body runs when both exist; the destructor clears the singleton's pointer, or the
// avatar would still be registered in the next test.
class ItemCountsTest : public engine::EngineTest {
 protected:
  ItemCountsTest() { DataManager::Instance().MyAvatar = avatar; }
  ~ItemCountsTest() override { DataManager::Instance().MyAvatar = nullptr; }

  // The total is passed by hand because the storage takes it from the record and does not add up
  // its items.
  void SetBarn(int id, int count, int total) {
    DataHelper::ChangeBarnCount(
        *avatar, *RecordOf<Kivra::BarnItemChangeCount>(fmt::format(
                     R"({{"BarnItemRef": {}, "NewItemCount": {}, "NewTypeCount": {}}})", id, count, total)));
  }
  void SetSilo(int id, int count, int total = 0) {
    DataHelper::ChangeSiloCount(
        *avatar, *RecordOf<Kivra::SiloItemChangeCount>(fmt::format(
                     R"({{"SiloItemRef": {}, "NewItemCount": {}, "NewTypeCount": {}}})", id, count, total)));
  }
  void SetTicket(int id, int count, const char* createdAt = "0001-01-01T00:00:00") {
    DataHelper::ChangeTicketCount(
        *avatar, *RecordOf<Kivra::TicketItemChangeCount>(
                     fmt::format(R"({{"TicketRef": {}, "NewCount": {}, "CreatedAt": "{}"}})", id, count, createdAt)));
  }

  // Stuff 8 is both a crop and the fruit of a tree, 9 is neither, and 10 alone is marked rare.
  DesignTables tables{{"Stuff", R"({"7": {"Type": "Silo"}, "8": {"Type": "Silo"}, "9": {"Type": "Barn"},
                                    "10": {"Type": "Barn", "Rare": "ExpandRare"}})"},
                      {"Crop", R"({"7": {}, "8": {}})"},
                      {"Tree", R"({"1": {"FruitID": 8}})"}};
  std::shared_ptr<MyAvatarData> avatar = std::make_shared<MyAvatarData>(1);
};

TEST_F(ItemCountsTest, FollowTheWarehouses) {
  SetBarn(9, 5, 50);
  SetBarn(9, 6, 51);
  EXPECT_EQ(avatar->Stuff->FindItemByRefID(9), 6);
  EXPECT_EQ(avatar->Stuff->Items.At(9)->StuffRef->ID(), 9);
  EXPECT_EQ(avatar->Stuff->TotalCount(), 51);
  EXPECT_FALSE(TipIconManager::Instance().DirtySiteOpen.Value());
  // An item that reaches zero leaves the list. The record for 10 still lowers the total from 45 to
  // 44, although 10 was never stored.
  SetBarn(9, 0, 45);
  SetBarn(10, 0, 44);
  EXPECT_THAT(avatar->Stuff->Items, IsEmpty());
  EXPECT_EQ(avatar->Stuff->TotalCount(), 44) << "also when there was none";
  EXPECT_TRUE(TipIconManager::Instance().DirtySiteOpen.Value()) << "such stuff opens sites";
  TipIconManager::Instance().DirtySiteOpen = false;

  AssoicationData guild;
  guild.AssSilo = std::make_shared<StorageStuffData>();
  auto change = RecordOf<Kivra::SiloItemChangeCount>(R"({"SiloItemRef": 7, "NewItemCount": 3, "NewTypeCount": 30})");
  DataHelper::ChangeAssoicaSiloCount(guild, *change);
  EXPECT_EQ(guild.AssSilo->FxTotalCount, 30);
  change->SetNewItemCount(0);
  change->SetNewTypeCount(27);
  DataHelper::ChangeAssoicaSiloCount(guild, *change);
  // The fall to 27 reaches TotalCount alone; FxTotalCount keeps the 30 it took over when the count
  // went up.
  EXPECT_EQ(guild.AssSilo->FxTotalCount, 30);
  EXPECT_EQ(guild.AssSilo->TotalCount(), 27);
}

TEST_F(ItemCountsTest, FollowEverythingElse) {
  for (int count : {3, 2, 0}) {
    DataHelper::ChangeFurnitureCount(*avatar, *RecordOf<Kivra::FurnitureItemChangeCount>(
                                                  fmt::format(R"({{"FurnitureRef": 1, "NewItemCount": {}}})", count)));
    DataHelper::ChangeArtifactCount(*avatar, *RecordOf<Kivra::ArtifactItemChangeCount>(
                                                 fmt::format(R"({{"ArtifactRef": 1, "NewItemCount": {}}})", count)));
    DataHelper::ChangeSpecialtyCount(*avatar, *RecordOf<Kivra::SpecialtyItemChangeCount>(
                                                  fmt::format(R"({{"SpecialtyRef": 1, "NewItemCount": {}}})", count)));
    EXPECT_EQ(avatar->Furniture->FindItemByRefID(1), count);
    EXPECT_EQ(avatar->Artifact->GetCount(1), count);
    EXPECT_EQ(avatar->Specialty->GetCount(1), count);
    EXPECT_EQ(avatar->Artifact->Items.empty(), count == 0);
  }
  // An exact comparison works because the test clock stands still.
  EXPECT_EQ(avatar->Artifact->ChangedAt.Value(), engine::Clock::LocalNow());
  EXPECT_EQ(avatar->Specialty->ChangedAt.Value(), engine::Clock::LocalNow());
}

TEST_F(ItemCountsTest, FollowTheClothBags) {
  avatar->ClothBagList = RecordsOf<Kivra::ClothBag>(R"([{"ClothBagType": "HeadAcc"}, {"ClothBagType": "Body"}])");
  auto set = [&](const char* bag, int count) {
    DataHelper::ChangeClothBagItemCount(
        *avatar, *RecordOf<Kivra::ClothBagChangeItemCount>(
                     fmt::format(R"({{"ClothBagType": "{}", "EquipmentRef": 4, "NewItemCount": {}}})", bag, count)));
  };
  set("Body", 2);
  set("Body", 1);
  // The second record replaces the first, so the count is 1 and not 3, and the HeadAcc bag stays
  // as it was.
  EXPECT_EQ(avatar->GetEquipmentCountInClothBag(4), 1);
  EXPECT_THAT(avatar->ClothBagList[0]->ItemList(), IsEmpty());
  set("Body", 0);
  EXPECT_THAT(avatar->ClothBagList[1]->ItemList(), IsEmpty());
  set("BodyAcc", 1);  // ignored, because there is no such bag
}

TEST_F(ItemCountsTest, KeepTheTicketsOfADayApart) {
  SetTicket(20000, 3, "2026-01-01T10:00:00");
  SetTicket(20000, 5, "2026-01-02T10:00:00");
  // This falls on the same day as the first record and replaces its 3 with 4, whatever the hour;
  // the entry of the next day keeps its 5.
  SetTicket(20000, 4, "2026-01-01T20:00:00");
  ASSERT_EQ(avatar->Ticket->Items.size(), 2u);
  EXPECT_EQ(avatar->Ticket->Items[0]->Count, 4);
  EXPECT_EQ(avatar->Ticket->Items[1]->Count, 5);
  EXPECT_EQ(avatar->Ticket->ChangedAt.Value(), DateTime()) << "the roulette looks for itself";
  SetTicket(20000, 0, "2026-01-01T20:00:00");
  EXPECT_EQ(avatar->Ticket->GetCount(20000), 5);

  // Ticket 3 is not kept by day: the second record overwrites the first, giving 2 instead of 3,
  // and this time ChangedAt moves.
  SetTicket(3, 1, "2026-01-01T10:00:00");
  SetTicket(3, 2, "2026-01-02T10:00:00");
  EXPECT_EQ(avatar->Ticket->GetCount(3), 2);
  EXPECT_EQ(avatar->Ticket->ChangedAt.Value(), engine::Clock::LocalNow());
}

TEST_F(ItemCountsTest, TellWhetherAnOrderCanBeFilled) {
  SetSilo(7, 3);
  SetBarn(7, 3, 3);
  SetBarn(9, 1, 4);
  auto isEnough = [&](const char* items) {
    return DataHelper::IsEnoughOrder(*avatar->Seed, *avatar->Stuff, RecordsOf<Kivra::MaterialItem>(items));
  };
  EXPECT_TRUE(isEnough("[]"));
  // An item reference of 0 is passed over, so the 99 wanted of it do no harm.
  EXPECT_TRUE(isEnough(R"([{"ItemRef": 7, "Count": 3}, {"ItemRef": 9, "Count": 1}, {"ItemRef": 0, "Count": 99}])"));
  // Silo and barn hold 3 each of stuff 7, which makes 6, but the 5 must come from one of them.
  EXPECT_FALSE(isEnough(R"([{"ItemRef": 7, "Count": 5}])")) << "neither has enough by itself";
  EXPECT_FALSE(isEnough(R"([{"ItemRef": 7, "Count": 3}, {"ItemRef": 9, "Count": 2}])"));
  EXPECT_EQ(DataHelper::GetStorage(Kivra::Blueprint::StuffType::Silo), avatar->Seed);
  EXPECT_EQ(DataHelper::GetStorage(Kivra::Blueprint::StuffType::Nft), avatar->Stuff);
}

TEST_F(ItemCountsTest, WarnBeforeTheLastSeedsAreGone) {
  SetSilo(7, 10);
  SetSilo(8, 10);
  SetBarn(9, 10, 10);
  // A crop runs out when stock minus supplied minus reserved is zero: 10 - 8 - 2 = 0 warns, 10 - 9
  // = 1 does not. Stuff 8 also grows on a tree, 9 is no crop and 99 is unknown, so these do not
  // warn.
  struct {
    int id, supplied, reserved;
    bool isLast;
  } cases[] = {{7, 10, 0, true},  {7, 9, 0, false},  {7, 8, 2, true},
               {8, 10, 0, false}, {9, 10, 0, false}, {99, 10, 0, false}};
  for (auto& c : cases) {
    EXPECT_EQ(DataHelper::IsEmptyCropAfterSupply(c.id, c.supplied, c.reserved), c.isLast) << c.id << ": " << c.supplied;
  }
}

TEST_F(ItemCountsTest, TellHowManyLightningTicketsAFactoryTakes) {
  tables.Set("Constant", R"({"LightningTicketFactorySkipTimeMinute": "30"})");
  auto now = engine::Clock::LocalNow();
  // A started half hour costs a whole ticket: 61 / 30 is rounded up to 3, while 60 / 30 is exactly
  // 2.
  EXPECT_EQ(DataHelper::NeedLightningTicketCount(now.AddMinutes(61)), 3);
  EXPECT_EQ(DataHelper::NeedLightningTicketCount(now.AddMinutes(60)), 2);
  EXPECT_EQ(DataHelper::NeedLightningTicketCount(now), 0);
}

}  // namespace
