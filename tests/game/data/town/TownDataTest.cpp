/*
 * Checks how TownData and the data of things in a town are built from server records and design
 * tables. A test usually sets the tables, makes a record from JSON, constructs the data object and
 * reads its fields. Some states also depend on the clock, the level of the resident or the field
 * slots in the shared DataManager, so those have to be set up before they are asked for.
 */
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/AnimalData.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/FieldSlot.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/ShellfishData.h"
#include "game/data/town/SiteData.h"
#include "game/data/town/TreasureBoxData.h"
#include "game/data/town/WorldSceneData.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Fish.h"
#include "schema/design/Land.h"
#include "schema/design/Town.h"
#include "schema/wire/Animal.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Chat.h"
#include "schema/wire/RoadShop.h"
#include "schema/wire/Shellfish.h"
#include "schema/wire/Town.h"
#include "schema/wire/TreasureBox.h"
#include "tests/game/data/town/TownTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TownDataTest : public TownTest {
 protected:
  // LandRelation knows 1003 and 1004 but not 9999, which makes the last land in kLands one without
  // a design.
  DesignTables tables{{"Town", R"({"1": {"LevLimit": 1}, "2": {"LevLimit": 5}})"},
                      {"LandRelation", R"({"1003": {}, "1004": {}})"}};
};

// The four entries differ on purpose: the home page, a land with all its data, one with a design
// but TownRef 0, and one that has a building but neither a design nor the NFT flag.
constexpr const char* kLands = R"({"TownRefList": [
    {"TownRef": 1, "TownCfgRef": 1},
    {"TownRef": 7, "TownCfgRef": 1003, "IsNftLand": true, "BuildRef": 55, "MetaData": {"Rarity": "SR"}},
    {"TownRef": 0, "TownCfgRef": 1004},
    {"TownRef": 8, "TownCfgRef": 9999, "BuildRef": 56}]})";

TEST_F(TownDataTest, TurnsToAPageThatIsThere) {
  struct {
    const char* bag;
    int asked, page, cfg, buildings;
    bool isNft;
  } cases[] = {{kLands, 1, 1, 1, 0, false}, {kLands, 7, 7, 1003, 55, true}, {kLands, 8, 8, 9999, 56, false},
               {kLands, 5, 1, 1, 0, false}, {kLands, 0, 1, 1, 0, false},    {"{}", 7, 1, 1, 0, false},
               {kLands, -1, 1, 1, 0, false}};
  // A page that is in the list is taken, even 8 with its unknown design. Otherwise the town falls
  // back to page 1 with design 1: for 5, which is not listed, for -1, for an empty bag, and for 0,
  // although an entry has TownRef 0.
  for (auto& c : cases) {
    Enter(kHome, c.bag, c.asked);
    EXPECT_EQ(data.Town->TownRefID, c.page) << c.asked;
    EXPECT_EQ(data.Town->TownCfgRefID, c.cfg) << c.asked;
    EXPECT_EQ(data.Town->GetNftLandBuildingRef(), c.buildings) << c.asked;
    EXPECT_EQ(data.Town->IsNftLand(), c.isNft) << c.asked;
  }
}

TEST_F(TownDataTest, KnowsItsLands) {
  Enter(kHome, kLands, 7);
  auto& town = *data.Town;
  EXPECT_EQ(town.OpenedNFTTownRefs.Count(), 2) << "those that have a design";
  // The index is the place in the list, not the TownRef: page 7 is the second entry.
  EXPECT_EQ(town.GetTownLandData(), town.TownLands[1]);
  EXPECT_EQ(town.GetLandMetaData(7)->At("Rarity"), "SR");
  // Land 1 exists but has no metadata, and there is no land 99. Both give null.
  EXPECT_FALSE(town.GetLandMetaData(1));
  EXPECT_FALSE(town.GetLandMetaData(99));
  // Turning the page also changes the design reference, here from 1003 to 1.
  town.SetTownRefID(1);
  EXPECT_EQ(town.TownCfgRefID, 1);
}

