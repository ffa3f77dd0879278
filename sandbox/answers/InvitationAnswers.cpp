#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Mails.h"
#include "sandbox/rules/People.h"

namespace sandbox {

void AddInvitationAnswers(Answers& answers) {
  // The client sends this at level 3, when the player can first enter an invitation code. A letter with the code that
  // came earlier could be gone by then.
  answers.On("AvatarCompleteTutorialReq", [](Act& act) {
    act.Bag["TutorialFinishTime"] = Now();
    std::string code = act.World.Operators["InvitationCode"];
    SendMail(
        act, act.Me,
        {{"MailRef", 0},
         {"Title", "From Marlow"},
         {"Message", "It was me who invited you! Touch the ticket above the town, and tell them my code: " + code}});
  });
  answers.On("InvitationBindReq", [](Act& act) {
    if (!act.Bag["CanBandInvitationCode"]) act.Refuse("BindFail");
    std::u32string code = WithoutCase(act.Request.value("InvitationCode", ""));
    if (code != WithoutCase(act.World.Operators["InvitationCode"])) act.Refuse("BadInvitationCode");
    Json row = act.Row("InvitationReward", act.Asked("RewardId"));
    for (std::string kind : {"Stuff", "Equipment", "Furniture", "Artifact", "Ticket", "Specialty"}) {
      row[kind + "Reward"] = List(row, kind);
    }
    Reward(act, row);
    act.Bag["CanBandInvitationCode"] = false;
  });
  // Gives a reward, at most once a day, if enough invited friends have come.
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
