/*
 * Fetches the state and the settings of the season's pass, collects its rewards and draws from its
 * lottery. Progress and collected rewards are applied by pushed jobs, followed by one that marks
 * BattleTicketData as changed. The settings are written straight into the player's data.
 */
#include "game/net/requests/BattleTicketRequests.h"

#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/BattleTicketJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/BattleTicket.h"

namespace NetworkHelper {
namespace {

// Pushed as a job and not done at once, so that it queues behind the changes it tells of. Call it
// after pushing those.
void TellOfPass() {
  JobHelper::Push([] { DataManager::Instance().BattleTicketData->ChangedAt.Touch(); });
}

}  // namespace

Context SendGetBattleTicketInfoReq() {
  return Ask<Kivra::GetBattleTicketInfoAck>(New<Kivra::GetBattleTicketInfoReq>(), [](auto& ack) {
    JobHelper::Push(Jobs::ApplyBattleTicketDataChange(ack.BattleTicketInfo()));
    JobHelper::Push([] { HudNews::NewIcon = true; });
    TellOfPass();
  });
}

Context SendGetGetBattleTicketCfgReq() {
  return Ask<Kivra::GetBattleTicketCfgAck>(New<Kivra::GetBattleTicketCfgReq>(), [](auto& ack) {
    MyAvatarData& me = Me();
    me.BattleTicketCfg = ack.BattleTicketCfg();
    me.BattleTicketGachaCfg = ack.BattleTicketGachaCfg();
    me.BattleTicketEventList = ack.BattleTicketEventList();
    HudNews::NewIcon = true;
  });
}

Context SendGetBattleTicketRewardReq(std::int32_t level, bool isAdvance, bool isPrizeAll) {
  auto request = New<Kivra::GetBattleTicketRewardReq>();
  request->SetLevel(level);
  request->SetIsAdvance(isAdvance);
  request->SetIsPrizeAll(isPrizeAll);
  return Ask<Kivra::GetBattleTicketRewardAck>(request, [](auto& ack) {
    JobHelper::Push(Jobs::ApplyBattleTicketGotListChange(ack.NormalPirzeList(), ack.AdvancePirzeList()));
    Acquire(AssetsOf(ack));
    TellOfPass();
    JobHelper::Push([] { HudNews::NewIcon = true; });
  });
}

Context SendGetBattleTicketGachaReq(std::int32_t ticketCost) {
  static std::optional<double> lastDraw;
  double now = engine::Clock::RealTime();
  // The first call finds `lastDraw` empty and passes. After a draw at 10.0, one at 10.6 is dropped
  // and one at 11.0 is sent. A dropped call does not move `lastDraw`, so repeated tapping cannot
  // extend the wait. A reading below `lastDraw` passes too.
  if (lastDraw && now >= *lastDraw && now < *lastDraw + 1) return DroppedRequest();
  lastDraw = now;
  auto request = New<Kivra::GetBattleTicketGachaReq>();
  request->SetTicketCost(ticketCost);
  return Ask<Kivra::GetBattleTicketGachaAck>(request, [](auto& ack) { ApplyAssets(AssetsOf(ack)); });
}

}  // namespace NetworkHelper