TEST_F(TownDataTest, AGuildsLandIsItself) {
  // Must come before Enter. Page -1 is kept for the town of the player's own guild, while in a
  // player's town it turns into page 1.
  data.AssoicationData->SetAssociationId(40);
  Enter(40, "{}", -1);
  EXPECT_EQ(data.Town->TownRefID, -1);
  EXPECT_EQ(data.Town->GetNftLandBuildingRef(), 0);
  EXPECT_FALSE(data.Town->IsNftLand());
  // The base class does not reset this, so the guild would stay set for later tests.
  data.AssoicationData->SetAssociationId(0);
}

TEST_F(TownDataTest, TakesOverWhatTheServerTells) {
  Enter(kHome, R"({"TownName": "Lantern Lake", "FieldPoint": 9, "DayNightState": "NightAlways", "ChatGroupState": "On",
                   "SiteDic": {"1": {"FieldSlotRefs": [4, 5]}}, "RoadShop": {"Capacity": 3}, "AvatarRelation": "Follower",
                   "TownCreatedAt": "2024-01-31T08:00:00"})");
  auto& town = *data.Town;
  EXPECT_EQ(town.Name.Value(), "Lantern Lake");
  EXPECT_EQ(town.FieldPoint, 9);
  EXPECT_EQ(town.TownDayNightState, Kivra::TownDayNightState::NightAlways);
  EXPECT_EQ(town.ChatGroupState, Kivra::ChatGroupState::On);
  EXPECT_EQ(town.RoadShop->Capacity(), 3);
  EXPECT_EQ(town.TownCreatedAt, engine::DateTime(2024, 1, 31, 8));
  // This static call reads the current town of the DataManager, not the local reference.
  EXPECT_THAT(TownData::NowTowOpenSite(), ElementsAre(4, 5));
  // Puts a new TownData in place, so the reference town must not be used from here on. The sites
  // of the old town must not linger.
  Enter(kHome);
  EXPECT_THAT(TownData::NowTowOpenSite(), IsEmpty());
}

TEST_F(TownDataTest, ItsOwnerBecomesAFriendAndNoLongerIsOne) {
  Enter(kHome + 1, R"({"AvatarRelation": "Follower"})");
  auto& town = *data.Town;
  auto relation = [&] { return static_cast<int>(town.AvatarRelation.Value()); };
  // The relation works like a sum of flags: follower is 2, and friend adds 1, which makes 3.
  // Ending the friendship takes the 1 away and leaves 2, whatever the second argument says.
  town.ChangeSocialRelation(true, 3, 50, {});
  EXPECT_EQ(relation(), 3) << "friend and follower";
  EXPECT_EQ(town.FavorPoint, 50);
  town.ChangeSocialRelation(false, 0, 0, {});
  EXPECT_EQ(relation(), 2);
  // The 0 passed on ending the friendship does not overwrite the points.
  EXPECT_EQ(town.FavorPoint, 50);
}

TEST_F(TownDataTest, OutdoorsIsWhereNoRoomIs) {
  WorldSceneData scene;
  // The middle number decides: 0 means outdoors, even though the type names a house and the last
  // number is set.
  scene.InteriorID = {IdentifierType::HouseInterior, 0, 5};
  EXPECT_TRUE(scene.IsOutdoor());
  scene.InteriorID.id = 1;
  EXPECT_FALSE(scene.IsOutdoor());
}

// -- Animals and things on the ground -------------------------------------------------------------

TEST_F(TownDataTest, AWildAnimalComesAtItsTimeToWhoIsFarEnough) {
  tables.Set("Animal", R"({"3": {"LevLimit": 10}})");
  auto record = RecordOf<Kivra::Animal>(R"({"AnimalNo": 5, "AnimalRef": 3})");
  record->SetCreatedAt(Now().AddMinutes(1));
  AnimalData animal(*record);
  EXPECT_EQ(animal.InstanceID, (InstanceID{IdentifierType::Animal, 5}));
  EXPECT_EQ(animal.SlotID, -1);
  data.Resident = std::make_shared<ResidentData>();
  data.Resident->Level = 10;
  // The level limit of 10 is met, so it is the creation time, a minute ahead, that holds the
  // animal back.
  EXPECT_EQ(animal.State(), AnimalData::AnimalState::NotYet);
  // Half a second more than the minute, so that the time has surely come.
  engine::Scenes::Run(60.5);
  EXPECT_EQ(animal.State(), AnimalData::AnimalState::Normal);
  data.Resident->Level = 9;
  // The state is worked out anew when asked, so a lower level hides the animal again.
  EXPECT_EQ(animal.State(), AnimalData::AnimalState::NotYet);
}

