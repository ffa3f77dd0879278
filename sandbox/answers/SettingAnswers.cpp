/*
 * Answers requests about the player's settings, blocked people, the reward for a review and the
 * linked wallet. The handlers do not call each other, and they keep their state in different
 * places: preferences and push notices in the bag, blocked ids in the player's town, and the
 * review and the wallet in the account.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/People.h"
#include "sandbox/signin/WalletCheck.h"

#include <algorithm>

namespace sandbox {

void AddSettingAnswers(Answers& answers) {
  answers.On("AvatarPreferenceUpdateReq", [](Act& act) {
    Json& preferences = act.Bag["AvatarPreferenceList"];
    for (const Json& change : act.AskedList("AvatarPreferenceList")) {
      if (change["Type"] == "OneToOneChatPropose") act.Me.Account["TalksToFriendsOnly"] = false;
      // A change replaces the whole entry of the same type, or is added if there is none. Types
      // that are not in the request stay as they are.
      if (Json* known = Find(preferences, "Type", change["Type"])) {
        *known = change;
      } else {
        preferences.push_back(change);
      }
    }
  });
  answers.On("PushFireBaseSetReq", [](Act& act) { act.Bag["PushItems"] = act.AskedList("NoticeItems"); });

  answers.On("BlockAvatarListReq", [](Act& act) {
    Json& list = act.Answer["BlockAvatarList"] = Json::array();
    for (const Json& id : List(act.Me.Town, "BlockAvatarIdList")) {
      std::string key = KeyOf(act.World, id.get<std::int64_t>());
      // An id without a key has no person to look up, so it gets a general name instead.
      list.push_back(
          {{"AvatarId", id}, {"Nickname", key.empty() ? Json("A visitor") : Person(act.World, key)["Nickname"]}});
    }
  });
  answers.On("BlockAvatarRemoveReq", [](Act& act) {
    Json& blocked = act.Me.Town["BlockAvatarIdList"];
    auto found = std::find(blocked.begin(), blocked.end(), act.Request["AvatarId"]);
    // Refuse must end the handler here, because there is no element to erase at the end of the
    // list.
    if (found == blocked.end()) act.Refuse("BadAvatarId");
    blocked.erase(found);
    act.Tell("BlockAvatarChangeRemove", {{"RemovedBlockAvatarId", act.Request["AvatarId"]}});
  });

  answers.On("MarketReviewRewardCollectReq", [](Act& act) {
    // A request without a type is treated like "Undefined" and refused.
    act.Require(act.Request.value("Type", Json("Undefined")) != "Undefined", "BadMarketType", "There is no such store");
    if (act.Me.Account.value("HasReviewed", false)) act.Refuse("BadRewardCount");
    act.Me.Account["HasReviewed"] = true;
    Earn(act, Money::Crystal, act.Design.Constant("MarketReviewRewardCrystal"));
  });

  answers.On("WalletAddressLinkReq", [](Act& act) {
    auto asked = [&](const char* field) { return act.Request.value(field, ""); };
    WalletProof proof{asked("Nonce"), asked("Token"), asked("WalletAddress"), asked("Signature")};
    std::string result = CheckWallet(proof, act.Servers);
    act.Require(result == "Success", result, result);
    const Player* owner = FindOwnerOfWallet(proof.Address, act.World);
    // An address that already has an owner is refused first, unless that owner is this player and
    // has no linked wallet yet. A player with a linked wallet who brings an unowned address gets
    // the second refusal, so a link is never replaced here.
    bool isLinked = act.Me.Account.contains("WalletAddress");
    // A player without a linked wallet can link one that they have already signed in with.
    if (owner && (isLinked || owner != &act.Me)) act.Refuse("WalletAddressAlreadyLinked");
    if (isLinked) act.Refuse("UserAlreadyLinked");
    act.Me.Account["WalletAddress"] = proof.Address;
  });
}

}  // namespace sandbox
