/*
 * Fetches the social lists one page at a time and queues jobs that merge each page into the
 * client's data. All six senders go through AskForPage, which ties the list's syncing flag to the
 * life of the request. Each uses its own list object, so loading followers does not mark helpers
 * as busy. The follower list needs two more jobs around the merge, and their order matters.
 */
#include "game/net/requests/FriendRequests.h"

#include "game/data/DataManager.h"
#include "game/data/social/CarePetNeederListData.h"
#include "game/data/social/FollowerListData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/HelpHandNeederListData.h"
#include "game/data/social/HelpSupplyNeederListData.h"
#include "game/data/social/HelperListData.h"
#include "game/jobs/SocialJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Friend.h"

namespace NetworkHelper {

// Marks the list as being synchronised until the request has ended.
template <class Req, class Ack, class List, class Handler>
static Context AskForPage(const std::shared_ptr<List>& list, std::int16_t pageNo, Handler apply) {
  // Set before the request is built, so code that checks the flag sees the list as busy from the
  // moment of the call.
  list->IsServerSyncing = true;
  auto request = New<Req>();
  request->SetPageNo(pageNo);
  // The guard clears the flag on failure as well as success; clearing it in `apply` would leave
  // the list busy after a refused request. It holds its own pointer, so the list outlives the
  // request.
  return Ask<Ack>(request, apply)->Releasing(Guard([list] { list->IsServerSyncing = false; }));
}

static DataManager& Data() { return DataManager::Instance(); }

Context SendFriendList(std::int16_t pageNo) {
  // Unlike the syncing flag, this one is not tied to the request: it stays true when the request
  // ends, even if it fails.
  Data().Friend->IsReqFriend = true;
  return AskForPage<Kivra::FriendPaperReq, Kivra::FriendPaperAck>(
      Data().Friend, pageNo, [](auto& ack) { JobHelper::Push(Jobs::ApplyFriendList(ack.FriendPaper())); });
}

Context SendFriendFollowerList(std::int16_t pageNo) {
  return AskForPage<Kivra::FriendFollowerPaperReq, Kivra::FriendFollowerPaperAck>(
      Data().Follower, pageNo, [](auto& ack) {
        // Set before the list changes, because the screen that is told of the new page asks whether it is the last one.
        JobHelper::Push([last = ack.FollowerLastPageNo()] { Data().Follower->LastPageNo = last; });
        // Queued between its two neighbours: the last page number must already be stored, and the
        // next job looks for the page that this one adds.
        JobHelper::Push(Jobs::ApplyFollowerList(ack.FollowerPaper()));
        // A job of its own, because a check made directly in the handler would look at the list
        // before the merge. If page 2 arrives while page 1 is absent, Find(1) yields nothing and
        // the step is skipped.
        JobHelper::Push([] {
          // Without the first page, this call would ask for that page again and again.
          if (Data().Follower->FollowerList.Find(1)) Data().Friend->SetFriendInteriorPoint();
        });
      });
}

Context SendFriendHelperList(std::int16_t pageNo) {
  return AskForPage<Kivra::FriendHelperPaperReq, Kivra::FriendHelperPaperAck>(
      Data().Helper, pageNo, [](auto& ack) { JobHelper::Push(Jobs::ApplyHelperList(ack.HelperPaper())); });
}

Context SendFriendSupplyHelpNeederPaper(std::int16_t pageNo) {
  return AskForPage<Kivra::FriendSupplyHelpNeederPaperReq, Kivra::FriendSupplyHelpNeederPaperAck>(
      Data().HelpSupplyNeeder, pageNo,
      [](auto& ack) { JobHelper::Push(Jobs::ApplySupplyHelpNeederList(ack.SupplyHelpNeederPaper())); });
}

Context SendFriendHandHelpNeederPaper(std::int16_t pageNo) {
  return AskForPage<Kivra::FriendHandHelpNeederPaperReq, Kivra::FriendHandHelpNeederPaperAck>(
      Data().HelpHandNeeder, pageNo,
      [](auto& ack) { JobHelper::Push(Jobs::ApplyHandHelpNeederList(ack.HandHelpNeederPaper())); });
}

Context SendFriendCareHelpNeederPaper(std::int16_t pageNo) {
  return AskForPage<Kivra::FriendCareHelpNeederPaperReq, Kivra::FriendCareHelpNeederPaperAck>(
      Data().CarePetNeeder, pageNo,
      [](auto& ack) { JobHelper::Push(Jobs::ApplyCareHelpNeeder(ack.CareHelpNeederPaper())); });
}

}  // namespace NetworkHelper
