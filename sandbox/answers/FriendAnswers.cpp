/*
 * Answers the requests about friends: lists, searches, previews, adding, removing, blocking and
 * gifts. Friendship is one-sided: the world's state holds, for each person's key, the keys of
 * those whom they have added, and followers are found by asking the other way round. Paged lists
 * and nickname searches pass a chooser to ListOthers, which builds each entry with SeenBy.
 * Requests and block lists use avatar ids whereas friend lists use keys, so handlers convert
 * between the two. Adding a friend also schedules FollowBack, which may return the friendship
 * later.
 */
#include "sandbox/Answers.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Guilds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Mails.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Turns.h"

#include <algorithm>
#include <set>

namespace sandbox {
namespace {

// Serves both for the amount that a gift announces and for the one that it pays, so the two agree.
constexpr int kCoinsOfAGift = 50;
constexpr double kSecondsUntilFollowed = 20;

// Returns everything that lists tell about a person, as `viewer` sees them.
Json SeenBy(Act& act, const std::string& viewer, const std::string& key) {
  Json person = Person(act.World, key);
  Player* player = PlayerOf(act.World, key);
  bool isOnline = player && act.Servers.Sessions.IsOnline(*player);
  bool isKnown = player && player->Account.contains("LoginAt");
  // Whoever is online counts as logged in at this moment. Without a recorded login, the time shown
  // is one day ago.
  engine::DateTime loginAt = isOnline ? Now() : isKnown ? Date(player->Account, "LoginAt") : Now().AddDays(-1);
  if (player) person.update(WishesOf(act, *player));
  person.update({{"Relation", RelationOf(act.World, viewer, key)},
                 {"IsOnline", isOnline},
                 {"LoginAt", loginAt},
                 {"LastLoginAt", loginAt}});
  return person;
}

using Chooser = std::function<bool(const std::string& key)>;

// Asks the chooser before SeenBy gathers the details, so people who are not listed cost little.
// The player is left out, whatever the chooser says.
Json ListOthers(Act& act, const std::string& record, const Chooser& isListed) {
  std::string me = KeyOf(act.World, act.Me);
  Json list = Json::array();
  for (const std::string& key : Everybody(act.World)) {
    if (key != me && isListed(key)) list.push_back(As(record, SeenBy(act, me, key)));
  }
  return list;
}

// Spares callers the world argument. The qualified name reaches the function of the outer
// namespace.
bool HasAdded(Act& act, const std::string& who, const std::string& whom) {
  return sandbox::HasAdded(act.World, who, whom);
}

// Answers with the page that the request names. Returns the number of pages.
int AnswerPage(Act& act, const std::string& list, const std::string& field, const Chooser& isListed) {
  std::string item = field.ends_with("NeederPaper") ? "FriendNeedHelpPaperItem" : "FriendPaperItem";
  Json all = ListOthers(act, item, isListed), page = Json::array();
  int size = act.Design.Constant(list + "PaperItemCount"), count = static_cast<int>(all.size());
  // Pages count from 1, and lower numbers are taken as 1. With 20 entries to a page, page 3 starts
  // at index 40. A page beyond the end comes out empty, as the loop then has nothing to run over.
  int first = (std::max(act.Asked("PageNo"), 1) - 1) * size;
  for (int i = first; i < std::min(first + size, count); i++) page.push_back(all[static_cast<std::size_t>(i)]);
  act.Answer[field] = {{"PageNo", act.Asked("PageNo")},
                       {"ExpireAt", Now().AddSeconds(act.Design.Constant(list + "PaperCacheTimeSec"))},
                       {"ItemList", page}};
  // Rounds up, so 41 entries at 20 to a page make 3 pages. An empty list still has one.
  return std::max((count + size - 1) / size, 1);
}

// Accepts null, because PlayerOf finds no player for some people. They block nobody.
bool HasBlocked(const Player* player, const Json& avatarId) {
  return player && std::ranges::count(List(player->Town, "BlockAvatarIdList"), avatarId) > 0;
}

// The player must have added `key`: otherwise the search returns the end, which must not be
// erased. Both callers check this first. Only the player's own list changes, so the other person
// may go on following.
void EndFriendship(Act& act, const std::string& key) {
  Json& friends = act.World.State["Society"]["Friends"][KeyOf(act.World, act.Me)];
  friends.erase(std::find(friends.begin(), friends.end(), key));
  act.Bag["GameFriendCount"] = friends.size();
  // Takes the id from the request, so whichever request leads here must carry it as AvatarId.
  act.Tell("FriendChangeRemove", {{"GameFriendCount", friends.size()}, {"AvatarId", act.Request["AvatarId"]}});
}

// Tells a player of a new follower. Also sends a mail, for players who are away: at most one a day for each follower,
// even if they unfollow and follow again.
void WelcomeFollower(Act& act, Player& player, const std::string& key) {
  constexpr int kFollowerMail = 12;
  Json follower = {{"FollowingAvatarId", player.Id()},
                   {"FollowerPaperItem", As("FriendPaperItem", SeenBy(act, KeyOf(act.World, player), key))}};
  act.Notify(player, "FriendChangeNoti",
             {{"FriendChangeList", Json::array({{{"FriendChangeNewFollower", follower}}})}});
  // The day is noted separately for each follower, in the account of the player who is followed.
  // Only the mail depends on it; the notice above goes out each time.
  if (!NoteDay(player.Account["FollowedAt"][key])) return;
  SendSocialMail(act, player, kFollowerMail, {{"SenderId", Person(act.World, key)["AvatarId"]}});
}

// Called some time after the player has added a friend. If no person has ever played that friend, they add the player,
// too.
void FollowBack(Act& act) {
  std::string me = KeyOf(act.World, act.Me), key = AskedPerson(act, "AvatarId", "BadFriendId");
  Player* player = PlayerOf(act.World, key);
  // Things may have changed since the friend was added, so all is checked again. Nothing happens
  // if a person has played the friend by now, if the friend already follows, or if the player has
  // removed them in the meantime.
  if ((player && HasPerson(*player)) || HasAdded(act, key, me) || !HasAdded(act, me, key)) return;
  act.World.State["Society"]["Friends"][key].push_back(me);
  // The roles are reversed here: the player is the one who is followed, and the friend is the new
  // follower.
  WelcomeFollower(act, act.Me, key);
}

// Collects the numbers of everybody who has helped. They are stored at plots, trees, pets, boats, mixers and makers.
void FindHelpers(const Json& thing, std::set<Json>& found) {
  for (const auto& [name, value] : thing.items()) {
    if (name == "HelperId" || name == "HanderId") found.insert(value);
    if (name == "HelperIdList") found.insert(value.begin(), value.end());
    // Goes down into objects and arrays alike, so helpers are found however deep in the town they
    // are stored.
    if (value.is_structured()) FindHelpers(value, found);
  }
}

void AddFriendListAnswers(Answers& answers) {
  answers.On("FriendPaperReq", [](Act& act) {
    AnswerPage(act, "Friend", "FriendPaper", [&](auto& key) { return HasAdded(act, KeyOf(act.World, act.Me), key); });
  });
  answers.On("FriendFollowerPaperReq", [](Act& act) {
    // This list also reports its last page, for which it uses the count that AnswerPage returns.
    act.Answer["FollowerLastPageNo"] = AnswerPage(act, "FriendFollower", "FollowerPaper", [&](auto& key) {
      return HasAdded(act, key, KeyOf(act.World, act.Me));
    });
  });
  answers.On("FriendHelperPaperReq", [](Act& act) {
    std::set<Json> helpers;
    FindHelpers(act.Me.Town, helpers);
    AnswerPage(act, "FriendHelper", "HelperPaper",
               [&](auto& key) { return helpers.contains(Person(act.World, key)["AvatarId"]); });
  });
  // The lists of friends who wish for a kind of help.
  const std::pair<std::string, int> wishes[] = {
      {"SupplyHelpNeeder", kBoatWish}, {"HandHelpNeeder", kHandWish}, {"CareHelpNeeder", kPetWish}};
  for (const auto& [list, wish] : wishes) {
    // The handler runs long after this loop has ended, so it keeps copies of `list` and `wish`.
    // References would dangle.
    answers.On("Friend" + list + "PaperReq", [list, wish](Act& act) {
      AnswerPage(act, "Friend" + list, list + "Paper", [&](auto& key) {
        Player* player = PlayerOf(act.World, key);
        // State holds one bit for each kind of wish. A State of 5, for example, would match a wish
        // of 4 or of 1, but not one of 2.
        return player && HasAdded(act, KeyOf(act.World, act.Me), key) &&
               (Number(WishesOf(act, *player), "State") & wish) != 0;
      });
    });
  }

  answers.On("FriendRecommendationListReq", [](Act& act) {
    act.Answer["RecommendationList"] = ListOthers(act, "FriendRecommendation", [&](auto& key) {
      // Only the player's own blocks count here. Somebody who has blocked the player can still be
      // recommended, but FriendAddReq then refuses them.
      return !key.starts_with("Crowd") && !HasAdded(act, KeyOf(act.World, act.Me), key) &&
             !HasBlocked(&act.Me, Person(act.World, key)["AvatarId"]);
    });
  });
  answers.On("FriendSearchReq", [](Act& act) {
    std::string key = KeyOf(act.World, act.Request.value("AvatarId", std::int64_t{0}));
    if (key.empty()) return;  // the answer names nobody
    act.Answer["FindFriend"] = As("FriendRecommendation", SeenBy(act, KeyOf(act.World, act.Me), key));
  });
  answers.On("FriendSearchNicknameReq", [](Act& act) {
    std::u32string asked = WithoutCase(act.Request.value("Nickname", ""));
    Json found = ListOthers(act, "FriendRecommendation", [&](auto& key) {
      // Compares beginnings without regard to case, so an empty text matches everybody.
      return WithoutCase(Person(act.World, key).value("Nickname", "")).starts_with(asked);
    });
    int most = act.Design.Constant("FriendSearchPaperItemCount");
    // Cuts off the end, so those who stay are the first in the order of Everybody. The check
    // before it matters, since `begin() + most` must not lie beyond the end of a shorter list.
    if (static_cast<int>(found.size()) > most) found.erase(found.begin() + most, found.end());
    act.Answer["FindFriendList"] = found;
  });
  answers.On("AvatarPreviewReq", [](Act& act) {
    std::string key = AskedPerson(act, "AvatarId", "BadAvatarId");
    Player* player = PlayerOf(act.World, key);
    // The preview is built up in layers, and each update overrides fields of the same name from
    // earlier ones. What SeenBy says therefore wins over the bag and the profile. TownId comes
    // last because it copies the AvatarId that the layers before it have settled.
    Json preview = player ? player->Bag : LookOf(act.World, key);
    preview.update(ProfileOf(act.World, key));
    preview.update(SeenBy(act, KeyOf(act.World, act.Me), key));
    if (Json* guild = GuildOf(act.World, key)) preview.update(As("AvatarPreview", *guild));
    preview.update({{"TownId", preview["AvatarId"]},
                    {"FollowerCount", CountFollowers(act.World, key)},
                    {"ShardName", act.World.Operators["ShardName"]}});
    act.Answer["Preview"] = As("AvatarPreview", preview);
  });
}

Json& AskedGift(Act& act) { return act.Item(act.Home()["FriendGiftList"], "FriendGiftNo", act.Asked("FriendGiftNo")); }

}  // namespace

void AddFriendAnswers(Answers& answers) {
  AddFriendListAnswers(answers);

  answers.On("FriendAddReq", [](Act& act) {
    std::string me = KeyOf(act.World, act.Me), key = AskedPerson(act, "AvatarId", "BadFriendId");
    Player* player = PlayerOf(act.World, key);
    if (key == me) act.Refuse("BadFriendId");
    if (HasAdded(act, me, key)) act.Refuse("DuplicatedFriend");
    // It is the other person's block list that matters here, not the player's own.
    if (HasBlocked(player, act.Me.Id())) act.Refuse("BeBlock");
    Json& friends = act.World.State["Society"]["Friends"][me];
    friends.push_back(key);
    act.Bag["GameFriendCount"] = friends.size();
    act.Tell("FriendChangeAdd", {{"GameFriendCount", friends.size()},
                                 {"NewFriendPaperItem", As("FriendPaperItem", SeenBy(act, me, key))}});
    CountPossessions(act);
    if (player) WelcomeFollower(act, *player, me);
    // Hands the request on, because FollowBack reads the AvatarId from it again.
    act.Owe(kSecondsUntilFollowed, "FriendFollows", act.Request);
  });
  // The name must be the same as the one given to Owe above, or the delayed step would not find
  // its handler.
  answers.Later("FriendFollows", FollowBack);
  answers.On("FriendRemoveReq", [](Act& act) {
    std::string key = AskedPerson(act, "AvatarId", "BadFriendId");
    if (!HasAdded(act, KeyOf(act.World, act.Me), key)) act.Refuse("BadFriendId");
    EndFriendship(act, key);
  });
  answers.On("BlockAvatarAddReq", [](Act& act) {
    Json id = act.Request.value("AvatarId", Json()), &blocked = act.Me.Town["BlockAvatarIdList"];
    // Refuses a missing id, the player's own and one that is blocked already, so the list holds no
    // duplicates.
    if (id.is_null() || id == act.Me.Id() || HasBlocked(&act.Me, id)) act.Refuse("BadAvatarId");
    if (static_cast<int>(blocked.size()) >= act.Design.Constant("BlockAvatarCountMax")) {
      act.Refuse("OverflowBlockAvatarCount");
    }
    blocked.push_back(id);
    act.Tell("BlockAvatarChangeAdd", {{"AddedBlockAvatarId", id}});
    std::string key = KeyOf(act.World, id.get<std::int64_t>());
    // Blocking also ends the player's side of a friendship. The check keeps the condition that
    // EndFriendship depends on.
    if (HasAdded(act, KeyOf(act.World, act.Me), key)) EndFriendship(act, key);
  });

  answers.On("FriendGiftReadReq", [](Act& act) {
    std::string sender = KeyOf(act.World, AskedGift(act).value("SenderId", std::int64_t{0}));
    // If no key belongs to the sender, the gift is signed with the nickname of the Neighbour.
    act.Answer["FriendGiftDetail"] = {
        {"Nickname", Person(act.World, sender.empty() ? "Neighbour" : sender)["Nickname"]}, {"Coin", kCoinsOfAGift}};
  });
  answers.On("FriendGiftCollectReq", [](Act& act) {
    Json& gift = AskedGift(act);
    // Marks the gift and looks at its former state in one step, so a second request is refused
    // before any coins are paid.
    if (std::exchange(gift["State"], "Collected") == "Collected") act.Refuse("BadFriendGiftState");
    // Clients let the sender leave the next gift only when this one is gone. It goes at the end of the day on which it
    // was left. Otherwise a player who comes a little earlier each day could leave one only every other day.
    engine::DateTime end = Date(gift, "WillRemoveAt");
    engine::DateTime leftAt = end.AddMinutes(-act.Design.Constant("FriendGiftExpireTimeMinute"));
    // If gifts last 2880 minutes, one that would go on the 12th at 15:00 was left on the 10th at
    // 15:00, and once collected it goes when the 11th begins. The minimum ensures that collecting
    // never makes a gift stay longer.
    gift["WillRemoveAt"] = std::min(end, leftAt.Date().AddDays(1));
    act.Show("FriendGiftChangeState", gift);
    Earn(act, Money::Coin, kCoinsOfAGift);
  });
}

}  // namespace sandbox