TEST_F(TownDataTest, ShellfishAndTreasureLieOnFieldSlots) {
  tables.Set("Shellfish", R"({"1000": {}, "1001": {}})");
  tables.Set("TreasureBox", R"({"2": {}})");
  auto* object = engine::SceneObject::New("Slot");
  object->SetPosition({3, 0, 4});
  data.FieldSlots[6] = object->AddComponent<FieldSlot>();

  auto record = RecordOf<Kivra::Shellfish>(R"({"ShellfishNo": 1001})");
  record->SetCreatedAt(Now().AddMinutes(1));
  ShellfishData shellfish(*record);
  // Number 1001 leads to design 1000, although the table has a design 1001 as well.
  EXPECT_EQ(shellfish.ShellfishRef->ID(), 1000);
  EXPECT_EQ(shellfish.State(), ShellfishData::ShellfishState::NotYet);
  shellfish.SetSlot(6);
  // The grid takes x and z of the slot's position and leaves out the height: (3, 0, 4) becomes (3,
  // 4).
  EXPECT_EQ(shellfish.GridPos, GridPos(3, 4));
  shellfish.SetSlot(7);
  EXPECT_EQ(shellfish.GridPos, GridPos(3, 4)) << "there is no such slot";
  // The number of an unknown slot is kept, but the place does not change.
  EXPECT_EQ(shellfish.SlotID, 7);
  engine::Scenes::Run(60.5);
  EXPECT_EQ(shellfish.State(), ShellfishData::ShellfishState::Normal);

  auto box = RecordOf<Kivra::TreasureBoxNew>(R"({"TreasureBoxRef": 2, "State": "Opened"})");
  EXPECT_EQ(TreasureBoxData(*box, 6).GridPos, GridPos(3, 4));
  EXPECT_EQ(TreasureBoxData(*box, 6).InstanceID, (InstanceID{IdentifierType::TreasureBox, 2}));
  object->DestroyNow();
  // FieldSlots still has an entry for 6, but its component has been destroyed. New data must
  // notice this and stay at the origin.
  EXPECT_EQ(TreasureBoxData(*box, 6).GridPos, GridPos(0, 0)) << "the slot is gone";
  EXPECT_EQ(TreasureBoxData(*box, 6).TreasureBoxState, Kivra::TreasureBoxNewState::Opened);
}

TEST_F(TownDataTest, DecorationsAreTilesOrThings) {
  struct {
    const char* type;
    bool isTile;
  } cases[] = {{"Prop", false}, {"FloorTile", true}, {"Deco", false},
               {"Fence", true}, {"Waterway", true},  {"NamePlate", false}};
  for (auto& c : cases) {
    // The format call turns doubled braces into single ones and fills in the type, so design 1
    // changes its type in each round.
    tables.Set("Artifact", fmt::format(R"({{"1": {{"Type": "{}"}}}})", c.type));
    ArtifactData artifact;
    artifact.Set(1, 1, 1);
    EXPECT_EQ(artifact.IsKindOfTile, c.isTile) << c.type;
  }
}

TEST_F(TownDataTest, ASiteStandsForItsFieldSlot) {
  tables.Set("Site", R"({"31": {}})");
  // The table is set first, as the site looks up design 31 by ReferenceID. ID becomes the slot's
  // number.
  SiteData site(*RecordOf<Kivra::Blueprint::FieldSlot>(R"({"ID": 12, "ReferenceID": 31})"));
  EXPECT_EQ(site.SlotId, 12);
  EXPECT_EQ(site.SiteRef->ID(), 31);
}

}  // namespace
