#include "game/net/requests/IndividualRankingRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/IndividualRanking.h"

using Result = Kivra::IndividualRankingBagResult;

IndividualRankingMatch::NetworkHelper::Context IndividualRankingMatch::NetworkHelper::SendIndividualRanking(
    Core::Action<std::shared_ptr<Kivra::IndividualRankingBagAck>> callback) {
  auto request = std::make_shared<Kivra::IndividualRankingBagReq>();
  auto context = ::NetworkHelper::WithResult<Kivra::IndividualRankingBagAck>(
      ::NetworkHelper::SendToTS(request), [callback](const std::shared_ptr<Kivra::IndividualRankingBagAck>& ack) {
        if (!callback || (ack->Result() != Result::Success && ack->Result() != Result::OutOfTerm)) return;
        JobHelper::Push([callback, ack] { callback(ack); });
      });
  return context->NoAutoWarning();
}

NetworkHelper::Context IndividualRankingMatch::NetworkHelper::SendIndividualRankingGetDeliverable(
    Core::Action<std::shared_ptr<Kivra::IndividualRankingGetDeliverableAck>> callback) {
  Context context = ::NetworkHelper::SendToTS(std::make_shared<Kivra::IndividualRankingGetDeliverableReq>());
  return ::NetworkHelper::WithResult<Kivra::IndividualRankingGetDeliverableAck>(context, std::move(callback))
      ->NoAutoWarning();
}
