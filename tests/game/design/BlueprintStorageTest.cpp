/*
 * Checks the stores of design records, texts and constants, both when they load from asset files
 * and when they answer lookups. The loading tests point the global archive and resources at a test
 * world and call Load() themselves, while the other tests fill the same stores from short pieces
 * of JSON through a DesignTables object. That object has to live as long as the lookups, because
 * its destructor empties the stores. The stores and the current language are shared by all tests,
 * so whatever a test changes there must be put back. Messages expected in the log are fetched with
 * TakeComplaints(), and each call returns those since the call before.
 */
#include "game/design/BlueprintStorage.h"

#include "engine/scene/Resources.h"
#include "engine/scene/TextAsset.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/AppBlueprintStorage.h"
#include "game/design/BlueprintExtensions.h"
#include "game/text/Locale.h"
#include "schema/design/Avatar.h"
#include "schema/design/Building.h"
#include "schema/design/Constant.h"
#include "schema/design/Crop.h"
#include "schema/design/Guide.h"
#include "schema/design/Level.h"
#include "schema/design/Order.h"
#include "schema/design/Specialty.h"
#include "schema/design/Ticket.h"
#include "schema/text/Interface.h"
#include "schema/text/Item.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"

#include <gmock/gmock.h>

namespace {

using namespace Kivra::Blueprint;
using testing::ElementsAre;
using testing::HasSubstr;

class BlueprintStorageTest : public engine::EngineTest {
 protected:
  BlueprintStorage& storage = BlueprintStorage::Instance();
};

// -- loading -------------------------------------------------------------------------------------

class LoadingTest : public BlueprintStorageTest {
 protected:
  // The member world is initialised before this body runs, although it is declared further down.
  // The archive and engine::Resources both get the same source, and this must happen before a test
  // calls Load().
  LoadingTest() {
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, world);
    engine::Resources::SetLocal(world);
  }
  ~LoadingTest() override {
    // The temporary dies at the semicolon, so the stores are already empty when the lines below
    // run. A named variable would empty them only at the end of the destructor.
    DesignTables();  // empties the stores when it is destroyed
    Locale::Current().SetLanguage(Language::en);
    // The body of the destructor runs before the members are destroyed, so the global settings let
    // go of world while it still exists.
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, nullptr);
    engine::Resources::SetLocal(nullptr);
  }

  std::shared_ptr<engine::AssetSource> world = DesignTables::OpenWorld();
};

TEST_F(LoadingTest, ReadsTheWholeWorld) {
  EXPECT_EQ(storage.GetUIString("OK", "fine"), "fine") << "nothing is loaded yet";
  EXPECT_FALSE(storage.Tables.Crop->Item(1)) << "empty, but there";

  storage.Load();
  EXPECT_TRUE(storage.IsLoaded());
  ASSERT_FALSE(storage.Tables.Crop->Records().empty());
  // This record is kept across Reset() below, to be compared with the one that the second Load()
  // creates.
  auto crop = storage.Tables.Crop->Records().begin()->second;
  EXPECT_FALSE(BlueprintExtensions::L10N(crop)->ExtName().empty());
  EXPECT_GT(BlueprintStorage::Const.MaxLetterCount, 0);
  EXPECT_FALSE(storage.Tables.BoardCost->Records().empty()) << "from the file BoardOrderCost";
  // The list must have one entry for each record of the table, with none left out or merged.
  EXPECT_EQ(storage.GetBoardCostList().size(), storage.Tables.BoardCost->Records().size());

  storage.Reset();
  EXPECT_FALSE(storage.IsLoaded());
  storage.Load();
  // This compares the objects and not their contents: loading again must build a new record under
  // the same ID instead of handing out the old one.
  EXPECT_NE(storage.Tables.Crop->Item(crop->ID()), crop);
  EXPECT_EQ(storage.Tables.Crop->Item(crop->ID())->Name(), crop->Name()) << "the old record is as it was";
}

