/*
 * Checks how DataHelper::GetNpcTown fills a TownBag from a preset and the design tables. Furnish
 * turns a JSON list of collections into the preset's bytes, writes them to a temporary folder,
 * makes that folder the GameData archive and hands back the filled bag. The tests then compare the
 * bag's fields as JSON text, or read the complaints raised on the way. The archive is global, so
 * the fixture has to clear it when a test ends.
 */
#include "game/data/town/NpcTown.h"

#include "engine/platform/files/Files.h"
#include "engine/scene/Resources.h"
#include "engine/thrift/Json.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/map/Preset.h"
#include "schema/wire/BeautyShop.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/NamePlate.h"
#include "schema/wire/Ranch.h"
#include "tests/game/data/town/TownTest.h"
#include "tests/support/TemporaryFolder.h"

#include <nlohmann/json.hpp>

namespace {

using testing::ElementsAre;

class NpcTownTest : public TownTest {
 protected:
  // A destructor's body runs before the members are destroyed, so the archive lets go of the
  // folder while the folder still exists. The next test also starts without a preset.
  ~NpcTownTest() override { ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, nullptr); }

  // Returns the town's bag after these collections have been added to it.
  std::shared_ptr<Kivra::TownBag> Furnish(std::string_view collections, std::string_view bag = "{}") {
    // Doubled braces come out of fmt as single ones, and collections has to be a JSON list by
    // itself.
    auto preset = RecordOf<CData::NpcTownData>(fmt::format(R"({{"ObjectCollections": {}}})", collections));
    std::string bytes;
    ProtocolSerializerFactory::Create()->Serialize(bytes, *preset);
    // A second call in the same test overwrites the preset, and the folder is opened again after
    // the write.
    engine::Files::Write(folder.Path() + "/Presets/NpcTownData.bytes", bytes);
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, engine::AssetSource::OpenFolder(folder.Path()));
    auto result = RecordOf<Kivra::TownBag>(bag);
    DataHelper::GetNpcTown(*result);
    return result;
  }
  // Returns a field of the bag as JSON, or "null" if the bag does not have it.
  static std::string Field(const Kivra::TownBag& bag, const char* name) {
    // The dump is compared as text, so expected values need the same key order and no spaces
    // between tokens.
    auto json = engine::thrift::ToJson(bag);
    return json.contains(name) ? json[name].dump() : "null";
  }

  TemporaryFolder folder;
  // Ref 1 is the only designed one in the first five tables, so 98 and 99 can serve as Refs that
  // nobody has designed. The ExtName of Npc 2007 is what the resident's Nickname has to be.
  DesignTables tables{{"Artifact", R"({"1": {}})"},
                      {"BeautyShop", R"({"1": {}})"},
                      {"Facility", R"({"1": {}})"},
                      {"Shop", R"({"1": {}})"},
                      {"Specialty", R"({"1": {}})"},
                      {"Npc", R"({"2007": {}})"},
                      {"L10N.Npc", R"({"2007": {"ExtName": "Old Pim"}})"}};
};

