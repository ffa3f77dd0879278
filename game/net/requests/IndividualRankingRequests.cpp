/*
 * Sends the three requests of the delivery contest and hands the answers to the caller's callback.
 * The callback gets the shared pointer `kept`, so it can hold the answer after the handler has
 * ended. An ended contest is passed on by the first request, while the other two show a popup for
 * it.
 */
#include "game/net/requests/IndividualRankingRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/IndividualRanking.h"

using Result = Kivra::IndividualRankingBagResult;

// Inside this namespace a plain NetworkHelper:: would mean the nested one, hence the leading ::
// before the shared helpers.
IndividualRankingMatch::NetworkHelper::Context IndividualRankingMatch::NetworkHelper::SendIndividualRanking(
    Core::Action<std::shared_ptr<Kivra::IndividualRankingBagAck>> callback) {
  auto onAnswer = [callback](auto& ack, auto kept) {
    // With any other result the callback is not called, so a caller must not rely on it to end a
    // wait.
    if (ack.Result() == Result::Success || ack.Result() == Result::OutOfTerm) ::NetworkHelper::Follow(callback, kept);
  };
  return ::NetworkHelper::WithAnswer<Kivra::IndividualRankingBagAck>(std::make_shared<Kivra::IndividualRankingBagReq>(),
                                                                     onAnswer)
      ->NoAutoWarning();
}

static void TellThatMatchIsOver() {
  constexpr int kTextSize = 30;
  WidgetManager::Instance().ShowOneButtonMessagePopup(StringUtil::GetUIString("Individual_Ranking_Out_Of_Term"), {},
                                                      "OK", kTextSize, false, {});
}

NetworkHelper::Context IndividualRankingMatch::NetworkHelper::SendIndividualRankingGetDeliverable(
    Core::Action<std::shared_ptr<Kivra::IndividualRankingGetDeliverableAck>> callback) {
  auto onSuccess = [callback](auto&, auto kept) { ::NetworkHelper::Follow(callback, kept); };
  return ::NetworkHelper::Ask<Kivra::IndividualRankingGetDeliverableAck>(
             std::make_shared<Kivra::IndividualRankingGetDeliverableReq>(), onSuccess)
      ->OnCatch(Kivra::IndividualRankingGetDeliverableResult::OutOfTerm, TellThatMatchIsOver);
}

NetworkHelper::Context IndividualRankingMatch::NetworkHelper::SendIndividualRankingDeliver(
    std::int64_t rankingId, std::int32_t stuffRef, std::int32_t deliverAmount,
    Core::Action<std::shared_ptr<Kivra::IndividualRankingDeliverAck>> callback) {
  auto request = std::make_shared<Kivra::IndividualRankingDeliverReq>();
  request->SetrankingId(rankingId);
  request->SetstuffRef(stuffRef);
  request->SetdeliverAmount(deliverAmount);
  // The callback belongs to success only; OutOfTerm leads to the popup and not to the callback.
  auto onSuccess = [callback](auto& ack, auto kept) {
    ::NetworkHelper::Acquire(::NetworkHelper::AssetsOf(ack));
    ::NetworkHelper::Follow(callback, kept);
  };
  return ::NetworkHelper::Ask<Kivra::IndividualRankingDeliverAck>(request, onSuccess)
      ->OnCatch(Kivra::IndividualRankingDeliverResult::OutOfTerm, TellThatMatchIsOver);
}