TEST_F(LoadingTest, TellsWhichTableIsDamaged) {
  // Replaces one text table with two bytes that cannot be read as a table. The other files stay
  // good, so the one complaint must name exactly this path.
  world->Put("Blueprints/en/Town.l10n.bytes", std::make_shared<engine::TextAsset>("\x1B\x7F"));
  EXPECT_THROW(storage.Load(), std::runtime_error);
  EXPECT_FALSE(storage.IsLoaded());
  EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Blueprints/en/Town.l10n.bytes")));

  // A missing folder is noticed by Load() and not when it is opened. Every table is absent here,
  // yet only one complaint is allowed, so loading has to stop at the first file. Only the archive
  // is exchanged, while engine::Resources keeps world, which shows that the tables are read
  // through the archive.
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, engine::AssetSource::OpenFolder("nowhere"));
  EXPECT_THROW(storage.Load(), std::runtime_error);
  EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Blueprints/Achievement.bytes: there is no such file")));
}

TEST_F(LoadingTest, ReadsTheTextsOfTheApplicationInAllLanguages) {
  auto& application = AppBlueprintStorage::Instance();
  // Before Load() a system string is empty. Once tables are there, an unknown key comes back as
  // the key itself, as FindsTexts shows.
  EXPECT_EQ(application.GetSystemString("Retry"), "");
  EXPECT_EQ(application.GetUIString("Retry", "again"), "again");
  application.Load();
  EXPECT_TRUE(application.IsLoaded());
  EXPECT_EQ(application.Tables.L10N.size(), 5u);
}

// -- texts ---------------------------------------------------------------------------------------

TEST_F(BlueprintStorageTest, FindsTexts) {
  // The name decides which store is filled: UIString belongs to BlueprintStorage, AppUIString and
  // SystemString to AppBlueprintStorage.
  DesignTables tables{{"L10N.UIString", R"({"OK": "Fine"})"},
                      {"L10N.AppUIString", R"({"Start": "Touch to start"})"},
                      {"L10N.SystemString", R"({"Offline": "No connection"})"}};
  EXPECT_EQ(storage.GetUIString("OK", "yes"), "Fine");
  // A missing key with a fallback is no error and gives the fallback. Without one, the key itself
  // is returned and a complaint is logged. The list below has a single entry, which proves that
  // this call stayed silent.
  EXPECT_EQ(storage.GetUIString("Cancel", "no"), "no");
  EXPECT_EQ(storage.GetUIString("Cancel"), "Cancel");
  EXPECT_THAT(TakeComplaints(), ElementsAre("Invalid String ID=Cancel"));

  auto& application = AppBlueprintStorage::Instance();
  EXPECT_EQ(application.GetUIString("Start", "go"), "Touch to start");
  EXPECT_EQ(application.GetUIString("Stop", "halt"), "halt");
  EXPECT_EQ(application.GetUIString("Stop"), "Stop");
  EXPECT_EQ(application.GetSystemString("Offline"), "No connection");
  EXPECT_EQ(application.GetSystemString("Busy"), "Busy");
  EXPECT_THAT(TakeComplaints(), ElementsAre("Undefined AppString: Stop", "Undefined System String: Busy"));

  Locale::Current().SetLanguage(Language::th);
  EXPECT_EQ(application.GetUIString("Start", "go"), "Start") << "in a language without tables, always the key";
  EXPECT_THAT(TakeComplaints(), ElementsAre("Unsupported Language: th"));
  // The language is shared with later tests. A failed EXPECT does not end the test, so this line
  // is reached even then.
  Locale::Current().SetLanguage(Language::en);
}

