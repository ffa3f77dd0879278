/*
 * Handles mails in a player's own boxes, and letters and parcels that players leave in each
 * other's towns. The name of the kind builds the request names and the record keys, so one set of
 * functions serves several kinds. A mail gives its goods and is gone once read. A letter or parcel
 * is in two halves, an entry in the town's list and its contents in the shared world state, joined
 * by town, kind and number.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Mails.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Post.h"
#include "sandbox/rules/Shares.h"

#include <algorithm>

namespace sandbox {
namespace {

// The minutes are how long an opened letter or emptied parcel stays. The seconds pass between
// emptying the mailbox and the next mail.
constexpr int kMinutesOnceOpened = 10, kSecondsToNextMail = 60;

// ---- The mailboxes, "Mail" and "SocialMail"

void DeliverNextMail(Act& act) {
  Json& waiting = act.World.State["Society"]["NextMail"];
  std::string me = KeyOf(act.World, act.Me);
  if (!waiting.contains(me)) return;
  SendMail(act, act.Me, waiting[me]);
  // At most one mail waits for each player. Removing it here keeps a later call from sending it
  // again.
  waiting.erase(me);
}

// Gives out the goods of each mail and removes it. A single read comes in as a list of one number.
void ReadMails(Act& act, const std::string& kind, const Json& numbers) {
  Json& box = act.Bag["Avatar" + kind][kind + "List"];
  for (int no : numbers) {
    // A copy, because the mail is erased from the box at the end of the turn.
    const Json mail = act.Item(box, kind + "No", no);
    if (Date(mail, "ExpireAt") <= Now()) act.Refuse(kind + "Expired");
    for (const Json& item : List(mail, "Stuff")) Give(act, Goods::Stuff, item["ItemRef"], item["Count"]);
    Json rest = mail;
    // Renames each list of goods to the key that Reward looks for, such as "Ticket" to
    // "TicketReward". Stuff is left out because the loop above has already given it.
    for (std::string goods : {"Ticket", "Furniture", "Artifact", "Specialty", "Equipment"})
      rest[goods + "Reward"] = List(mail, goods);
    Reward(act, rest);
    Erase(box, kind + "No", no);
  }
  act.Tell(kind + "ChangeRemove", {{"Removed" + kind + "NoList", numbers}});
  // Only an emptied "Mail" box brings the next mail; "SocialMail" does not.
  if (kind == "Mail" && box.empty()) act.Owe(kSecondsToNextMail, "NextMail");
}

// ---- What lies in a town, "Letter" and "Package"

Json& ContentsOf(Act& act, const std::string& kind, int no) {
  // JSON objects have text keys, hence the number as a string. Indexing creates what is missing,
  // so a post without contents yields null, which OpenPost checks for.
  return act.World.State["Society"]["Post"][KeyOf(act.World, act.TownId)][kind][std::to_string(no)];
}

// Looks in the player's own town, so nobody can open, remove or collect what lies in another's.
Json& AskedPost(Act& act, const std::string& kind) {
  return act.Item(act.Home()[kind + "List"], kind + "No", act.Asked(kind + "No"));
}

// Returns when an opened letter or parcel is removed. That is soon, but after a week if it still holds goods, because
// the barn may be full.
engine::DateTime EndOfOpened(Act& act, const Json& post) {
  // Letters have no ItemState and so count as holding nothing.
  bool holdsGoods = post.value("ItemState", "") == "Uncollected";
  return holdsGoods ? Now().AddDays(act.Design.Constant("PackageExpireTimeDay")) : Now().AddMinutes(kMinutesOnceOpened);
}

void LeavePost(Act& act, const std::string& kind, Json post, Json contents) {
  act.Require(!act.IsAtHome() && !KeyOf(act.World, act.TownId).empty(), "BadTownId",
              "That is for another player's town");
  ClearAway(act, kind);
  Json& list = act.Town[kind + "List"];
  // The limit is for each land, not for the whole town.
  auto onThisLand =
      std::ranges::count(list, Json(act.Asked("TownRef")), [](const Json& post) { return post["TownRef"]; });
  if (onThisLand >= act.Design.Constant(kind + "CountMax_unused")) act.Refuse("OverflowTown" + kind);
  int no = NextNumber(list, kind + "No");
  contents.update({{"From", KeyOf(act.World, act.Me)},
                   {"SendAt", Now()},
                   {"Text", act.AskedText("Text", kind + "TextLengthMax", "OverflowText")}});
  // Sender, text and goods are stored apart from the entry, since the entry is what act.Show
  // passes on. They come out only when the owner opens the post.
  ContentsOf(act, kind, no) = contents;
  post.update({{kind + "No", no},
               {"TownRef", act.Asked("TownRef")},
               {"Pos", act.Request.value("Pos", Json::object())},
               {"State", "Unread"},
               {"WillRemoveAt", Now().AddDays(act.Design.Constant(kind + "ExpireTimeDay"))}});
  list.push_back(post);
  act.Show(kind + "ChangeAdd", {{"New" + kind, post}});
}

void OpenPost(Act& act, const std::string& kind) {
  Json& post = AskedPost(act, kind);
  // Only the first opening sets the date of removal, so reading again does not make the post stay
  // longer.
  if (post["State"] != "Read") post.update({{"State", "Read"}, {"WillRemoveAt", EndOfOpened(act, post)}});
  act.Show(kind + "ChangeState", post);
  Json detail = ContentsOf(act, kind, post[kind + "No"]);
  // Post without stored contents is shown as coming from the neighbour.
  if (detail.is_null()) detail = {{"From", "Neighbour"}};
  detail.update(Person(act.World, detail["From"]));
  detail["SenderId"] = detail["AvatarId"];
  act.Answer[kind + "Detail"] = As(kind + "Detail", detail);
}

}  // namespace

void AddMailAnswers(Answers& answers) {
  answers.Later("NextMail", DeliverNextMail);
  for (std::string kind : {"Mail", "SocialMail"}) {
    answers.On(kind + "ReadReq", [kind](Act& act) { ReadMails(act, kind, Json::array({act.Asked(kind + "No")})); });
    answers.On(kind + "ReadAllReq", [kind](Act& act) { ReadMails(act, kind, act.AskedList(kind + "NoList")); });
  }

  for (std::string kind : {"Letter", "Package"}) {
    answers.On(kind + "ReadReq", [kind](Act& act) { OpenPost(act, kind); });
    answers.On(kind + "RemoveReq", [kind](Act& act) {
      // Must come before the erasing, because it needs the entry that is about to go.
      act.Show(kind + "ChangeRemove", AskedPost(act, kind));
      Erase(act.Town[kind + "List"], kind + "No", act.Asked(kind + "No"));
    });
  }
  answers.On("LetterAddReq", "UnderflowLetterPaper", [](Act& act) {
    if (act.Request.value("Text", "").empty()) act.Refuse("BadText");
    LeavePost(act, "Letter", Json::object(), Json::object());
    UseRefilling(act, act.Bag["LetterPaperInfo"], "LetterPaper", act.Design.Constant("LetterPaperCountMax"),
                 act.Design.Constant("LetterPaperCoolTime"));
    act.Answer["LetterPaperInfo"] = act.Bag["LetterPaperInfo"];
    CountDeed(act, "LetterAdd", 0);
    ThankHelper(act, "Letter");
  });
  answers.On("PackageAddReq", "UnderflowMaterial", [](Act& act) {
    int count = act.Asked("ItemCount");
    act.Require(count > 0 && count <= act.Design.Constant("PackageItemCountMax"), "OverflowItemCount",
                "A parcel does not take that many");
    // The "Uncollected" state is what makes EndOfOpened keep an opened parcel for days instead of
    // minutes.
    LeavePost(act, "Package", {{"ItemState", "Uncollected"}},
              {{"ItemRef", act.Asked("ItemRef")}, {"ItemCount", count}});
    Take(act, Goods::Stuff, act.Asked("ItemRef"), count);
    Take(act, Goods::Ticket, TicketOfType(act, "PackageStamp"), 1);
    ThankHelper(act, "Package");
  });
  answers.On("PackageItemCollectReq", [](Act& act) {
    Json& parcel = AskedPost(act, "Package");
    // Sets the new state and tests the old one in a single step, so a second request for the same
    // parcel is refused.
    if (std::exchange(parcel["ItemState"], "Collected") == "Collected") act.Refuse("BadItemState");
    // Has to follow the change of state: now that the goods are out, the parcel stays only ten
    // more minutes.
    parcel["WillRemoveAt"] = EndOfOpened(act, parcel);
    act.Show("PackageChangeState", parcel);
    act.Show("PackageChangeItemState", parcel);
    const Json& contents = ContentsOf(act, "Package", parcel["PackageNo"]);
    Give(act, Goods::Stuff, Number(contents, "ItemRef"), Number(contents, "ItemCount"));
  });
}

}  // namespace sandbox
