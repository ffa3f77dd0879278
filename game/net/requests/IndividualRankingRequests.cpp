#include "game/net/requests/IndividualRankingRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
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

static void TellThatMatchIsOver() {
  constexpr int kTextSize = 30;
  JobHelper::Push([] {
    WidgetManager::Instance().ShowOneButtonMessagePopup(StringUtil::GetUIString("Individual_Ranking_Out_Of_Term"), {},
                                                        "OK", kTextSize, false, {});
  });
}

NetworkHelper::Context IndividualRankingMatch::NetworkHelper::SendIndividualRankingGetDeliverable(
    Core::Action<std::shared_ptr<Kivra::IndividualRankingGetDeliverableAck>> callback) {
  return ::NetworkHelper::Tell<Kivra::IndividualRankingGetDeliverableAck>(
      std::make_shared<Kivra::IndividualRankingGetDeliverableReq>(),
      [callback](auto&, auto kept) { ::NetworkHelper::Follow(callback, kept); },
      ::NetworkHelper::Outcome().Catch(Kivra::IndividualRankingGetDeliverableResult::OutOfTerm, TellThatMatchIsOver));
}

NetworkHelper::Context IndividualRankingMatch::NetworkHelper::SendIndividualRankingDeliver(
    std::int64_t rankingId, std::int32_t stuffRef, std::int32_t deliverAmount,
    Core::Action<std::shared_ptr<Kivra::IndividualRankingDeliverAck>> callback) {
  auto request = std::make_shared<Kivra::IndividualRankingDeliverReq>();
  request->SetrankingId(rankingId);
  request->SetstuffRef(stuffRef);
  request->SetdeliverAmount(deliverAmount);
  return ::NetworkHelper::Tell<Kivra::IndividualRankingDeliverAck>(
      request,
      [callback](auto& ack, auto kept) {
        ::NetworkHelper::Acquire(::NetworkHelper::AssetsOf(ack));
        ::NetworkHelper::Follow(callback, kept);
      },
      ::NetworkHelper::Outcome().Catch(Kivra::IndividualRankingDeliverResult::OutOfTerm, TellThatMatchIsOver));
}
