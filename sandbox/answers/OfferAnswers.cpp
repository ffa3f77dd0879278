#include "sandbox/Answers.h"

namespace sandbox {

// What is on for a while: the match of deliveries, if Operators.json has one, and the offers that a deed brings up.
void AddOfferAnswers(Answers& answers) {
  answers.On("IndividualRankingBagReq", [](Act& act) {
    const Json& operators = act.World.Operators;
    if (operators.contains("IndividualRanking")) act.Answer["IndividualRanking"] = operators.at("IndividualRanking");
  });

  answers.On("IndividualRankingGetDeliverableReq", [](Act& act) {
    const Json& operators = act.World.Operators;
    if (!operators.contains("IndividualRanking")) act.Refuse("OutOfTerm");
    act.Answer["IndividualRanking"] = operators.at("IndividualRanking");
  });

  answers.On("ChanceShopOpenReq", [](Act& act) {
    auto offer = act.Asked("SaleItemRef");
    int minutes = Number(act.Row("ChanceShop", offer), "Duration");
    act.Tell("ChanceShopChangeAdd", {{"SaleItemRef", offer}, {"ExpireAt", Now().AddMinutes(minutes)}});
  });
}

}  // namespace sandbox
