/*
 * Checks the storages themselves: how they are built from wire records, what they leave out, and
 * how they count, search and report changes. Construction looks up the design row of an item; one
 * without a row is reported as a complaint and skipped, so the fixtures fill their tables before
 * any storage is built. The tests then query the storage, change it and query it again. Order
 * matters where complaints are compared, since they are expected in the order in which the items
 * were read.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Master.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Ticket.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

#include <gmock/gmock.h>

namespace {

using engine::DateTime;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class StorageTest : public engine::EngineTest {};

// -- warehouses

class WarehouseTest : public StorageTest {
 protected:
  DesignTables tables{{"Stuff", R"({"7": {"Type": "Silo"}, "8": {"Type": "Silo"}, "9": {"Type": "Barn"}})"}};
};

TEST_F(WarehouseTest, HoldsWhatTheServerTells) {
  // Item 99 has no row in the tables and is dropped, while the items before and after it are kept.
  StorageStuffData silo(RecordOf<Kivra::SiloInfo>(R"({
      "SiloWareHouseRef": 3, "SiloCapacity": 100, "TypeCount": 95,
      "SiloItemList": [{"SiloItemRef": 7, "SiloItemCount": 90}, {"SiloItemRef": 99, "SiloItemCount": 1},
                       {"SiloItemRef": 8, "SiloItemCount": 5}]})"));
  EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("ItemRef is null: ItemRefID=99")));
  EXPECT_EQ(silo.StorageType, StorageType::Crop);
  EXPECT_EQ(silo.WareHouseRef(), 3);
  EXPECT_EQ(silo.FindItemByRefID(7), 90);
  EXPECT_EQ(silo.FindItemByRefID(99), 0);
  EXPECT_TRUE(silo.HasItem(8, 5));
  EXPECT_FALSE(silo.HasItem(8, 6));
  // Asking for zero pieces of an item that has no entry is still answered with no.
  EXPECT_FALSE(silo.HasItem(9, 0));

  // 95 of 100 places are taken, so five more fit exactly and six do not.
  EXPECT_TRUE(silo.CanInsertToStorage(5));
  EXPECT_FALSE(silo.CanInsertToStorage(6));
  // The total may exceed the capacity of 100; even then an insertion of nothing is allowed.
  silo.SetTotalCount(200);
  EXPECT_TRUE(silo.CanInsertToStorage(0)) << "nothing always fits";
}

TEST_F(WarehouseTest, TellsOfItsChanges) {
  StorageStuffData silo;
  StorageStuffItemData item(nullptr, 2);
  int storageChanges = 0, itemChanges = 0;
  auto storage = silo.ChangedAt.Subscribe([&] { ++storageChanges; });
  auto goods = item.ChangedAt.Subscribe([&] { ++itemChanges; });
  silo.SetCapacity(10);
  EXPECT_EQ(storageChanges, 2) << "the first came with the subscription";
  // The item has its own signal: a new capacity of the storage does not reach it, so it has seen
  // just the call made on subscribing.
  EXPECT_EQ(itemChanges, 1);
  item.SetIsLocked(true);
  EXPECT_EQ(itemChanges, 2);
  // A copy takes the count along but not the lock.
  EXPECT_FALSE(item.Copy()->IsLocked());
  EXPECT_EQ(item.Copy()->Count(), 2);
}

TEST_F(WarehouseTest, AsksForTheBarnAnewWhenGoodsExpire) {
  using engine::TimeSpan;
  constexpr auto kDay = TimeSpan::FromHours(24);
  auto now = engine::Clock::LocalNow();
  // The result lists the delays after which to ask again. An expiry still ahead gives the time
  // until then; one that has passed gives a quick try after two seconds and another after a day;
  // the minimum date, meaning no expiry, gives the day alone.
  EXPECT_THAT(StorageStuffData::RefreshesOf(now.AddMinutes(10)), ElementsAre(TimeSpan::FromMinutes(10)));
  EXPECT_THAT(StorageStuffData::RefreshesOf(now.AddMinutes(-10)), ElementsAre(TimeSpan::FromSeconds(2), kDay));
  EXPECT_THAT(StorageStuffData::RefreshesOf(DateTime::MinValue()), ElementsAre(kDay));

  auto barn = [](const char* json) { return RecordOf<Kivra::BarnInfo>(json); };
  // The flag chooses which static time the constructor sets: true for the player's own barn, false
  // for the guild's. Being static, the times are shared by all storages of this class, so a later
  // barn of the same kind would overwrite them.
  StorageStuffData own(barn(R"({"BarnItemList": [{"BarnItemRef": 9, "BarnItemCount": 2}],
                                "UpdateTime": "2026-01-01T12:10:00"})"),
                       true);
  StorageStuffData guild(barn(R"({"UpdateTime": "2026-01-02T08:00:00"})"), false);
  EXPECT_EQ(own.StorageType, StorageType::Stuff);
  EXPECT_EQ(own.FindItemByRefID(9), 2);
  EXPECT_EQ(StorageStuffData::UpdateTime, DateTime(2026, 1, 1, 12, 10));
  EXPECT_EQ(StorageStuffData::AssUpdateTime, DateTime(2026, 1, 2, 8));
}

// -- tickets

class TicketTest : public StorageTest {
 protected:
  // Of each pair, the first reference is the paid kind and the second the free one, as the counts
  // below show.
  DesignTables tables{{"Ticket", R"({"1": {"Type": "Emerald"}, "2": {"Type": "Gacha"},
      "20000": {"Type": "RouletteCoin"}, "20001": {"Type": "RouletteCoin"},
      "30000": {"Type": "ElPay"}, "30001": {"Type": "ElPay"}})"}};
  // The coins are out of order by date on purpose, and one entry is used up, so that sorting and
  // filtering can be seen.
  StorageTicketData storage{RecordsOf<Kivra::TicketItem>(R"([
      {"TicketRef": 20000, "Count": 3, "CreatedAt": "2026-01-05T10:00:00"},
      {"TicketRef": 1, "Count": 4},
      {"TicketRef": 20000, "Count": 2, "CreatedAt": "2026-01-02T10:00:00"},
      {"TicketRef": 20000, "Count": 0, "CreatedAt": "2026-01-01T10:00:00"},
      {"TicketRef": 20001, "Count": 7, "CreatedAt": "2026-01-01T10:00:00"},
      {"TicketRef": 30000, "Count": 5, "CreatedAt": "2026-01-03T10:00:00"},
      {"TicketRef": 30001, "Count": 1, "CreatedAt": "2026-01-03T10:00:00"}])")};
};

// Returns each count with the day on which its tickets expire.
std::vector<std::pair<int, DateTime>> Counts(const StorageTicketData::Expiring& tickets) {
  std::vector<std::pair<int, DateTime>> counts;
  for (const auto& [ticket, expiresAt] : tickets) counts.emplace_back(ticket->Count, expiresAt.Date());
  return counts;
}

TEST_F(TicketTest, AddsUpTheDays) {
  // Three entries of the same ticket are added: 3 + 2 + 0.
  EXPECT_EQ(storage.GetCount(20000), 5);
  EXPECT_TRUE(storage.HasItem(20000, 5));
  EXPECT_FALSE(storage.HasItem(20000, 6));
  // Ticket 2 is known to the tables but has no entry, so even zero of it is not held.
  EXPECT_FALSE(storage.HasItem(2, 0));
  EXPECT_EQ(storage.GetRouletteCoinCount(true), 5);
  EXPECT_EQ(storage.GetRouletteCoinCount(false), 7);
  EXPECT_EQ(storage.GetElPayCount(), 6);
  EXPECT_EQ(storage.GetPaidElPayCount(), 5);
  EXPECT_EQ(storage.GetFreeElPayCount(), 1);
  EXPECT_TRUE(storage.GetHasItem(6));
  EXPECT_FALSE(StorageTicketData().GetHasItem(0)) << "there has to be one";
}

TEST_F(TicketTest, SpendsWhatExpiresFirst) {
  // Coins expire 180 days after they were created: January 2 leads to July 1 and January 5 to July
  // 4. The entry of January 1 is missing because its count is 0.
  EXPECT_THAT(Counts(storage.GetRoulettePaidCoinsByCreatedAtWithExpirationDate()),
              ElementsAre(std::pair(2, DateTime(2026, 7, 1)), std::pair(3, DateTime(2026, 7, 4))));
  EXPECT_THAT(Counts(storage.GetPaidElPaysByCreatedAtWithExpirationDate()),
              ElementsAre(std::pair(5, DateTime(2026, 7, 2))));
  // The plain list is sorted by date as well, but it keeps the empty entry of January 1 at its
  // front.
  EXPECT_EQ(storage.GetRouletteCoinsByCreatedAt(true).front()->Count, 0) << "used up, but listed";

  auto later = RecordOf<Kivra::TicketItemChangeCount>(R"({"TicketRef": 20000, "CreatedAt": "2026-01-02T23:59:59"})");
  // A coin is matched by day, so 23:59:59 finds the entry made at 10:00. Items keeps the order of
  // the records, which puts that entry at index 2.
  EXPECT_EQ(storage.TryGetRouletteCoin(*later), storage.Items[2]);
  later->SetCreatedAt(DateTime(2026, 1, 3));
  EXPECT_FALSE(storage.TryGetRouletteCoin(*later));
}

TEST_F(TicketTest, CountsEmeraldsWhenTheEffectsRefresh) {
  EXPECT_EQ(storage.EmeraldQty.Value(), 4);
  // Changing the ticket directly tells nobody; the derived quantity stays at 4 until FxChangedAt
  // gets a new value.
  storage.TryGetTicket(1)->Count = 9;
  EXPECT_EQ(storage.EmeraldQty.Value(), 4);
  storage.FxChangedAt = DateTime(2027, 1, 1);
  EXPECT_EQ(storage.EmeraldQty.Value(), 9);
}

TEST_F(TicketTest, LeavesOutWhatNoTableKnows) {
  StorageTicketData unknown(RecordsOf<Kivra::TicketItem>(R"([{"TicketRef": 5, "Count": 1}])"));
  EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("ticketRef is null: ticketRefID=5")));
  EXPECT_THAT(unknown.Items, IsEmpty());
}

// -- everything else

TEST_F(StorageTest, CountsWhatTheTablesKnow) {
  DesignTables tables{
      {"Artifact", R"({"1": {}})"},
      {"Specialty", R"({"1": {}})"},
      {"Furniture", R"({"1": {"Type": "Wallpaper"}, "2": {"Type": "Wallpaper"}, "3": {"Type": "Partition"}})"}};
  StorageArtifactData artifacts(RecordOf<Kivra::ArtifactInfo>(
      R"({"ArtifactItemList": [{"ArtifactRef": 1, "ItemCount": 4}, {"ArtifactRef": 2, "ItemCount": 4}]})"));
  StorageSpecialtyData specialties(
      RecordsOf<Kivra::SpecialtyItem>(R"([{"SpecialtyRef": 1, "ItemCount": 5}, {"SpecialtyRef": 2, "ItemCount": 4}])"));
  StorageFurnitureData furniture(RecordOf<Kivra::FurnitureInfo>(R"({"FurnitureItemList": [
      {"FurnitureRef": 1, "ItemCount": 5}, {"FurnitureRef": 2, "ItemCount": 1}, {"FurnitureRef": 3, "ItemCount": 2},
      {"FurnitureRef": 4, "ItemCount": 2}]})"));
  // One complaint per storage, in the order of construction above. The spelling is that of the
  // messages and has to match them.
  EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("artifactRef is null: artifactRefID=2"),
                                            HasSubstr("speicaltyRef is null: speicaltyRefID=2"),
                                            HasSubstr("ItemRef is null: ItemRefID=4")));
  EXPECT_EQ(artifacts.GetCount(1), 4);
  EXPECT_EQ(artifacts.GetCount(2), 0);
  EXPECT_EQ(specialties.GetCount(1), 5);
  EXPECT_EQ(furniture.FindItemByRefID(3), 2);
  // The matching items are also handed out through this list. There are 5 + 1 = 6 pieces of
  // wallpaper but two entries, and the entries are counted.
  std::vector<StorageFurnitureData::Item> wallpapers;
  EXPECT_EQ(furniture.FindItemByType(furniture.Items.At(1)->FurnitureRef->Type(), &wallpapers), 2)
      << "kinds, not pieces";
  EXPECT_THAT(wallpapers, ElementsAre(furniture.Items.At(1), furniture.Items.At(2)));
}

TEST_F(StorageTest, KeepsFacilitiesForALand) {
  StorageFacilityData storage;
  // The values are the facility 3, a count of 2, no design row, and the land 1 to which the count
  // belongs.
  storage.Items.Add(3, std::make_shared<StorageFacilityItemData>(StorageFacilityItemData{3, 2, nullptr, 1}));
  EXPECT_EQ(storage.GetCount(3, 1), 2);
  EXPECT_EQ(storage.GetCount(3, 2), 0);
  // GetCount2 takes no land and finds the entry by the facility alone.
  EXPECT_EQ(storage.GetCount2(3), 2);
}

// -- equipment

class EquipmentStorageTest : public StorageTest {
 protected:
  // Runs after the members below are built, so the tables are ready when the pieces are looked up.
  // The four pieces cover every case of ownership: the player, two different masters and nobody.
  EquipmentStorageTest() {
    equipment.InitEquipment(RecordOf<Kivra::EquipInfo>(R"({"equipList": [
        {"Id": 11, "Ref": 1, "Owner": "Player"}, {"Id": 12, "Ref": 2, "Owner": "Master", "OwnerId": 5},
        {"Id": 13, "Ref": 3, "Owner": "None"}, {"Id": 14, "Ref": 1, "Owner": "Master", "OwnerId": 6}]})"));
    equipment.InitEquipmentChip(RecordOf<Kivra::EquipFragmentInfo>(R"({"ItemList": [{"Ref": 21, "Count": 3}]})"));
  }
  // One of the tests registers an avatar in the singleton; clearing it here keeps it out of the
  // next test.
  ~EquipmentStorageTest() override { DataManager::Instance().MyAvatar = nullptr; }

  static std::vector<std::int64_t> Ids(const StorgeEquipmentData::List<EquipmentData>& pieces) {
    std::vector<std::int64_t> ids;
    for (const auto& piece : pieces) ids.push_back(piece->ID());
    return ids;
  }

  // The prosperity values differ by their digits, so a sum shows which pieces went into it.
  // Fragment 22 has a row of its own but names equipment 99, which does not exist.
  DesignTables tables{{"Equipment", R"({"1": {"Sockets": ["Hair"], "Prosperity": 10},
                          "2": {"Sockets": ["UpperBody", "LowerBody"], "Prosperity": 200},
                          "3": {"Sockets": ["UpperBody", "LowerBody", "Foot"], "Prosperity": 3000}})"},
                      {"EquipmentFragment", R"({"21": {"EquipID": 2}, "22": {"EquipID": 99}})"}};
  StorgeEquipmentData equipment;
};

TEST_F(EquipmentStorageTest, FindsPiecesByTheSlotsTheyFill) {
  EXPECT_THAT(Ids(equipment.GetEquipments(EquipmentSocket::All)), ElementsAre(11, 12, 13, 14));
  EXPECT_THAT(Ids(equipment.GetEquipments(EquipmentSocket::UpperBody)), ElementsAre(12, 13));
  // Body stands for UpperBody, LowerBody and Foot. A piece must fill all three here, which rules
  // out 12 because it lacks Foot.
  EXPECT_THAT(Ids(equipment.GetEquipments(EquipmentSocket::Body)), ElementsAre(13)) << "all three slots";
  // By set parts, one shared slot is enough, so 12 is found as well.
  EXPECT_THAT(Ids(equipment.GetEquipmentsBySetParts(EquipmentSocket::Body)), ElementsAre(12, 13));
  // Hair is not made up of parts, so nothing is filtered and all four pieces come back.
  EXPECT_THAT(Ids(equipment.GetEquipmentsBySetParts(EquipmentSocket::Hair)), ElementsAre(11, 12, 13, 14));
  // A chip has no slots of its own; it is found by those of the equipment it belongs to, here
  // equipment 2.
  EXPECT_EQ(equipment.GetEquipmentChips(EquipmentSocket::LowerBody).size(), 1u);
  EXPECT_EQ(equipment.GetEquipmentChips(EquipmentSocket::Hair).size(), 0u);
}

TEST_F(EquipmentStorageTest, FollowsItsChanges) {
  // An update changes the piece with the same ID in place: 13 passes from nobody to master 5. The
  // record for 99 matches no piece and is ignored.
  equipment.UpdateEquipment(*RecordOf<Kivra::EquipItem>(R"({"Id": 13, "Ref": 9, "Owner": "Master", "OwnerId": 5})"));
  equipment.UpdateEquipment(*RecordOf<Kivra::EquipItem>(R"({"Id": 99, "Ref": 1, "Owner": "Player"})"));
  EXPECT_THAT(Ids(equipment.GetMasterEquipments(5)), ElementsAre(12, 13));
  EXPECT_THAT(Ids(equipment.GetMyEquipments()), ElementsAre(11)) << "nothing was added";
  equipment.RemoveEquipment(12);
  EXPECT_FALSE(equipment.FindEquipment(12));

  // Unlike an artifact, which leaves its storage at zero, a chip keeps its entry and still counts
  // towards the total of entries.
  equipment.EquipmentChipChange(RecordOf<Kivra::EquipFragmentItem>(R"({"Ref": 21, "Count": 0})"));
  EXPECT_EQ(equipment.FindEquipmentChip(21)->Data->Count(), 0) << "it stays";
  EXPECT_EQ(equipment.EquipmentChipTotalCount(), 1);

  // Both records are refused: equipment 99 has no row, and chip 22 leads to the same missing row.
  equipment.AddEquipment(RecordOf<Kivra::EquipItem>(R"({"Id": 15, "Ref": 99})"));
  equipment.EquipmentChipChange(RecordOf<Kivra::EquipFragmentItem>(R"({"Ref": 22, "Count": 1})"));
  EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("EquipmentRefID=99"), HasSubstr("EquipmentChipRefID=22")));
  // Four at the start, less the removed 12; piece 15 never got in.
  EXPECT_EQ(equipment.EquipmentTotalCount(), 3);
}

TEST_F(EquipmentStorageTest, MakesTheTownProsper) {
  auto avatar = std::make_shared<MyAvatarData>(1);
  // Only master 5 belongs to this player, so piece 14, worn by master 6, must not count.
  avatar->MasterData = std::make_shared<MasterData>(RecordsOf<Kivra::MasterInfo>(R"([{"MasterId": 5}])"));
  DataManager::Instance().MyAvatar = avatar;
  // The player's piece 11 gives 10 and piece 12 of master 5 gives 200. Another 10 from 14 or the
  // 3000 of 13 would show at once. The masters are found through the singleton, so the avatar has
  // to be registered before this call.
  EXPECT_EQ(equipment.GetEquipmentProsperity(), 210) << "what nobody of the player's wears counts nothing";
}

}  // namespace
