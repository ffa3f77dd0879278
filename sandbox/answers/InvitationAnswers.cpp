#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {

void AddInvitationAnswers(Answers& answers) {
  answers.On("InvitationBindReq", [](Act& act) {
    if (!act.Bag["CanBandInvitationCode"]) act.Refuse("BindFail");
    if (act.Request["InvitationCode"] != act.World.Operators["InvitationCode"]) act.Refuse("BadInvitationCode");
    Json row = act.Row("InvitationReward", act.Asked("RewardId"));
    for (std::string kind : {"Stuff", "Equipment", "Furniture", "Artifact", "Ticket", "Specialty"}) {
      row[kind + "Reward"] = List(row, kind);
    }
    Reward(act, row);
    act.Bag["CanBandInvitationCode"] = false;
  });
  // For so many who have come there is a gift, once a day.
  answers.On("SnsInvitationRewardCollectReq", [](Act& act) {
    Json& invitation = act.Bag["SnsInvitation"];
    if (Number(invitation, "InvitationCount") < act.Design.Constant("SnsInvitationCountMax")) {
      act.Refuse("BadSnsInvitationCountMax");
    }
    if (Date(invitation, "CanInvitationAt") > Now()) act.Refuse("BadRewared");
    invitation = {{"InvitationCount", 0}, {"CanInvitationAt", Now().AddDays(1)}};
    Earn(act, Money::Crystal, act.Design.Constant("SnsInvitationRewardCrystal"));
    act.Tell("SnsInvitationChangeState", invitation);
  });
}

}  // namespace sandbox
