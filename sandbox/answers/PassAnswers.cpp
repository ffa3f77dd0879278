/*
 * Hands out the prizes of the season's pass and runs its lottery. What the pass offers, how far
 * the player has come and what was claimed all lie in the player's bag. Both ways of winning end
 * in GivePassPrize, which turns a table's kind of prize into a reward. Claimed levels are kept in
 * one list for the normal and one for the advanced prizes, and these lists prevent a second claim.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/Turns.h"

#include <algorithm>

namespace sandbox {
namespace {

// Coins and crystals have no number of their own, so ref is ignored for them. Any kind that is not
// named here is given as stuff.
void GivePassPrize(Act& act, const std::string& kind, int ref, int count) {
  if (kind == "Coin") return Reward(act, {{"Coin", count}});
  if (kind == "FreeCrystal") return Reward(act, {{"Crystal", count}});
  const char* list = kind == "Ticket" ? "TicketReward" : "StuffReward";
  Reward(act, {{list, Json::array({{{"ItemRef", ref}, {"Count", count}}})}});
}

// Gives the player the prizes of the pass, or of the advanced pass, that the request asks for and that the player has
// reached and not claimed yet. Returns how many they were.
int ClaimPrizes(Act& act, bool isAdvanced) {
  Json& pass = act.Bag["BattleTicketInfo"];
  Json& claimed = pass[isAdvanced ? "AdvancePirzeList" : "NormalPirzeList"];
  if (!claimed.is_array()) claimed = Json::array();
  if (isAdvanced && !pass.value("IsAdvance", false)) return 0;
  bool isAll = act.Request.value("IsPrizeAll", false);
  // A request for a single prize concerns either the normal or the advanced ones, so the call for
  // the other kind ends here with 0.
  if (!isAll && act.Request.value("IsAdvance", false) != isAdvanced) return 0;
  // The advanced prizes stand in the same rows, in columns such as "AdvType" and "AdvCount".
  std::string prefix = isAdvanced ? "Adv" : "";
  int count = 0;
  for (const Json& row : List(act.Bag, "BattleTicketCfg")) {
    int level = Number(row, "Level");
    bool isClaimed = std::ranges::find(claimed, Json(level)) != claimed.end();
    // If the pass is at level 5, levels 1 and 2 are claimed and all prizes are asked for, levels
    // 3, 4 and 5 pass this test and the result is 3.
    if (isClaimed || level > Number(pass, "Level") || (!isAll && level != act.Asked("Level"))) continue;
    GivePassPrize(act, row.value(prefix + "Type", "Stuff"), Number(row, prefix + "StuffID"),
                  Number(row, prefix + "Count"));
    claimed.push_back(level);
    count++;
  }
  return count;
}

void PlayPassLottery(Act& act) {
  int tickets = act.Asked("TicketCost"), ref = Number(act.Bag["BattleTicketInfo"], "GachaTicketID");
  const Json* held = Find(act.Bag["TicketList"], "TicketRef", ref);
  // A single request plays one to ten tickets, and the player must hold them all.
  if (tickets < 1 || tickets > 10 || !held || Number(*held, "Count") < tickets) act.Refuse("TicketCostErr");
  Take(act, Goods::Ticket, ref, tickets);
  Json won = Json::array();
  for (int i = 0; i < tickets; i++) {
    const Json& row = DrawOne(act, List(act.Bag, "BattleTicketGachaCfg"), "Weight");
    won.push_back({{"StuffID", Number(row, "StuffID")}, {"Type", row.at("Type")}, {"Count", Number(row, "Count")}});
  }
  for (const Json& prize : won) GivePassPrize(act, prize["Type"], prize["StuffID"], prize["Count"]);
  act.Answer["BattleTicketGachaRewardList"] = won;
}

}  // namespace

// The season's pass and its lottery. The advanced pass is not sold here.
void AddPassAnswers(Answers& answers) {
  answers.On("GetBattleTicketCfgReq", [](Act& act) {
    for (const char* list : {"BattleTicketCfg", "BattleTicketGachaCfg", "BattleTicketEventList"}) {
      act.Answer[list] = List(act.Bag, list);
    }
  });
  answers.On("GetBattleTicketInfoReq", [](Act& act) {
    // A client that runs when a season ends asks for the next one.
    if (Date(List(act.Bag, "BattleTicketInfo"), "EndAt") <= Now()) TurnEvents(act.World, act.Me);
    if (act.Bag.contains("BattleTicketInfo")) act.Answer["BattleTicketInfo"] = act.Bag["BattleTicketInfo"];
  });
  answers.On("GetBattleTicketRewardReq", [](Act& act) {
    // Both calls run in any case, so a request for all prizes gets both kinds. The request is
    // refused only if neither call gave anything.
    if (ClaimPrizes(act, false) + ClaimPrizes(act, true) == 0) act.Refuse("InternalErr");
    const Json& pass = act.Bag["BattleTicketInfo"];
    for (const char* list : {"NormalPirzeList", "AdvancePirzeList"}) act.Answer[list] = List(pass, list);
  });
  answers.On("GetBattleTicketGachaReq", PlayPassLottery);
}

}  // namespace sandbox
