/*
 * Checks that a follower answer which names a last page but brings no followers ends the exchange:
 * the page number is stored and no further request goes out.
 */
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/FollowerListData.h"
#include "game/net/requests/FriendRequests.h"
#include "schema/wire/Friend.h"
#include "tests/support/game/RequestTest.h"

namespace {

using namespace NetworkHelper;

class SocialRequests : public RequestTest {
 protected:
  SocialRequests() { tables.Set("ActionPermit", R"({"1": {"Action": "TownTrip", "Level": 1}})"); }
};

TEST_F(SocialRequests, FollowersWhoDoNotComeAreNotAskedForWithoutEnd) {
  // Level 5 lies above the Level 1 that the fixture's table gives for TownTrip.
  me->Level = 5;
  SendFriendFollowerList(1);
  Answer(RecordOf<Kivra::FriendFollowerPaperAck>(R"({"FollowerLastPageNo": 3})"));
  EXPECT_EQ(waiting.size(), 0u);
  EXPECT_EQ(DataManager::Instance().Follower->LastPageNo, 3);
}

}  // namespace