TEST_F(BlueprintStorageTest, RecordsHaveTexts) {
  DesignTables tables{{"Crop", R"({"50001": {}, "50002": {}})"}, {"L10N.Crop", R"({"50001": {"ExtName": "Carrot"}})"}};
  // Three cases: a record with a text, a record without one, and an ID without a record. In the
  // last case Item() returns null, and L10N() must still give an object whose ExtName() is empty,
  // so that callers need no check.
  EXPECT_EQ(BlueprintExtensions::L10N(storage.Tables.Crop->Item(50001))->ExtName(), "Carrot");
  EXPECT_EQ(BlueprintExtensions::L10N(storage.Tables.Crop->Item(50002))->ExtName(), "");
  EXPECT_EQ(BlueprintExtensions::L10N(storage.Tables.Crop->Item(50003))->ExtName(), "");
}

// -- constants -----------------------------------------------------------------------------------

TEST_F(BlueprintStorageTest, ReadsConstantsOnce) {
  // Constants are stored as strings. Spaces around a number and a leading plus sign are accepted,
  // and dates have the month first.
  DesignTables tables{{"Constant", R"({"GameFriendCountMax": " +12 ", "RoadShopMinPriceRatio": "1.5",
                                       "EventQuestOccurCheckCycle": "03/31/2026 08:30:00"})"}};
  EXPECT_EQ(storage.GetConstantInt(ConstantType::GameFriendCountMax), 12);
  EXPECT_EQ(storage.GetConstantFloat(ConstantType::RoadShopMinPriceRatio), 1.5f);
  EXPECT_EQ(storage.GetConstantDateTime(ConstantType::EventQuestOccurCheckCycle), engine::DateTime(2026, 3, 31, 8, 30));
  // The record is changed behind the storage's back. The value that was read first, 12, stays
  // until the cache is cleared, and only then does 13 appear.
  storage.Tables.Constant->Item(ConstantType::GameFriendCountMax)->SetValue("13");
  EXPECT_EQ(storage.GetConstantInt(ConstantType::GameFriendCountMax), 12);
  storage.ClearConstantCache();
  EXPECT_EQ(storage.GetConstantInt(ConstantType::GameFriendCountMax), 13);

  // The text "1.5" is not cut down to 1 but gives 0 and a complaint. It has been read as a float
  // above, and that result must not serve the integer lookup.
  EXPECT_EQ(storage.GetConstantInt(ConstantType::RoadShopMinPriceRatio), 0);
  EXPECT_EQ(storage.GetConstantInt(ConstantType::BingoPlayTimeMinute), 0);
  EXPECT_THAT(TakeComplaints(), ElementsAre("Constant RoadShopMinPriceRatio is not valid ingeter string:",
                                            "Constant BingoPlayTimeMinute is not found."));
  EXPECT_EQ(storage.GetConstantFloat(ConstantType::BingoPlayTimeMinute), 0);
  // The value is "13" by now, which is no date, so the result is a default DateTime.
  EXPECT_EQ(storage.GetConstantDateTime(ConstantType::GameFriendCountMax), engine::DateTime());
}

TEST_F(BlueprintStorageTest, KeepsWhatCountersAskForInEveryFrame) {
  DesignTables tables{{"Landmark", R"({"3": {"TownID": 1}, "2": {"TownID": 7, "Game": "Ladder"}})"}};
  EXPECT_EQ(BlueprintStorage::Const.LetterCoolTime, engine::TimeSpan::FromMinutes(30));
  EXPECT_EQ(BlueprintStorage::Const.FeedCoolTime, engine::TimeSpan::FromHours(2));
  EXPECT_EQ(BlueprintStorage::Const.MaxHandCount, 5);
  EXPECT_EQ(BlueprintStorage::Const.TownRefID_LadderGame, 1);
  BlueprintTables empty;
  // The constants are carried over so that SetTables() fails for want of a landmark and not of a
  // constant. After the failure the storage must not count as loaded.
  empty.Constant = storage.Tables.Constant;
  EXPECT_THROW(storage.SetTables(empty), std::runtime_error) << "no town has the ladder game";
  EXPECT_FALSE(storage.IsLoaded());
}

// -- lookups -------------------------------------------------------------------------------------

