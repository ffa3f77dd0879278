#include "sandbox/rules/Post.h"

#include "sandbox/rules/Lessons.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Turns.h"

#include <algorithm>

namespace sandbox {
namespace {

const std::string kKinds[] = {"Letter", "Package", "FriendGift"};

bool MayNeighbourCome(Act& act) {
  const Player& neighbour = NeighbourOf(act);
  return !HasPerson(neighbour) && !IsNewcomer(act.Bag) &&
         std::ranges::count(List(act.Town, "BlockAvatarIdList"), Json(neighbour.Id())) == 0;
}

// Returns the kind of post to leave: of the kinds that do not lie in the town, the one that the neighbour has left
// least often. Returns an empty string if all three lie there.
std::string ChooseKind(const Json& town, const Json& left) {
  std::string chosen;
  for (const std::string& kind : kKinds) {
    if (!List(town, kind + "List").empty()) continue;
    if (chosen.empty() || Number(left, kind) < Number(left, chosen)) chosen = kind;
  }
  return chosen;
}

// Returns the first place on which no post lies, or null if there is none.
Json ChoosePlace(Json& town, const Json& places) {
  for (const Json& place : places) {
    auto isThere = [&](const std::string& kind) { return Find(town[kind + "List"], "Pos", place) != nullptr; };
    if (std::ranges::none_of(kKinds, isThere)) return place;
  }
  return nullptr;
}

// Returns the contents whose turn it is. Contents without a level are always used, those with a level only until enough
// newer ones have come. `stock` is in the order of levels.
Json ChooseContents(const Json& stock, int level, int turn) {
  constexpr int kNewest = 6;
  std::vector<Json> fitting, ofLevels;
  for (const Json& contents : stock) {
    int since = Number(contents, "Level");
    if (since <= level) (since == 0 ? fitting : ofLevels).push_back(contents);
  }
  auto newest = ofLevels.end() - std::min<std::ptrdiff_t>(std::ssize(ofLevels), kNewest);
  fitting.insert(fitting.end(), newest, ofLevels.end());
  return fitting.empty() ? Json::object() : fitting[static_cast<std::size_t>(turn) % fitting.size()];
}

engine::DateTime EndOf(Design& design, const std::string& kind) {
  return kind == "FriendGift" ? Now().AddMinutes(design.Constant("FriendGiftExpireTimeMinute"))
                              : Now().AddDays(design.Constant(kind + "ExpireTimeDay"));
}

}  // namespace

void ClearAway(Act& act, const std::string& kind) {
  Json& list = act.Town[kind + "List"];
  for (const Json lying = list; const Json& post : lying) {
    bool isUnread = post["State"] == "Unread";
    if ((isUnread && kind != "FriendGift") || Date(post, "WillRemoveAt") > Now()) continue;
    if (isUnread || post.value("ItemState", "") == "Uncollected") {
      // A gift stays for another hour only, because its sender cannot leave another one until it is gone.
      Find(list, kind + "No", post[kind + "No"])->at("WillRemoveAt") =
          isUnread ? Now().AddMinutes(60) : EndOf(act.Design, kind);
      continue;
    }
    Erase(list, kind + "No", post[kind + "No"]);
    if (act.CanTell(kind + "ChangeRemove")) act.Show(kind + "ChangeRemove", post);
  }
}

void BringPost(Act& act) {
  if (!act.IsAtHome()) return;
  for (const std::string& kind : kKinds) ClearAway(act, kind);
  Json& left = act.Me.Account["NeighboursPost"];
  if (!MayNeighbourCome(act) || !NoteDay(left["Day"])) return;
  const Json& stock = act.World.Operators["NeighboursPost"];
  const std::string kind = ChooseKind(act.Town, left), from = KeyOf(act.World, NeighbourOf(act));
  const Json place = ChoosePlace(act.Town, stock["Places"]);
  if (kind.empty() || place.is_null()) return;

  int no = NextNumber(act.Town[kind + "List"], kind + "No"), turn = Number(left, kind);
  left[kind] = turn + 1;
  Json contents = ChooseContents(List(stock, kind), act.Level(), turn);
  contents.update({{"From", from}, {"SendAt", Now().AddMinutes(-40)}});  // the neighbour came earlier, and has left
  act.World.State["Society"]["Post"][KeyOf(act.World, act.Me)][kind][std::to_string(no)] = contents;
  act.Town[kind + "List"].push_back(As(kind, {{kind + "No", no},
                                              {"TownRef", 1},
                                              {"Pos", place},
                                              {"State", "Unread"},
                                              {"WillRemoveAt", EndOf(act.Design, kind)},
                                              {"ItemState", "Uncollected"},
                                              {"SenderId", NeighbourOf(act).Id()}}));
}

}  // namespace sandbox
