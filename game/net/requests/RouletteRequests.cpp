/*
 * Sends the requests about lottery cards and wheels, which share one pick request and are told
 * apart by their id. A pick applies its side effects first and then hands the winnings to the
 * callback. The status check refreshes the list and then chooses between the normal and the
 * maintenance callback.
 */
#include "game/net/requests/RouletteRequests.h"

#include "engine/platform/log/Log.h"
#include "game/jobs/trade/GachaJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Gacha.h"

namespace NetworkHelper {
namespace {

// Ids below this are cards, the others wheels: 999 is a card, 1000 is a wheel.
constexpr std::int32_t kFirstRoulette = 1000;

void TellOfRouletteMaintenance() {
  JobHelper::Push([] {
    UIManager::Instance().ChangeToBasicState();
    WidgetManager::Instance().CheckMessagePopUp(StringUtil::GetUIString("Roulette_Maintenance"), false);
  });
}

// With givesGoods false, the goods are only returned, and the caller has to see that the player
// gets them. The other changes are applied in either case.
AssetArgs TakeWinnings(const Kivra::GachaNewPickAck& ack, bool givesGoods) {
  Apply(ack.AchievementChangeList(), ack.GoalItemEventChangeList(), ack.GoalAchieveEventChangeList());
  auto assets = givesGoods ? ApplyAssets(AssetsOf(ack)) : AssetsOf(ack);
  Apply(ack.EquipChangeBaseList(), ack.EquipFragmentChangeList());
  ApplyNonAssets(NonAssetsOf(ack));
  Apply(ack.GachaNewChangeList());
  return assets;
}

}  // namespace

Context SendGachaRead() {
  return Ask<Kivra::GachaNewRenewAck>(New<Kivra::GachaNewRenewReq>(),
                                      [](auto& ack) { Apply(ack.GachaNewChangeList()); });
}

Context SendRouletteStatusCheckReq(Core::Action<> callback, Core::Action<> maintenanceCalllBack) {
  auto onAnswer = [=](auto& ack) {
    // Applied before the callback opens the wheels, so that after midnight they show the new day's turns.
    if (!ack.GachaNewChangeList().empty()) JobHelper::Run(Jobs::ApplyGachaList(ack.GachaNewChangeList()));
    // Only InMaintenance takes the other path. Any other result, even a failure, calls `callback`.
    // Either one may be empty.
    auto& next = ack.Result() == Kivra::GachaNewResult::InMaintenance ? maintenanceCalllBack : callback;
    if (next) next();
  };
  // The request has a type of its own, but its answer is the same as for SendGachaRead().
  return WithAnswer<Kivra::GachaNewRenewAck>(New<Kivra::RouletteStatusCheckReq>(), onAnswer)->NoAutoWarning();
}

Context SendRouletteStatusCheckReq(Core::Action<> callback) {
  return SendRouletteStatusCheckReq(std::move(callback), TellOfRouletteMaintenance);
}

Context SendGachaPickRead(std::int32_t id, std::int16_t order, bool isFree, bool isContinuous, bool status,
                          std::int32_t paymentItemId, GachaPickCallback onGetAckCallback) {
  auto request = New<Kivra::GachaNewPickReq>();
  request->SetCardID(id);
  request->SetPickCount(order);
  request->SetIsFree(isFree);
  request->SetIsContinuous(isContinuous);
  request->SetStatus(status);
  request->SetPaymentItemId(paymentItemId);
  auto onAnswer = [=, isCard = id < kFirstRoulette](auto& ack, auto kept) {
    using Result = Kivra::GachaNewResult;
    AssetArgs assets;
    if (ack.Result() == Result::Success) {
      // A wheel leaves the goods to its callback. Without a callback nobody would hand them over,
      // so they are given here. Id 1000 with a callback passes false, id 1000 without one passes
      // true, and id 999 passes true either way.
      assets = TakeWinnings(ack, isCard || !onGetAckCallback);
    } else if (ack.Result() == Result::BadConfigDiscount) {
      // The list is brought up to date before the alert, so that the player can try again with the
      // current offer.
      Apply(ack.GachaNewChangeList());
      Alert("Lottery_System_02", AlertMessageType::WarnRedColor);
    } else if (ack.Result() == Result::InMaintenance && !isCard) {
      TellOfRouletteMaintenance();
    }
    // Called after failures too, then with `assets` still as constructed, without winnings.
    if (onGetAckCallback) onGetAckCallback(kept, ack.Result() == Result::Success, assets);
  };
  return WithAnswer<Kivra::GachaNewPickAck>(request, onAnswer)->NoAutoWarning();
}

}  // namespace NetworkHelper
