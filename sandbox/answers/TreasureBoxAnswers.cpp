/*
 * Runs the treasure box in the player's bag, which is opened by one request and emptied by the
 * next. Both pass the same checks of reference, time and counts. Collecting closes the box again
 * and raises its counts, so the two requests take turns until the total or the daily limit is
 * reached. What the player gets is drawn only when collecting.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"

namespace sandbox {
namespace {

Json& AskedTreasureBox(Act& act) {
  Json& box = act.Bag["TreasureBoxNew"];
  // Without a box the bag holds null here, so this is tested before a field is read.
  if (!box.is_object() || Number(box, "TreasureBoxRef") != act.Asked("TreasureBoxRef")) act.Refuse("BadTreasureBoxRef");
  if (Date(box, "ExpirationAt") < Now()) act.Refuse("BadTreasureBoxTime");
  if (Number(box, "OpenNumber") >= Number(box, "MaxOpenNumber")) act.Refuse("DoubleCollectionError");
  if (Number(box, "DailyOpenCount") >= Number(box, "MaxDailyOpenCount")) act.Refuse("BadTreasureBoxOverTheDailyLimit");
  return box;
}

// Gives one of the things that a box of this kind can hold at the player's level.
void GiveContentOf(Act& act, const std::string& kind) {
  Json contents = Json::array();
  for (const auto& [id, row] : act.Design.Rows("TreasureBoxReward")) {
    if (row.value("BoxType", "") == kind && Number(row, "LevLimit") <= act.Level()) contents.push_back(row);
  }
  const Json& content = DrawOne(act, contents, "Ratio");
  int amount = DrawBetween(act, Number(content, "MinNum"), Number(content, "MaxNum"));
  std::string type = content.at("RewardType");
  // Money is rewarded as a plain amount under its name. Stuff and tickets need a list with
  // reference and count instead, under "StuffReward" or "TicketReward".
  if (type != "Stuff" && type != "Ticket") return Reward(act, {{type, amount}});
  Reward(act, {{type + "Reward", Json::array({{{"ItemRef", content.at("RewardID")}, {"Count", amount}}})}});
}

}  // namespace

void AddTreasureBoxAnswers(Answers& answers) {
  answers.On("TreasureBoxNewOpenReq", [](Act& act) {
    Json& box = AskedTreasureBox(act);
    box.update({{"State", "Opened"}, {"ClaimedState", "Unclaimed"}});
    act.Tell("TreasureBoxNewChangeState", box);
  });
  answers.On("TreasureBoxNewCollectReq", [](Act& act) {
    Json& box = AskedTreasureBox(act);
    // Collecting leaves the box "Closed", so it cannot be repeated without opening the box again.
    if (box["State"] != "Opened") act.Refuse("BadTreasureBoxState");
    std::string kind = act.Row("TreasureBox", act.Asked("TreasureBoxRef")).at("Type");
    // Only this kind costs something, and the price is due when collecting, not when opening.
    if (kind == "Crystal") Pay(act, Money::Crystal, act.Design.Constant("TreasureBoxOpenCost"));
    // Counts this time too. With a maximum of 3, the second collection leaves the box "Unclaimed"
    // and the third makes it "Claimed".
    int opened = Number(box, "OpenNumber") + 1;
    box.update({{"State", "Closed"},
                {"ClaimedState", opened < Number(box, "MaxOpenNumber") ? "Unclaimed" : "Claimed"},
                {"OpenNumber", opened},
                {"DailyOpenCount", Number(box, "DailyOpenCount") + 1}});
    act.Tell("TreasureBoxNewChangeState", box);
    GiveContentOf(act, kind);
  });
}

}  // namespace sandbox
