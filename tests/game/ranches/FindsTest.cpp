/*
 * Covers the things a player finds on the ground: letters, parcels, daily gifts and treasure
 * boxes. Each kind has a manager whose Ctrls are the objects standing in the town, while
 * DataManager keeps the records, and the tests check the two separately because they may differ.
 * Changes come in three ways: by a tap and its request, by a notice from the servers through Tell,
 * or by time running out.
 */
#include "game/world/finds/DailyGiftManager.h"
#include "game/world/finds/LetterAdvertController.h"
#include "game/world/finds/LetterController.h"
#include "game/world/finds/LetterManager.h"
#include "game/world/finds/PackageController.h"
#include "game/world/finds/PackageManager.h"
#include "game/world/finds/TreasureBoxController.h"
#include "game/world/finds/TreasureBoxManager.h"
#include "schema/wire/FriendGift.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Package.h"
#include "tests/game/ranches/TownWithAnimals.h"

namespace {

using Finds = TownWithAnimals;

const InstanceID kLetter{IdentifierType::Letter, 1}, kParcel{IdentifierType::Package, 1};

TEST_F(Finds, ALetterAndAParcelAreOpenedAndGoWhenTheirTimeIsOver) {
  Land();
  StandAt({-2, -4});
  Picture("finds");
  // Opening swaps two child objects of the model, so each case names the one shown while sealed
  // and the one shown when open.
  struct {
    InstanceID thing;
    const char *request, *sealed, *open;
  } cases[] = {{kLetter, "LetterReadReq", "DRT/Unread", "DRT/Read"},
               {kParcel, "PackageReadReq", "DRT/m", "DRT/ParcelPostA02"}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.request);
    // Stands in the same place again for each case, so that both things are within reach of the
    // tap.
    StandAt({-2, -4});
    EXPECT_TRUE(Find(c.thing)->At(c.sealed)->IsActive());
    Tap(c.thing);
    WaitForAnswer(c.request);
    EXPECT_FALSE(Find(c.thing)->At(c.sealed)->IsActive());
    EXPECT_TRUE(Find(c.thing)->At(c.open)->IsActive());
    Pass(1);
    // Closes what the tap has opened, so that the next tap reaches the town.
    PressBack();
    Pass(1);
  }
  Picture("finds-open");
  StandAt({-3, -1});
  Tap(InstanceID{IdentifierType::DailyGift, 1});
  WaitForAnswer("FriendGiftReadReq");
  // The notice alone must change the parcel's look to a third model, without any touch by the
  // player.
  Tell<Kivra::PackageChangeNoti>(
      R"({"PackageChangeList": [{"PackageChangeItemState": {"PackageNo": 1, "ItemState": "Collected"}}]})");
  EXPECT_TRUE(Find(kParcel)->At("DRT/ParcelPostA03")->IsActive());

  // Eight days are past the time of the letter and the parcel, which must then lose both their
  // objects and their records.
  Skip(8 * 24 * 3600);
  Pass(2);
  const DataManager& data = DataManager::Instance();
  EXPECT_FALSE(Find(kLetter) || Find(kParcel));
  EXPECT_TRUE(data.Letters.empty() && data.Packages.empty());
  // A gift that was not collected also disappears from the town, but its record stays.
  EXPECT_EQ(DailyGiftManager::Instance().Ctrls.Count(), 0);
  EXPECT_EQ(data.FriendGifts.size(), 1u);
}

TEST_F(Finds, NewsOfThemCountsOnceAndOnlyOnThePageThatIsShown) {
  Land();
  // Letter 2 is announced twice and must appear once. Letter 3 lies in another town, so it gets a
  // record but no object. Letter 1 is removed. That leaves one object, number 2, and two records,
  // 2 and 3.
  Tell<Kivra::LetterChangeNoti>(R"({"LetterChangeList": [
      {"LetterChangeAdd": {"NewLetter": {"LetterNo": 2, "TownRef": 1, "Pos": {"X": 2, "Y": -3}}}},
      {"LetterChangeAdd": {"NewLetter": {"LetterNo": 2, "TownRef": 1, "Pos": {"X": 2, "Y": -3}}}},
      {"LetterChangeAdd": {"NewLetter": {"LetterNo": 3, "TownRef": 2, "Pos": {"X": 2, "Y": -3}}}},
      {"LetterChangeRemove": {"LetterNo": 1}}]})");
  ASSERT_EQ(LetterManager::Instance().Ctrls.Count(), 1);
  EXPECT_EQ(LetterManager::Instance().Ctrls[0].first.No(), 2);
  EXPECT_EQ(DataManager::Instance().Letters.size(), 2u);

  Tell<Kivra::FriendGiftChangeNoti>(
      R"({"FriendGiftChangeList": [{"FriendGiftChangeState": {"FriendGiftNo": 1, "State": "Collected"}}]})");
  // The gift is still there right after the notice and goes a moment later, so the count is
  // checked on both sides of that delay.
  EXPECT_EQ(DailyGiftManager::Instance().Ctrls.Count(), 1);
  Pass(0.6);
  EXPECT_EQ(DailyGiftManager::Instance().Ctrls.Count(), 0);
}

TEST_F(Finds, TheAdvertLetterFadesWhenThereIsNoAdvert) {
  Land();
  auto letter = LetterManager::Instance().Spawn(GridPos(3, -1));
  // A second call for the same cell must not add a second advert letter.
  LetterManager::Instance().Spawn(GridPos(3, -1));
  EXPECT_EQ(LetterManager::Instance().AdCtrls.Count(), 1);
  StandAt({1, 0});
  Tap(letter->ID());
  WaitUntil([] { return LetterManager::Instance().AdCtrls.Count() == 0; });
  // Advert letters are counted apart from ordinary ones, so the ordinary letter must survive the
  // fading.
  EXPECT_EQ(LetterManager::Instance().Ctrls.Count(), 1);
}

TEST_F(Finds, ATreasureBoxExpiresAlsoWhileItIsNotSeen) {
  Land();
  auto& boxes = TreasureBoxManager::Instance();
  ASSERT_EQ(boxes.Ctrls.Count(), 1);
  EXPECT_EQ(boxes.currnetBoxID, 1);
  // Keeps its own handle on the box, because the manager drops its entry before the last check
  // reads it.
  auto box = boxes.Ctrls[0].second;
  StandAt(box->Object->currentPosition + engine::Vector2(1, -2));
  Picture("treasure");

  // With its object switched off the box gets no help from its own updates, so the expiry has to
  // be noticed elsewhere.
  box->GetSceneObject()->SetActive(false);
  Skip(51 * 60);
  Pass(2);
  EXPECT_EQ(boxes.Ctrls.Count(), 0);
  // 0 stands for no box, so a new one could take the place.
  EXPECT_EQ(boxes.currnetBoxID, 0);
  EXPECT_FALSE(box->Placed);
}

}  // namespace