// Each case puts one object into one collection and names the field where it has to turn up. In
// the lists Id becomes the object's number, and Direction 2 reads East. SubData 50 becomes the
// ItemRef of a factory's product, but the CropRef of a farm. The last case spells its key with a
// small letter, and nothing may come of it.
TEST_F(NpcTownTest, IsFurnishedFromThePreset) {
  // Takes the place of the @ in the expected results, since all placed objects share it.
  const char* kPlaced = R"("TownRef":1,"Pos":{"X":3,"Y":-4})";
  struct {
    const char *key, *object, *field, *result;
  } cases[] = {
      {"Factory", R"("SubData": 50)", "FactoryList",
       R"([{"FactoryNo":7,"FactoryRef":1,@,"Direction":"East","State":"Normal","ProductList":[{"ProductNo":0,"ItemRef":50,"FinishAt":"9999-12-31T23:59:59.9999999","State":"Hold"}]}])"},
      {"FieldDeco", "", "FieldDecoList", R"([{"FieldDecoNo":7,"ArtifactRef":1,@,"Direction":"East"}])"},
      {"NamePlate", "", "NamePlateList", R"([{"NamePlateNo":7,"ArtifactRef":1,@,"Direction":"East"}])"},
      {"Tree", "", "TreeList", R"([{"TreeNo":7,"TreeRef":1,@,"State":"Growing","FruitAt":"2025-12-31T12:00:00"}])"},
      {"Farm", R"("SubData": 50)", "FarmList",
       R"([{"FarmNo":7,"FarmRef":1,@,"CropRef":50,"GrowAt":"2025-12-31T12:00:00"}])"},
      {"WareHouse", "", "WareHouseList", R"([{"WareHouseNo":7,"WareHouseRef":1,@,"Direction":"East"}])"},
      {"BeautyShop", "", "BeautyShop", R"({"BeautyShopRef":1,@,"Direction":"East","State":"Normal"})"},
      {"Aquarium", "", "Aquarium", R"({"AquariumRef":1,@,"Direction":"East","State":"Normal"})"},
      {"Facility", "", "FacilityList",
       R"([{"FacilityNo":7,"FacilityRef":1,@,"Direction":"East","State":"Normal","BuildAt":"2026-01-01T11:59:00"}])"},
      {"Shop", "", "ShopList", R"([{"ShopNo":7,"ShopRef":1,@,"Direction":"East"}])"},
      {"SpecialtyMaker", "", "SpecialtyMakerList", R"([{"SpecialtyMakerNo":7,"SpecialtyRef":1,@,"Direction":"East"}])"},
      {"factory", "", "FactoryList", "null"},
  };
  for (auto& c : cases) {
    // The comma is written only if the case adds members, or the JSON would end in a stray one.
    // For Farm the object ends in "Direction": 2, "SubData": 50.
    auto bag = Furnish(fmt::format(
        R"([{{"Key": "{}", "Objects": [{{"Id": 7, "Ref": 1, "Pos": {{"X": 3, "Y": -4}}, "Direction": 2{}{}}}]}}])",
        c.key, *c.object ? ", " : "", c.object));
    std::string expected = c.result;
    // The last case has no @, and replace would throw for npos.
    if (auto at = expected.find('@'); at != std::string::npos) expected.replace(at, 1, kPlaced);
    EXPECT_EQ(Field(*bag, c.field), expected) << c.key;
  }
}

TEST_F(NpcTownTest, BelongsToNobody) {
  auto bag = Furnish("[]", R"({"Resident": {"AvatarId": 5, "FameRef": 3}, "FieldPoint": 8})");
  // AvatarId 5 gives way to -1, while FameRef 3 survives: the resident is changed in part, not
  // replaced.
  EXPECT_EQ(Field(*bag, "Resident"), R"({"AvatarId":-1,"Nickname":"Old Pim","LevelPoint":60,"FameRef":3})");
  EXPECT_EQ(Field(*bag, "Relation"), R"("NpcTown")");
  EXPECT_EQ(bag->FieldPoint(), 8) << "the rest is the server's";
  // A bag without a resident gets one, with the same values but no FameRef.
  EXPECT_EQ(Field(*Furnish("[]"), "Resident"), R"({"AvatarId":-1,"Nickname":"Old Pim","LevelPoint":60})");
}

TEST_F(NpcTownTest, AnimalsLiveOnTheirRanches) {
  const char* ranches = R"({"Key": "Ranch", "Objects": [{"Id": 1}, {"Id": 2}]})";
  // Joins the animals' numbers into one string per ranch, which stays unambiguous as long as they
  // have one digit.
  auto animalsOf = [](const Kivra::TownBag& bag) {
    std::vector<std::string> animals;
    for (const auto& ranch : bag.RanchList()) {
      animals.emplace_back();
      for (const auto& animal : ranch->LivestockList()) animals.back() += std::to_string(animal->LivestockNo());
    }
    return animals;
  };
  // The livestock text lands inside the list after the ranches, so it brings its own leading comma
  // or is empty.
  auto furnish = [&](std::string_view livestock) { return Furnish(fmt::format("[{}{}]", ranches, livestock)); };
  // SubData is the number of the ranch: 4 and 6 go to ranch 1, and 5 goes to ranch 2. There is no
  // ranch 3, so animal 7 turns up nowhere.
  EXPECT_THAT(animalsOf(*furnish(R"(, {"Key": "Livestock", "Objects": [
                  {"Id": 4, "SubData": 1}, {"Id": 5, "SubData": 2}, {"Id": 6, "SubData": 1}, {"Id": 7, "SubData": 3}]})")),
              ElementsAre("46", "5"));
  EXPECT_THAT(animalsOf(*furnish("")), ElementsAre("", ""));
}

