#include "game/net/requests/BattleTicketRequests.h"

#include "engine/platform/Log.h"
#include "game/jobs/BattleTicketJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "schema/wire/BattleTicket.h"

NetworkHelper::Context NetworkHelper::SendGetBattleTicketInfoReq() {
  return Ask<Kivra::GetBattleTicketInfoAck>(New<Kivra::GetBattleTicketInfoReq>(), [](auto& ack) {
    JobHelper::Push(Jobs::ApplyBattleTicketDataChange(ack.BattleTicketInfo()));
    JobHelper::Push(MainHUDWidget::SetDirtyNewIcon);
    JobHelper::Push([] { engine::Pending("NewAllShopWidget.SetBattleTicketRedNode"); });
  });
}

NetworkHelper::Context NetworkHelper::SendGetGetBattleTicketCfgReq() {
  engine::Pending("NetworkHelper.SendGetGetBattleTicketCfgReq");
  return DroppedRequest();
}