TEST_F(BlueprintStorageTest, KnowsWhenRanchesAndFactoriesOpen) {
  DesignTables tables{
      {"Ranch", R"({"1": {"LevLimit2": 5, "Price2": 200, "LevLimit3": 10, "CrystalPrice3": 30}, "2": {}})"},
      {"Factory", R"({"1": {"LevLimit1": 3, "Price1": 50, "LevLimit2": 8, "Price2": 70},
                      "2": {"LevLimit2": 8, "Price2": 70, "CrystalPrice2": 30}})"}};
  // Writes all steps into one string, such as "5:200coins 10:30crystals ", so that one comparison
  // covers their number, order, cost and currency.
  auto text = [](auto& steps) {
    std::string all;
    for (auto& step : steps) {
      all += std::to_string(step.level) + ":" + std::to_string(step.cost) + (step.isCrystal ? "crystals " : "coins ");
    }
    return all;
  };
  EXPECT_EQ(text(storage.GetRanchOpenValue(1)), "5:200coins 10:30crystals ");
  EXPECT_EQ(text(storage.GetRanchOpenValue(2)), "");
  // An unknown ID gives an empty list, just like a ranch without any steps.
  EXPECT_EQ(text(storage.GetRanchOpenValue(99)), "");
  EXPECT_EQ(text(storage.GetFactoryOpenValue(1)), "3:50coins 8:70coins ");
  // This step has a price of 70 coins and one of 30 crystals. The crystals win, and only one step
  // results.
  EXPECT_EQ(text(storage.GetFactoryOpenValue(2)), "8:30crystals ");
}

TEST_F(BlueprintStorageTest, KnowsTheNextWarehouseAndSpecialty) {
  DesignTables tables{{"WareHouse", R"({"1": {"Grade": 2, "Type": "Barn"}, "2": {"Grade": 2, "Type": "Silo"},
                                        "3": {"Grade": 2, "Type": "Barn"}})"},
                      {"Specialty", R"({"10": {"GroupID": 1, "Grade": 1, "Level": 1},
                                        "11": {"GroupID": 1, "Grade": 1, "Level": 2},
                                        "12": {"GroupID": 1, "Grade": 1, "Level": 3},
                                        "20": {"GroupID": 2, "Grade": 2, "Level": 1},
                                        "13": {"GroupID": 1, "Grade": 2, "Level": 1}})"}};
  // The second argument is the present grade, so grade 2 is sought. Records 1 and 3 are both barns
  // of that grade, and the later one is returned. With true, a silo is sought instead.
  EXPECT_EQ(storage.GetNextWarehouse(false, 1)->ID(), 3);
  EXPECT_EQ(storage.GetNextWarehouse(true, 1)->ID(), 2);
  EXPECT_FALSE(storage.GetNextWarehouse(true, 2));

  // The arguments are group, level and grade. From level 2 of grade 1 the next is level 3, record
  // 12. At level 3 nothing follows within the grade, although grade 2 exists.
  EXPECT_EQ(storage.GetNextLevelSpecialty(1, 2, 1)->ID(), 12);
  EXPECT_FALSE(storage.GetNextLevelSpecialty(1, 3, 1));
  EXPECT_FALSE(storage.GetNextGradeSpecialty(1, 2, 1)) << "the grade has a level left";
  // Level 3 is the last of grade 1, so the first level of grade 2 follows. Record 20 has that
  // grade and level too, but belongs to another group.
  EXPECT_EQ(storage.GetNextGradeSpecialty(1, 3, 1)->ID(), 13);
  EXPECT_FALSE(storage.GetNextGradeSpecialty(1, 3, 2));
}

