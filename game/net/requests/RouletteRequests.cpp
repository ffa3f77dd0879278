#include "game/net/requests/RouletteRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "schema/wire/Gacha.h"

NetworkHelper::Context NetworkHelper::SendRouletteStatusCheckReq(Core::Action<> callback) {
  auto onAnswer = [callback = std::move(callback)](auto& ack) {
    if (ack->Result() != Kivra::GachaNewResult::InMaintenance) return callback ? callback() : void();
    JobHelper::Push([] {
      UIManager::Instance().ChangeToBasicState();
      WidgetManager::Instance().CheckMessagePopUp(StringUtil::GetUIString("Roulette_Maintenance"), false);
    });
  };
  return WithResult<Kivra::GachaNewRenewAck>(SendToTS(New<Kivra::RouletteStatusCheckReq>()), onAnswer)->NoAutoWarning();
}
