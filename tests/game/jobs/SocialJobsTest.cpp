/*
 * Applies pages of the friend list and removals from the block list, and checks what becomes of
 * the data kept about other avatars. A page reaches three places: the friend list, the stored
 * profile of each avatar on it, and the relation to the owner of the town being visited.
 */
#include "game/jobs/SocialJobs.h"

#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/SocialData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Friend.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/TownWidgetTest.h"

namespace {

using Kivra::AvatarRelation;

class SocialJobsTest : public TownWidgetTest {
 protected:
  ~SocialJobsTest() override {
    // DataManager outlives the test, so the friends, profiles and resident made here are taken out
    // again.
    data.SocialInfos.clear();
    data.Friend = std::make_shared<FriendListData>();
    data.Resident = nullptr;
  }

  void SendPageWith(std::int64_t avatarId, AvatarRelation relation) {
    auto paper = std::make_shared<Kivra::FriendPaper>();
    auto item = std::make_shared<Kivra::FriendPaperItem>();
    item->SetAvatarId(avatarId);
    item->SetNickname("Marlo");
    item->SetRelation(relation);
    paper->SetPageNo(1);
    paper->SetItemList({item});
    JobHelper::Run(Jobs::ApplyFriendList(paper));
  }

  DataManager& data = DataManager::Instance();
};

TEST_F(SocialJobsTest, APageOfFriendsTellsWhatHasBecomeOfThem) {
  // The test keeps its own pointer to the entry, so the name and relation show up here only if the
  // job updates this very entry and does not put another in its place.
  auto known = data.SocialInfos[5] = std::make_shared<SocialData>();
  known->AvatarInfo = std::make_shared<Kivra::AvatarPreview>();
  SendPageWith(5, AvatarRelation::Friend);
  EXPECT_TRUE(data.Friend->FindFriend(5));
  EXPECT_EQ(known->AvatarInfo->Nickname(), "Marlo");
  EXPECT_EQ(known->AvatarInfo->Relation(), AvatarRelation::Friend);
}

TEST_F(SocialJobsTest, APageOfFriendsTellsWhetherTheTownsOwnerIsOne) {
  VisitAnotherTown();
  data.Resident = std::make_shared<ResidentData>();
  data.Resident->ID = 5;
  data.Town->AvatarRelation = AvatarRelation(3);
  SendPageWith(6, AvatarRelation::Friend);
  // The page speaks of avatar 6 while the owner is 5, so the relation has to stay as it was set.
  EXPECT_EQ(data.Town->AvatarRelation.Value(), AvatarRelation::Follower) << "still follows";
  SendPageWith(5, AvatarRelation::Friend);
  EXPECT_EQ(data.Town->AvatarRelation.Value(), AvatarRelation::Friend);
}

TEST_F(SocialJobsTest, WhoIsBlockedTwiceIsFreeAfterTheSecondRemoval) {
  auto removal =
      RecordsOf<Kivra::BlockAvatarChangeBase>(R"([{"BlockAvatarChangeRemove": {"RemovedBlockAvatarId": 5}}])");
  // Duplicates are kept, and each removal takes out only the first match: {5, 6, 5} becomes {6, 5}
  // and then {6}.
  data.NewBlockedAvatars({5, 6, 5});
  JobHelper::Run(Jobs::ApplyBlockAvatarChange(removal));
  EXPECT_EQ(data.BlockedAvatars, (std::vector<std::int64_t>{6, 5}));
  JobHelper::Run(Jobs::ApplyBlockAvatarChange(removal));
  EXPECT_EQ(data.BlockedAvatars, std::vector<std::int64_t>{6});
  // The destructor does not touch the blocked avatars, so they are emptied here.
  data.NewBlockedAvatars({});
}

}  // namespace
