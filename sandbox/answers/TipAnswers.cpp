/*
 * Lists the notices, counts a daily action, sells letter paper before its waiting time is over,
 * and lets visitors leave gifts in a friend's town. A gift takes the longest path: it is checked
 * against the gifts in the town, then counted for the sender's day, and only then stored, shown
 * and rewarded. The gifts lie in the town, but the count of the day is in the sender's account.
 */
#include "sandbox/Answers.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Shares.h"
#include "sandbox/rules/Turns.h"

#include <fmt/format.h>

#include <algorithm>

namespace sandbox {
namespace {

constexpr int kEmeraldTicket = 107;

// Refuses once the limit of the day is reached. Nothing has to reset the count at midnight: if the
// last gift was on another day, the old number is ignored and this gift is stored as number 1.
void CountGiftOfToday(Act& act) {
  Json& account = act.Me.Account;
  int given = Date(account, "LastGiftAt").Date() == Now().Date() ? Number(account, "GiftsOfTheDay") : 0;
  if (given >= act.Design.Constant("FriendGiftDailyAddCountMax")) act.Refuse("OverflowDailyAddCountMax");
  account["GiftsOfTheDay"] = given + 1;
  account["LastGiftAt"] = Now();
}

}  // namespace

// Requests from the HUD: notices, letter paper, gifts for friends, and what counts for the missions.
void AddTipAnswers(Answers& answers) {
  answers.On("NoticeReq", [](Act& act) {
    Json notices = List(act.World.Operators, "Notices");
    for (Json& notice : notices)
      notice["url"] = fmt::format("http://127.0.0.1:{}/images/{}", act.Servers.WebPort, notice.value("url", ""));
    act.Answer["notices"] = notices;
  });

  // Looking into the chat counts for the missions, once a day. Only the client knows of it.
  answers.On("DailyMissionActionReq", [](Act& act) {
    if (NoteDay(act.Me.Account["ChatDay"])) CountForMissions(act, act.Request["DailyMissionAction"]);
  });

  answers.On("LetterPaperAddNowReq", [](Act& act) {
    Json& paper = act.Bag["LetterPaperInfo"];
    engine::DateTime due =
        Date(paper, "LetterPaperLastUpdateAt").AddMinutes(act.Design.Constant("LetterPaperCoolTime"));
    // Paying makes sense only while the player has no paper and still waits for one.
    if (Number(paper, "LetterPaperCount") > 0 || due <= Now()) act.Refuse("BadLetterPaperCount");
    PayToSkip(act, "LetterTime", due);
    act.Answer["LetterPaperInfo"] = paper = {{"LetterPaperCount", 1}, {"LetterPaperLastUpdateAt", Now()}};
  });

  answers.On("FriendGiftAddReq", [](Act& act) {
    if (act.IsAtHome() || KeyOf(act.World, act.TownId).empty()) act.Refuse("BadReleation");
    Json& gifts = act.Town["FriendGiftList"];
    // Expired gifts can still be in the list, so the checks below count only those whose time is
    // not over.
    auto isThere = [](const Json& gift) { return Date(gift, "WillRemoveAt") > Now(); };
    auto isMine = [&](const Json& gift) { return isThere(gift) && gift["SenderId"] == act.Me.Id(); };
    if (std::ranges::any_of(gifts, isMine)) act.Refuse("AlreadyExist");
    if (std::count_if(gifts.begin(), gifts.end(), isThere) >= Number(act.Design.Row("Town", 1), "FriendGiftCountMax"))
      act.Refuse("OverflowTownFriendGift");
    // Comes after the checks of the town, so that a gift refused there does not count for the day.
    CountGiftOfToday(act);
    Json gift = {{"FriendGiftNo", NextNumber(gifts, "FriendGiftNo")},
                 {"TownRef", act.Asked("TownRef")},
                 {"Pos", act.Request["Pos"]},
                 {"State", "Unread"},
                 {"WillRemoveAt", Now().AddMinutes(act.Design.Constant("FriendGiftExpireTimeMinute"))},
                 {"SenderId", act.Me.Id()}};
    // The list gets a copy. Growing and erasing can move its elements, so the message below uses
    // the local gift and not a reference into the list.
    gifts.push_back(gift);
    // Removes the player's earlier gift, which has expired but was still listed for the owner.
    std::erase_if(gifts.get_ref<Json::array_t&>(),
                  [&](const Json& old) { return !isThere(old) && old["SenderId"] == act.Me.Id(); });
    act.Show("FriendGiftChangeAdd", gift);
    Give(act, Goods::Ticket, kEmeraldTicket, act.Design.Constant("FriendGiftSenderRewardEmeraldTicketCount"));
    CountDeed(act, "FriendGiftAdd", 0);
    ThankHelper(act, "FriendGift");
  });
}

}  // namespace sandbox
