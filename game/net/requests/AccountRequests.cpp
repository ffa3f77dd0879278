#include "game/net/requests/AccountRequests.h"

#include "engine/platform/Log.h"
#include "game/core/GameManager.h"
#include "game/core/OperatorReports.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Nft.h"
#include "schema/wire/Notice.h"

void NetworkHelper::SendFireBaseToken() {
  if (DataManager::Instance().FrieBaseToken.empty() || GameManager::Account->UserID() <= 0) return;
  GameObservable::SendWWWFirebase();
}

void NetworkHelper::NoticeReq() {
  Tell<Kivra::NoticeAck>(New<Kivra::NoticeReq>(), [](auto& ack) {
    JobHelper::PushIf(ack.isset.notices, [notices = ack.notices()] {
      DataManager::Instance().Notices = notices;
      if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->GetTopMenu()->UpdateHotBanner();
    });
  });
}

NetworkHelper::Context NetworkHelper::SendVipRead() {
  engine::Pending("NetworkHelper.SendVipRead");
  return DroppedRequest();
}

NetworkHelper::Context NetworkHelper::GetContractInfoReq() {
  return WithResult<Kivra::GetContractInfoAck>(SendToTS(std::make_shared<Kivra::GetContractInfoReq>()), [](auto& ack) {
    if (ack->Result() == Kivra::GetContractInfoResult::Success) DataManager::Instance().SetContractInfo(ack);
  });
}
