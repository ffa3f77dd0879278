/*
 * Checks the rules by which avatar, money, account and elf data take in told values. Each test
 * feeds setters or wire records and reads back derived values, such as the experience needed for a
 * level, which comes from design tables that the test supplies. Several cases call the same setter
 * repeatedly on one object, because what matters is which old values survive the next call.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/AccountInfo.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/pets/ElfPetData.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Level.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

namespace {

class AvatarTest : public engine::EngineTest {};

TEST_F(AvatarTest, KeepsItsLevelWhenNoneIsTold) {
  DesignTables tables{{"UserLevel", R"({"5": {"Exp": 700}})"}};
  AvatarData avatar(3);
  Kivra::AvatarOutfit outfit;
  outfit.SetHairColorRef(4);
  auto level = RecordOf<Kivra::AvatarLevel>(R"({"Level": 5, "Exp": 20, "RewardLevel": 4})");
  avatar.Set(0, "  Ada \u3000", Kivra::Blueprint::Gender{}, outfit, level, "guild", 9);
  // Without a level record the Level, RewardLevel and Exp of the first call stay, while the empty
  // nickname does replace the old one.
  avatar.Set(1, "", Kivra::Blueprint::Gender{}, outfit, nullptr, "", 9);
  EXPECT_EQ(avatar.Nickname.Value(), "");
  EXPECT_EQ(avatar.Level, 5);
  EXPECT_EQ(avatar.RewardLevel, 4);
  EXPECT_EQ(avatar.Stat->Exp(), 20);
  EXPECT_EQ(avatar.Stat->MaxExp, 700);
  EXPECT_EQ(avatar.Appearence->HairColorRefID, 4);
  // The nickname is trimmed at both ends, and the ideographic space U+3000 counts as a space too.
  avatar.Set(0, "  Ada \u3000", Kivra::Blueprint::Gender{}, outfit, nullptr, "", 9);
  EXPECT_EQ(avatar.Nickname.Value(), "Ada");
  EXPECT_TRUE(avatar.Position.IsOutdoor());
}

TEST_F(AvatarTest, ShowsTheMoneyThatWasTold) {
  AvatarMoneyData money;
  money.SetFreeCrystal(10);
  money.SetPayCrystal(5);
  // Crystal() stays the sum of the free and paid parts, 10 + 5 = 15. The told 50 reaches FxCrystal
  // only through ResetFX.
  money.SetCrystal(50);
  EXPECT_EQ(money.Crystal(), 15);
  EXPECT_EQ(money.FxCrystal.Value(), 0);
  // Cleared first, so that the last check proves that ResetFX itself sets the time.
  money.FxChangedAt = {};
  money.ResetFX();
  EXPECT_EQ(money.FxCrystal.Value(), 50);
  EXPECT_EQ(money.FxChangedAt, engine::Clock::LocalNow());
}

TEST_F(AvatarTest, AccountsHaveLongNumbers) {
  // A short number is multiplied by 10,000, so 123 becomes 1,230,000, while the two long ones are
  // kept unchanged.
  struct {
    std::int64_t given, id;
  } cases[] = {{123, 1'230'000},
               {1'000'000'000'000'000'000, 1'000'000'000'000'000'000},
               {999'999'999'999'999'999, 999'999'999'999'999'999}};  // stays as it is: times 10,000 is too large
  AccountInfo account;
  for (auto& c : cases) {
    account.SetUserID(c.given);
    EXPECT_EQ(account.UserID(), c.id);
    EXPECT_EQ(account.AvatarID(), c.id);
  }
  account.SetIpCountryCode("JP");
  account.LoginCount = 4;
  // Reset clears the user's number but keeps the country code, which was stored in lower case, and
  // the login count.
  account.Reset();
  EXPECT_EQ(account.UserID(), 0);
  EXPECT_EQ(account.IpCountryCode(), "jp");
  EXPECT_EQ(account.LoginCount, 4);
}

TEST_F(AvatarTest, AnElfFollowsOneAtATime) {
  using enum ElfPetFollowTarget;
  DesignTables tables{{"ElfLevel", R"({"1": {"Exp": 10}, "2": {"Exp": 20}, "3": {"Exp": 30}})"}};
  ElfPetData elf(RecordOf<Kivra::Elf>(R"({"Id": 1, "Level": 1})"));
  struct {
    bool followLead;
    int master;
    ElfPetFollowTarget target;
    int targetMaster;
    bool follows;
  } cases[] = {{true, 5, Master, 5, false},
               {true, 5, Player, 0, true},
               {false, 5, Master, 5, true},
               {false, 5, Master, 6, false},
               {false, 0, None, 0, false}};
  // The rows run in order on the same elf, so each SetFollow must fully replace the last one. With
  // followLead the target is Player and the master 5 no longer counts; without it the master must
  // match, so 6 fails. Master 0 means that nobody is followed.
  for (auto& c : cases) {
    elf.SetFollow(c.followLead, c.master);
    EXPECT_EQ(elf.IsFollowTarget(c.target, c.targetMaster), c.follows) << c.followLead << ' ' << c.master;
    EXPECT_FALSE(elf.IsInScene());
  }
  // MaxExp comes from the row of the next level: at level 1 it is the 20 of level 2. The last
  // level has no next row and uses its own 30.
  EXPECT_EQ(elf.MaxExp, 20);
  elf.SetLevel(3, 1);
  EXPECT_EQ(elf.MaxExp, 30) << "there is no fourth level";
}

}  // namespace
