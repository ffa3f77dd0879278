/*
 * Applies fishing changes from the server to the player's data. The book of fish takes the most
 * work: a page has separate size and reward fields for three grades, and a table of member
 * pointers lets the code choose them by number. RecordSize() leaves one finding in a flag on the
 * avatar's data and returns another, which decides whether the book's observers are told. Where a
 * record may still be missing, Ensure() creates it before it is filled.
 */
#include "game/jobs/player/FishingJobs.h"

#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "schema/wire/Fish.h"
#include "schema/wire/PondFishing.h"

#include <algorithm>

namespace Jobs {

namespace {

using Page = Kivra::FishBookItem;

// The fields of a page in the book of fish, for the grades 1, 2 and 3.
constexpr struct {
  std::int32_t (Page::*size)() const;
  void (Page::*setSize)(std::int32_t);
  void (Page::*setRewarded)(bool);
} kFishGrades[] = {{&Page::SizeGrade1, &Page::SetSizeGrade1, &Page::SetRewardGrade1},
                   {&Page::SizeGrade2, &Page::SetSizeGrade2, &Page::SetRewardGrade2},
                   {&Page::SizeGrade3, &Page::SetSizeGrade3, &Page::SetRewardGrade3}};

// Grades count from 1 and the table from 0, so grade 3 is row 2. Grades such as 0 or 4 must be
// stopped here, before they are used as an index.
bool IsFishGrade(int grade) { return grade >= 1 && grade <= std::ssize(kFishGrades); }

// Sets the fish's new size. Returns whether the book has something new to show, and not just a larger size.
bool RecordSize(MyAvatarData& me, Page* page, int grade, std::int32_t size) {
  // This value stands if the page is unknown or the grade is out of range. Otherwise it is worked
  // out again below.
  me.FishGuidebookNewRecord = true;
  if (!page || !IsFishGrade(grade)) return true;
  // A size of 0 means that no fish of this grade has been recorded.
  auto isCaught = [page](const auto& row) { return (page->*row.size)() != 0; };
  const auto* row = &kFishGrades[grade - 1];
  // Looks at this grade alone. If only grade 3 has a size, a first fish of grade 2 returns true,
  // although it is no new record.
  bool isFirst = !isCaught(*row);
  // Looks from this grade up to the highest. A fish of grade 2 is a new record if the sizes for 2
  // and 3 are both 0, whatever grade 1 says. This must run before the size is set, or the fish
  // would count as its own predecessor.
  me.FishGuidebookNewRecord = std::none_of(row, std::end(kFishGrades), isCaught);
  (page->*row->setSize)(size);
  return isFirst;
}

}  // namespace

engine::Routine ApplyKeepnetChange(Changes<Kivra::FishKeepnetChangeBase> changes) {
  MyAvatarData& me = Me();
  for (const auto& change : changes) {
    if (const auto& add = change->FishKeepnetChangeAdd()) {
      auto fish = std::make_shared<Kivra::FishKeepnet>();
      fish->SetFishRef(add->FishRef());
      fish->SetFishSize(add->FishSize());
      fish->SetFishGrade(add->FishGrade());
      // Each fish gets its own entry, so two of one kind are two entries with the same FishRef.
      me.Keepnet.push_back(fish);
    } else if (const auto& remove = change->FishKeepnetChangeRemove()) {
      RemoveBy(me.Keepnet, &Kivra::FishKeepnet::FishRef, remove->FishRef());
    }
  }
  HudNews::NewIcon = true;
  HudNews::SubMenu = true;
  co_return;
}

engine::Routine ApplyFishGuideBookChange(Changes<Kivra::FishBookChangeBase> changes) {
  MyAvatarData& me = Me();
  auto& pages = Ensure(me.FishGuidebook).FishBookItemList();
  for (const auto& change : changes) {
    if (const auto& add = change->FishBookItemChangeAdd()) {
      if (add->NewFishBookItem()) pages.push_back(add->NewFishBookItem());
      me.FishGuidebookNewFish = true;
    } else if (const auto& size = change->FishBookItemChangeNewSize()) {
      auto page = FindBy(pages, &Page::FishRef, size->ItemRef());
      // A size that is merely larger has been stored by now, but skips the Touch() below.
      if (!RecordSize(me, page.get(), size->Grade(), size->NewSize())) continue;
    } else if (const auto& reward = change->FishBookItemChangeCollectReward()) {
      auto page = FindBy(pages, &Page::FishRef, reward->ItemRef());
      if (page && IsFishGrade(reward->Grade())) (*page.*kFishGrades[reward->Grade() - 1].setRewarded)(true);
    } else {
      // Changes of other kinds must not reach the Touch() below, since nothing in the book has
      // changed.
      continue;
    }
    me.FishGuidebookUpdatedAt.Touch();
  }
  co_return;
}

engine::Routine ApplyPondFishingChanges(Changes<Kivra::PondFishingChangeBase> changes) {
  MyAvatarData& me = Me();
  for (const auto& change : changes) {
    const auto& token = change->PondFishingChangeToken();
    if (!token) continue;
    // Ensure() also makes the pointer in the next line valid.
    Ensure(me.PondFishing).SetTokenCount(token->TokenCount());
    me.PondFishing->SetTokenLastUpdateAt(token->TokenLastUpdateAt());
  }
  co_return;
}

engine::Routine ApplyFishingChanges(Changes<Kivra::AvatarFishingChangeBase> changes) {
  for (const auto& change : changes) {
    auto& mine = Ensure(Me().FishingGrade);
    if (const auto& grade = change->AvatarFishingChangeGrade()) {
      mine.SetGrade(grade->Grade());
      mine.SetSize(grade->Size());
    }
    // Not an `else`, because one change may carry both the grade and the rewarded grade.
    if (const auto& reward = change->AvatarFishingChangeRewardGrade()) {
      mine.SetRewardGrade(reward->RewardGrade());
      mine.SetRewardSize(reward->RewardSize());
    }
  }
  co_return;
}

engine::Routine ApplyFarmWaterChange(std::shared_ptr<Kivra::FarmWaterBucketInfo> bucket) {
  // The new bucket replaces the old one as a whole, and null leaves the old one in place.
  if (bucket) Me().WaterBucket = bucket;
  co_return;
}

}  // namespace Jobs
