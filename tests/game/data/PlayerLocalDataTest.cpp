/*
 * Checks how typed player settings are written to the device's preferences and read back.
 * PlayerLocalData keeps each value under its key's name, and the tests look into the store
 * directly to pin the format. Text that does not fit the requested type yields the default, and
 * unusable times are also removed. The store is shared, so the fixture clears it before and after
 * each test.
 */
#include "game/data/local/PlayerLocalData.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/files/Preferences.h"
#include "game/core/GameManager.h"
#include "game/data/AccountInfo.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"

#include <gmock/gmock.h>

namespace {

using Key = PlayerLocalData::Key;
using engine::DateTime;
using engine::Preferences;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

class PlayerLocalDataTest : public engine::EngineTest {
 protected:
  PlayerLocalDataTest() { store.Clear(); }
  ~PlayerLocalDataTest() override { store.Clear(); }

  Preferences& store = Preferences::Instance();
  PlayerLocalData local;
};

TEST_F(PlayerLocalDataTest, KeepsEveryKindOfValueUnderItsKeysName) {
  local.Set(Key::Setting_Music, true);
  local.Set(Key::Chance_BarnCount, 3);
  // 2 to the power of 40 does not fit into 32 bits, and such wide numbers are kept as text.
  local.Set(Key::AvatarLoc_BuildingID, std::int64_t{1} << 40);
  local.Set(Key::AvatarLoc_Angle, 22.5f);
  local.Set(Key::Setting_Locale, "ja");
  local.Set(Key::AvatarLoc_Position, engine::Vector2{1.5f, 2.25f});
  EXPECT_EQ(store.GetInt("Setting_Music"), 1);
  EXPECT_EQ(store.GetString("AvatarLoc_BuildingID"), "1099511627776");
  EXPECT_EQ(store.GetString("AvatarLoc_Position"), "1.5,2.25");

  EXPECT_TRUE(local.Get(Key::Setting_Music, false));
  EXPECT_EQ(local.Get(Key::Chance_BarnCount, 0), 3);
  EXPECT_EQ(local.Get(Key::AvatarLoc_BuildingID, std::int64_t{0}), std::int64_t{1} << 40);
  EXPECT_EQ(local.Get(Key::AvatarLoc_Angle, 0.f), 22.5f);
  EXPECT_EQ(local.Get(Key::Setting_Locale), "ja");
  EXPECT_EQ(local.Get(Key::AvatarLoc_Position, engine::Vector2()), (engine::Vector2{1.5f, 2.25f}));
  local.Set(Key::AvatarLoc_Position, engine::Vector3{1, -2, 0.1f});
  EXPECT_EQ(local.Get(Key::AvatarLoc_Position, engine::Vector3()), (engine::Vector3{1, -2, 0.1f}));

  // A number reads as true only if it is above 0, so -1 is false.
  for (int number : {0, -1, 5}) {
    local.Set(Key::Setting_Music, number);
    EXPECT_EQ(local.Get(Key::Setting_Music, false), number > 0);
  }
}

TEST_F(PlayerLocalDataTest, ReadsTheDefaultForWhatIsNoSuchValue) {
  // None of these is read in part: "1,x,3" does not give 1, and four parts make neither a Vector2
  // nor a Vector3.
  for (const char* text : {"", "abc", "1.5", "1,", "1,2,3,4", "1,x,3"}) {
    store.SetString("AvatarLoc_Position", text);
    EXPECT_EQ(local.Get(Key::AvatarLoc_Position, engine::Vector2{7, 8}), (engine::Vector2{7, 8})) << text;
    EXPECT_EQ(local.Get(Key::AvatarLoc_Position, engine::Vector3{7, 8, 9}), (engine::Vector3{7, 8, 9})) << text;
    EXPECT_EQ(local.Get(Key::AvatarLoc_Position, std::int64_t{7}), 7) << text;
    EXPECT_TRUE(local.GetList<std::int32_t>(Key::AvatarLoc_Position).empty()) << text;
  }
  EXPECT_TRUE(local.Get(Key::Setting_AllPush, true));
  EXPECT_EQ(local.Get(Key::Temp_UserID, "nobody"), "nobody");
}

TEST_F(PlayerLocalDataTest, RemembersTimes) {
  DateTime noon(2026, 5, 6, 12, 30, 15);
  local.Set(Key::Timestamp_LevelUp, noon);
  // A fresh object has to go to the store, so the time cannot come from anything that local
  // remembers.
  EXPECT_EQ(PlayerLocalData().GetTime(Key::Timestamp_LevelUp), noon);
  EXPECT_EQ(local.GetTime(Key::EventPopup_Time), DateTime::MinValue());

  // GetTime deletes a time that it cannot use, so the key is gone by the second check.
  for (const char* text : {"abc", "-5", "9223372036854775807"}) {
    store.SetString("Timestamp_FameComment", text);
    EXPECT_EQ(PlayerLocalData().GetTime(Key::Timestamp_FameComment), DateTime::MinValue()) << text;
    EXPECT_FALSE(local.Contains(Key::Timestamp_FameComment)) << text;
  }
  local.Delete(Key::Timestamp_LevelUp);
  EXPECT_EQ(local.GetTime(Key::Timestamp_LevelUp), DateTime::MinValue());

  local.SetShopUpdateTime("12", noon);
  EXPECT_EQ(store.GetString("Timestamp_ShopUpdate12"), "05/06/2026 12:30:15");
  EXPECT_EQ(local.GetShopUpdateTime("12"), noon);
  // The first text has the right form but a day that does not exist. The last is MinValue itself,
  // which counts as no time and is removed as well.
  for (const char* text : {"02/30/2026 12:00:00", "soon", "01/01/0001 00:00:00"}) {
    store.SetString("Timestamp_ShopUpdate12", text);
    EXPECT_EQ(local.GetShopUpdateTime("12"), DateTime::MinValue()) << text;
    EXPECT_FALSE(store.Has("Timestamp_ShopUpdate12")) << text;
  }
}

TEST_F(PlayerLocalDataTest, KeepsLists) {
  local.SetList<std::int32_t>(Key::List_NewBodyCloth, {4, -5, 6});
  // A comma inside an element and an empty element both survive. The byte 0xFF is not valid UTF-8
  // and comes back as the replacement character U+FFFD.
  local.SetList<std::string>(Key::List_VisitTown, {"a,b", "", "\xFF"});
  EXPECT_THAT(local.GetList<std::int32_t>(Key::List_NewBodyCloth), ElementsAre(4, -5, 6));
  EXPECT_THAT(local.GetList<std::string>(Key::List_VisitTown), ElementsAre("a,b", "", "\uFFFD"));
  EXPECT_TRUE(local.GetList<std::int32_t>(Key::List_VisitTown).empty()) << "texts are no numbers";
}

TEST_F(PlayerLocalDataTest, ForgetsThePlayerButNotTheDevice) {
  // Push_Crop is stored under a plain name instead of a Key, and this table is where that name is
  // listed.
  DesignTables tables{{"LocalPush", R"({"1": {"Name": "Push_Crop"}})"}};
  auto fill = [&] {
    store.SetString("user_wallet", "{}");
    store.SetInt("SamePrivacyPoicy_key", 1);
    store.SetString("Cumstom_Server_Address", "http://localhost");
    local.Set("Push_Crop", false);
    local.Set(Key::Setting_Music, true);
    local.Set(Key::Timestamp_LevelUp, DateTime(2026, 1, 1));
    local.SetEventConfirmTime("Money7", DateTime(2026, 1, 1));
    local.SetEventConfirmTime("Money7", DateTime(2026, 1, 2));
    EXPECT_EQ(local.GetEventConfirmTime("Money7"), DateTime(2026, 1, 2));
  };
  fill();
  // With false, the push setting and the event confirmation go while Setting_Music and the
  // level-up time stay; with true those go too. The three keys written straight to the store
  // survive both.
  local.DeleteUserData(false);
  EXPECT_THAT(store.Keys(), UnorderedElementsAre("user_wallet", "SamePrivacyPoicy_key", "Cumstom_Server_Address",
                                                 "Setting_Music", "Timestamp_LevelUp"));
  fill();
  local.DeleteUserData(true);
  EXPECT_THAT(store.Keys(), UnorderedElementsAre("user_wallet", "SamePrivacyPoicy_key", "Cumstom_Server_Address"));
  EXPECT_EQ(local.GetTime(Key::Timestamp_LevelUp), DateTime::MinValue());
}

TEST_F(PlayerLocalDataTest, AGuestBecomesAnOwner) {
  GameManager::Account->SetUserID(4711);
  for (bool wasLinked : {false, true}) {
    local.Set(Key::Temp_UserID, "guest");
    local.Set(Key::Setting_Music, true);
    // The guest's number goes either way, but Setting_Music goes only if the account was linked
    // already.
    local.SetLinkUserData(wasLinked);
    EXPECT_FALSE(local.Contains(Key::Temp_UserID));
    EXPECT_EQ(local.Contains(Key::Setting_Music), !wasLinked);
    EXPECT_EQ(store.GetString("FrontendSceneMain_SAVE_USERID_KEY"), "47110000");
  }
  // The account is shared with other tests, so its number goes back to 0.
  GameManager::Account->SetUserID(0);
}

}  // namespace
