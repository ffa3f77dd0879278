/*
 * Pays by mail what somebody has earned or won in a town that is not theirs. PayShares() goes
 * through a town's makers and its ladder game, and leaves a mark on whatever it has paid, so it
 * can be called for the same town again and again. ThankHelper() stands apart and keeps its record
 * in the helper's account.
 */
#include "sandbox/rules/Shares.h"

#include "sandbox/rules/Mails.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Turns.h"

#include <fmt/format.h>

namespace sandbox {

void PayHander(Act& act, Json& maker) {
  constexpr int kHanderMail = 1;
  Player* hander = act.World.FindPlayer(maker.value("HanderId", std::int64_t{0}));
  if (!hander) return;
  // Without a HanderId the next call finds nobody to pay, which is why the share is sent only
  // once.
  maker["HanderId"] = 0;
  SendSocialMail(act, *hander, kHanderMail,
                 {{"Ticket", List(act.Design.Row("Specialty", maker.at("SpecialtyRef")), "HanderReward")}});
}

void ThankHelper(Act& act, const std::string& help) {
  const std::string owner = KeyOf(act.World, act.TownId);
  // The day is noted for each owner and kind of help, and only after the owner is known to exist.
  if (owner.empty() || !NoteDay(act.Me.Account["ThankedAt"][owner][help])) return;
  // If a person plays the owner, the mail has no sender, because that person says thank you themselves.
  const Player* player = PlayerOf(act.World, owner);
  std::int64_t sender = player && HasPerson(*player) ? 0 : act.TownId;
  // The number of a reward is also the number of its mail.
  for (auto& [mail, row] : act.Design.Rows("ThanksReward")) {
    if (row["Type"] == help) SendSocialMail(act, act.Me, mail, {{"Coin", row["Coin"]}, {"SenderId", sender}});
  }
}

void SendLadderPrizes(Act& act, Player& winner, std::int64_t townId, Json& game) {
  for (Json& slot : game["SlotList"]) {
    if (slot.value("PlayerId", std::int64_t{0}) != winner.Id() || slot.value("RewardCollected", false)) continue;
    // The same flag is tested above, so each slot is mailed once, even if the player has won
    // several.
    slot["RewardCollected"] = true;
    const std::string type = slot["ItemType"], host = Person(act.World, KeyOf(act.World, townId))["Nickname"];
    // Stuff and tickets are sent as a list with the whole item, other types as a bare number: a
    // Count of 50 becomes just 50 under the type's name.
    bool isThing = type == "Stuff" || type == "Ticket";
    SendMail(act, winner,
             {{"MailRef", 0},
              {"Title", fmt::format("The ladder of {}", host)},
              {"Message", "You were away when the game ended. Here is what you have won!"},
              {type, isThing ? Json::array({slot["RewardItem"]}) : slot["RewardItem"]["Count"]}});
  }
}

void PayShares(Act& act, std::int64_t townId, Json& town, bool isLast) {
  if (!town.is_object()) return;  // nobody has been there since the town was reset
  for (Json& maker : town["SpecialtyMakerList"]) {
    bool isDone = maker.value("HanderAccept", false) && Date(maker, "FinishAt") <= Now();
    // Before a reset, neither HanderAccept nor FinishAt matters, because the maker will be gone.
    if (isDone || isLast) PayHander(act, maker);
  }
  // Asking first matters, because the [] below would add an empty LadderGame to a town that has
  // none.
  if (!town.contains("LadderGame")) return;
  for (Player& player : act.World.Players) {
    if (player.Id() != townId) SendLadderPrizes(act, player, townId, town["LadderGame"]);
  }
}

}  // namespace sandbox
