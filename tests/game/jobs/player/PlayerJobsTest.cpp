/*
 * Checks how changes in the wire schema reach the player's data. A test fills a field of me or
 * takes it as the fixture leaves it, turns JSON into typed changes, runs the job that applies
 * them, and reads the same data back. The Do helper joins the middle steps for jobs that take a
 * list of changes. Much of the checking is about what must not appear: a second entry, an entry
 * with a count of zero, or a false record.
 */
#include "game/core/jobs/JobHelper.h"
#include "game/data/events/RoseItemEventData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/jobs/field/FacilityJobs.h"
#include "game/jobs/player/AchievementJobs.h"
#include "game/jobs/player/BoardOrderJobs.h"
#include "game/jobs/player/FishingJobs.h"
#include "game/jobs/player/SkillJobs.h"
#include "game/jobs/player/WardrobeJobs.h"
#include "game/jobs/production/MasterWorkJobs.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Collection.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Master.h"
#include "schema/wire/OrderBoard.h"
#include "schema/wire/Skill.h"
#include "tests/support/game/RequestTest.h"

#include <fmt/format.h>

namespace {

class PlayerJobsTest : public RequestTest {
 protected:
  // Change is deduced from the job's parameter, so a caller names no type. The JSON has to be an
  // array, even for a single change.
  template <class Change>
  static void Do(engine::Routine (*job)(Jobs::Changes<Change>), std::string_view json) {
    JobHelper::Run(job(RecordsOf<Change>(json)));
  }
};

TEST_F(PlayerJobsTest, TheBookOfFishTellsOfARecordOnlyWhenNoBetterGradeWasCaught) {
  // A grade above those on the page is a record: grade 2 beats a page with SizeGrade1. With
  // SizeGrade3 on the page, grade 2 is no record but still stamps the time. Grade 1 over
  // SizeGrade1 does neither, although the new size 9 exceeds 5. In the last case the book has a
  // page for FishRef 2 alone.
  struct {
    const char* page;
    int grade;
    bool isRecord, isStamped;
  } cases[] = {{R"({"FishRef": 1})", 1, true, true},
               {R"({"FishRef": 1, "SizeGrade1": 5})", 2, true, true},
               {R"({"FishRef": 1, "SizeGrade3": 5})", 2, false, true},
               {R"({"FishRef": 1, "SizeGrade1": 5})", 1, false, false},
               {R"({"FishRef": 1})", 4, true, true},
               {R"({"FishRef": 2})", 1, true, true}};
  for (const auto& c : cases) {
    me->FishGuidebook = RecordOf<Kivra::FishBook>(fmt::format(R"({{"FishBookItemList": [{}]}})", c.page));
    // Cleared in each round, or the stamp of an earlier case would pass for one of this case. The
    // record flag is not cleared, so the third case also shows that the job takes back the true of
    // the second.
    me->FishGuidebookUpdatedAt = engine::DateTime();
    Do(Jobs::ApplyFishGuideBookChange,
       fmt::format(R"([{{"FishBookItemChangeNewSize": {{"ItemRef": 1, "Grade": {}, "NewSize": 9}}}}])", c.grade));
    EXPECT_EQ(me->FishGuidebookNewRecord, c.isRecord) << c.page << c.grade;
    EXPECT_EQ(me->FishGuidebookUpdatedAt.Value() != engine::DateTime(), c.isStamped) << c.page << c.grade;
  }
}

TEST_F(PlayerJobsTest, ANewOrderTakesTheSlotOfTheOldOne) {
  me->BoardOrder =
      std::make_shared<BoardOrderData>(nullptr, RecordsOf<Kivra::BoardOrderItem>(R"([{"SlotNo": 1}, {"SlotNo": 3}])"));
  Do(Jobs::ApplyBoardOrderChanges, R"([
    {"BoardOrderChangeItemUpdate": {"BoardOrderItemList": [{"SlotNo": 1, "SpecialOrder": true}]}},
    {"BoardOrderChangeItemState": {"SlotNo": 2, "State": "WaitForCoolTime"}},
    {"BoardOrderChangeSpecialInfo": {"RemainOrderLimit": 4}}])");
  // Still two orders: the update replaced the one in slot 1, and the state for slot 2, where no
  // order lies, added none.
  ASSERT_EQ(me->BoardOrder->Orders.size(), 2u);
  EXPECT_TRUE(me->BoardOrder->Orders[0]->SpecialOrder);
  EXPECT_EQ(me->BoardOrder->SpecialOrderInfo->RemainOrderLimit(), 4);
}

TEST_F(PlayerJobsTest, TheCabinetHoldsNoneOfNothingAndACollectionIsRewardedOnce) {
  // NewItemCount replaces the old count, so item 2 ends at 3 and not at 1 + 3 = 4. Item 1 falls to
  // 0 and leaves the list, and item 9 never enters it.
  Do(Jobs::ApplyClothCabinetItems, R"([
    {"ClothCabinetChangeItemCount": {"EquipmentRef": 1, "NewItemCount": 1}},
    {"ClothCabinetChangeItemCount": {"EquipmentRef": 2, "NewItemCount": 1}},
    {"ClothCabinetChangeItemCount": {"EquipmentRef": 2, "NewItemCount": 3}},
    {"ClothCabinetChangeItemCount": {"EquipmentRef": 1, "NewItemCount": 0}},
    {"ClothCabinetChangeItemCount": {"EquipmentRef": 9, "NewItemCount": 0}}])");
  ASSERT_EQ(me->ClothCabinetItemList.size(), 1u);
  EXPECT_EQ(me->ClothCabinetItemList[0]->ItemCount(), 3);
  // The same reward comes twice, yet the list must hold 4 a single time.
  for (int i = 0; i < 2; ++i)
    Do(Jobs::ApplyClothCollectionChange, R"([{"ClothCollectionChangeRewarded": {"CollectionRef": 4}}])");
  EXPECT_EQ(me->ClothCollection->RewardedList(), std::vector{4});
}

TEST_F(PlayerJobsTest, AFacilityThatIsStoredForTheFirstTimeCanBePlacedInTheTown) {
  Do(Jobs::ApplyFacilityInvenChange, R"([{"FacilityInvenChangeCount": {"FacilityRef": 3, "Count": 2}}])");
  EXPECT_EQ(me->Facility->GetCount(3, 1), 2);
}

TEST_F(PlayerJobsTest, AMasterWaitsWhereTheLastWorkWasDone) {
  // Both records describe master 1 and differ in LastPosId alone, so finding 12 afterwards proves
  // that the sync replaced the stored 11.
  auto at = [](int plot) {
    return RecordOf<Kivra::MasterInfo>(
        fmt::format(R"({{"MasterId": 1, "WorkInfo": {{"WorkKind": "Farm", "LastPosId": {}}}}})", plot));
  };
  me->MasterData = std::make_shared<MasterData>(std::vector{at(11)});
  // This job takes one record instead of a list of changes, so it can't go through Do.
  JobHelper::Run(Jobs::ApplyMasterInfoSync(at(12)));
  EXPECT_EQ(me->MasterData->Find(1)->WorkInfo()->LastPosId(), 12);
}

}  // namespace
