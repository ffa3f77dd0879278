/*
 * Draws one level of the pass with its two prizes and requests a prize when it is tapped. The N_
 * widgets show the row's ordinary prize and the S_ widgets its advanced one, from the Adv fields.
 * UpdateData combines the row with the player's progress in BattleTicketData and keeps the row for
 * the click handlers. These send a request and change nothing on the slot, so new marks appear
 * with the next UpdateData.
 */
#include "game/ui/screens/pass/BattleTicketRewardSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/events/BattleTicketData.h"
#include "game/net/requests/BattleTicketRequests.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "schema/design/BattleTicket.h"
#include "schema/wire/BattleTicket.h"

#include <algorithm>

static const engine::Declares<BattleTicketRewardSlot, UIReuseScrollViewCell> declaredBattleTicketRewardSlot(
    "BattleTicketRewardSlot", [](auto& type) {
      using Slot = BattleTicketRewardSlot;
      type.Field("Level", &Slot::Level);
      type.Field("N_Icon", &Slot::N_Icon);
      type.Field("N_Count", &Slot::N_Count);
      type.Field("N_Lock", &Slot::N_Lock);
      type.Field("N_Got", &Slot::N_Got);
      type.Field("N_New", &Slot::N_New);
      type.Field("N_ItemTooltip", &Slot::N_ItemTooltip);
      type.Field("S_Icon", &Slot::S_Icon);
      type.Field("S_Count", &Slot::S_Count);
      type.Field("S_Lock", &Slot::S_Lock);
      type.Field("S_Got", &Slot::S_Got);
      type.Field("S_New", &Slot::S_New);
      type.Field("S_ItemTooltip", &Slot::S_ItemTooltip);
      type.Operation("OnClickGetReward_N", &Slot::OnClickGetReward_N);
      type.Operation("OnClickGetReward_S", &Slot::OnClickGetReward_S);
    });

static bool IsLevelAmong(const std::vector<std::int32_t>& levels, std::int32_t level) {
  return std::ranges::find(levels, level) != levels.end();
}

void BattleTicketRewardSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto data = std::dynamic_pointer_cast<BattleTicketRewardCellData>(cellData);
  // Cell data of another type keeps the former row, both on screen and for the click handlers.
  if (!data) return;
  battleTicketRef = data->Ref;
  const Kivra::BattleTicketCfg& row = *battleTicketRef;
  const BattleTicketData& pass = *DataManager::Instance().BattleTicketData;
  // Reaching the level is enough: at pass level 5 the row of level 5 is open and that of level 6
  // is locked.
  bool isReached = pass.Level >= row.Level();
  Level->text = std::to_string(row.Level());

  N_Icon->texture = BattleTicketData::GetTextureByKindType(row.Type(), row.StuffID());
  N_Count->text = std::to_string(row.Count());
  N_Lock->SetActive(!isReached);
  N_Got->SetActive(IsLevelAmong(pass.N_GotList, row.Level()));
  N_New->SetActive(pass.ShowSlotNRedNode(row.Level()));
  N_ItemTooltip->SetItem(BattleTicketData::KindType2TItemType(row.Type()), row.StuffID());

  S_Icon->texture = BattleTicketData::GetTextureByKindType(row.AdvType(), row.AdvStuffID());
  S_Count->text = std::to_string(row.AdvCount());
  // The advanced prize needs both the level and the advanced pass. At level 5 without the pass,
  // row 5 shows its ordinary prize open and this one locked.
  S_Lock->SetActive(!isReached || !pass.IsAdvance);
  S_Got->SetActive(IsLevelAmong(pass.S_GotList, row.Level()));
  S_New->SetActive(pass.ShowSlotSRedNode(row.Level()));
  S_ItemTooltip->SetItem(BattleTicketData::KindType2TItemType(row.AdvType()), row.AdvStuffID());

  // Places both lock icons from code, whatever position the template gave them.
  for (auto* lock : {N_Lock.Get(), S_Lock.Get()}) lock->At("Lock (1)")->SetLocalPosition(LOCK_ICON_POSITION_LEFT_TOP);
}

void BattleTicketRewardSlot::OnClickGetReward_N() {
  if (!battleTicketRef) return;
  std::int32_t level = battleTicketRef->Level();
  // The test that shows the N_New mark also decides whether a tap counts, so a prize without the
  // mark sends no request.
  if (!DataManager::Instance().BattleTicketData->ShowSlotNRedNode(level)) return;
  // The first flag chooses the advanced prize and the second asks for all levels at once, as
  // BattleTicketWidget::OnClickOnekeyGet does.
  NetworkHelper::Pay([=] { return NetworkHelper::SendGetBattleTicketRewardReq(level, false, false); });
}

void BattleTicketRewardSlot::OnClickGetReward_S() {
  // Null until the first UpdateData with a row.
  if (!battleTicketRef) return;
  std::int32_t level = battleTicketRef->Level();
  if (!DataManager::Instance().BattleTicketData->ShowSlotSRedNode(level)) return;
  NetworkHelper::Pay([=] { return NetworkHelper::SendGetBattleTicketRewardReq(level, true, false); });
}
