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
}

}  // namespace sandbox