TEST_F(BlueprintStorageTest, KnowsWhatALevelPermits) {
  DesignTables tables{{"ActionPermit", R"({"1": {"Action": "Fishing", "Param": 2, "Level": 9},
                                           "2": {"Action": "Fishing", "Param": 1, "Level": 4}})"},
                      {"Token", R"({"1": {"Type": "Lemur"}})"}};
  // Without a parameter the answer is 9 from record 1, not the lower level 4 of record 2. With a
  // parameter it must match exactly: 3 finds nothing rather than the nearest record.
  EXPECT_EQ(storage.GetActionPermitLevel(PermitActionType::Fishing), 9);
  EXPECT_EQ(storage.GetActionPermit(PermitActionType::Fishing, 1)->Level(), 4);
  EXPECT_FALSE(storage.GetActionPermit(PermitActionType::Fishing, 3));
  EXPECT_EQ(storage.GetTokenByType(TokenType::Lemur)->ID(), 1);
  EXPECT_FALSE(storage.GetTokenByType(TokenType::TreeWater));
}

TEST_F(BlueprintStorageTest, FindsFaces) {
  DesignTables tables{{"FacialExpr", R"({"1": {"ExprID": "Smile", "Name": "Fox", "ReferenceID": 2},
                                         "2": {"ExprID": "Smile", "Name": "Base"},
                                         "3": {"ExprID": "Cry", "Name": "Fox", "ReferenceID": 4}})"}};
  // The name is tried first, and then the record named Base for the same expression. Owl therefore
  // gets record 2 for Smile but nothing for Cry, which has no Base. Fox gets its own record 1, not
  // record 2 that it refers to.
  EXPECT_EQ(storage.GetFacialExpr("Smile", "Fox")->ID(), 1);
  EXPECT_EQ(storage.GetFacialExpr("Smile", "Owl")->ID(), 2);
  EXPECT_FALSE(storage.GetFacialExpr("Cry", "Owl"));
  EXPECT_FALSE(storage.GetFacialExpr("Yawn", "Fox"));
  // An expression and a name together form the key, so a second record with the same pair is
  // rejected when the table is set.
  EXPECT_THROW(
      tables.Set("FacialExpr", R"({"1": {"ExprID": "Cry", "Name": "a"}, "2": {"ExprID": "Cry", "Name": "a"}})"),
      std::invalid_argument);
}

TEST_F(BlueprintStorageTest, FindsPagesForLanguageAndCountry) {
  DesignTables tables{{"Url", R"({"1": {"Type": "TOS", "Languages": ["EN"], "Countries": ["jp"], "URL": "english"},
                                  "2": {"Type": "TOS", "Countries": ["JP", "us"], "URL": "by country"},
                                  "3": {"Type": "Trade", "Languages": ["ja"], "URL": "japanese"}})"}};
  // Letter case does not matter: "EN" matches en and "JP" matches jp. A matching language is
  // enough, so en in de gets record 1 although that lists only jp. For ja in jp, record 1 fails on
  // its language despite the country, and record 2, which lists no languages, matches by country.
  struct {
    UrlType type;
    const char *language, *country, *url;
  } cases[] = {{UrlType::TOS, "en", "de", "english"},
               {UrlType::TOS, "ja", "jp", "by country"},
               {UrlType::TOS, "ja", "de", ""},
               {UrlType::Trade, "en", "us", ""}};
  for (auto& c : cases) EXPECT_EQ(storage.FindUrl(c.type, c.language, c.country), c.url) << c.language << c.country;
  EXPECT_EQ(storage.FindUrllanguage(UrlType::TOS, "ja"), "");
  // Unlike FindUrl(), which returned an empty string for a Trade page in English, GetUrl() settles
  // for a page in another language.
  EXPECT_EQ(storage.GetUrl(UrlType::Trade), "japanese") << "better than none";
  EXPECT_EQ(storage.GetUrlFirstlange(UrlType::TOS), "english");
  // Record 1 now has an empty language list and still names jp, yet the answer is record 2, whose
  // JSON gives no list.
  storage.Tables.Url->Item(1)->SetLanguages({});
  EXPECT_EQ(storage.FindUrl(UrlType::TOS, "xx", "jp"), "by country") << "for no language at all";
}

}  // namespace
