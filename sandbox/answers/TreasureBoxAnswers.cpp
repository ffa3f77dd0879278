#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

// Every box holds the same here, and opening it costs nothing.
constexpr int kCoinsInATreasureBox = 100;

Json& AskedTreasureBox(Act& act) {
  Json& box = act.Bag["TreasureBoxNew"];
  if (!box.is_object() || Number(box, "TreasureBoxRef") != act.Asked("TreasureBoxRef")) act.Refuse("BadTreasureBoxRef");
  if (Date(box, "ExpirationAt") < Now()) act.Refuse("BadTreasureBoxTime");
  if (Number(box, "OpenNumber") >= Number(box, "MaxOpenNumber")) act.Refuse("DoubleCollectionError");
  return box;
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
    if (box["State"] != "Opened") act.Refuse("BadTreasureBoxState");
    box.update({{"State", "Closed"}, {"ClaimedState", "Claimed"}, {"OpenNumber", Number(box, "OpenNumber") + 1}});
    act.Tell("TreasureBoxNewChangeState", box);
    Earn(act, Money::Coin, kCoinsInATreasureBox);
  });
}

}  // namespace sandbox