TEST_F(NpcTownTest, TheHouseIsFurnishedOnceItStands) {
  const char* kRoom =
      R"({"Key": "HouseDeco", "Objects": [{"Id": 5, "Ref": 6, "Pos": {"X": 1, "Y": 2}, "Direction": 1, "SubData": 15}]},
                         {"Key": "Linoleum", "Objects": [{"Id": 1, "Ref": 8}]}, {"Key": "WallPaper", "Objects": [{"Id": 2, "Ref": 9}]},
                         {"Key": "Partition", "Objects": [{"Id": 3, "Ref": 10}]})";
  // Two houses are designed and the bag already has a third, but only the first of the preset,
  // with HouseRef 4, may remain.
  auto bag = Furnish(fmt::format(R"([{{"Key": "House", "Objects": [{{"Ref": 4}}, {{"Ref": 5}}]}}, {}])", kRoom),
                     R"({"House": [{"HouseRef": 99}]})");
  // SubData 15 becomes the Z of a piece of decoration. For wallpaper, linoleum and partitions, Id
  // becomes the SlotNo.
  EXPECT_EQ(Field(*bag, "House"),
            R"([{"HouseRef":4,"TownRef":1,"Pos":{"X":0,"Y":0},"Direction":"Undefined",)"
            R"("DecoItemList":[{"ItemNo":5,"ItemRef":6,"Pos":{"X":1,"Y":2,"Z":15},"Direction":"South"}],)"
            R"("WallPaperList":[{"SlotNo":2,"FurnitureRef":9}],"LinoleumList":[{"SlotNo":1,"FurnitureRef":8}],)"
            R"("PartitionList":[{"SlotNo":3,"FurnitureRef":10}]}])");
  // The same four collections without a house, each with one piece, give four complaints.
  Furnish(fmt::format("[{}]", kRoom));
  EXPECT_EQ(TakeComplaints().size(), 4u) << "there is no house at all";
}

TEST_F(NpcTownTest, LeavesOutWhatNobodyHasDesigned) {
  // Ref 99 is used by a name plate and by the only field decoration, and 98 by the beauty shop, so
  // that the complaints can be told apart.
  auto bag = Furnish(R"([{"Key": "NamePlate", "Objects": [{"Id": 1, "Ref": 99}, {"Id": 2, "Ref": 1}]},
                         {"Key": "FieldDeco", "Objects": [{"Id": 1, "Ref": 99}]},
                         {"Key": "BeautyShop", "Objects": [{"Id": 1, "Ref": 98}]},
                         {"Key": "Aquarium", "Objects": []}, {"Key": "Site", "OpenedSiteDic": {"2": {"FieldSlotRefs": [3]}}}])",
                     R"({"BeautyShop": {"BeautyShopRef": 5}, "SiteDic": {"1": {"FieldSlotRefs": [1]}}})");
  EXPECT_EQ(bag->NamePlateList().size(), 1u);
  EXPECT_EQ(bag->BeautyShop()->BeautyShopRef(), 5) << "the server's stays";
  // The preset's sites replace those of the bag; a merge would have kept site 1.
  EXPECT_EQ(Field(*bag, "SiteDic"), R"({"2":{"FieldSlotRefs":[3]}})");
  // ElementsAre also fixes the number and order: 99 occurs twice but is reported once, and the
  // empty Aquarium causes no complaint.
  EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr("ArtifactRef is invalid. ArtifactRef :99"),
                                            testing::HasSubstr("ShopRef is invalid. ShopRef:98")));
}

TEST_F(NpcTownTest, ThePresetHasToBeThere) {
  // Furnish is not called here, so no archive with a preset has been set.
  Kivra::TownBag bag;
  EXPECT_THROW(DataHelper::GetNpcTown(bag), std::runtime_error);
}

}  // namespace
