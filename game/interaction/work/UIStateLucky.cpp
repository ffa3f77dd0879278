/*
 * Collects star seed plots under the dragged powder and spends one powder on each, all in a single
 * request. OnCheckTarget() decides whether a plot may join, OnAddTarget() books the powder, and
 * TryAllTargets() sends the plots; the answer leads back to the basic state.
 */
#include "game/interaction/work/UIStateLucky.h"

#include "engine/scene/Guarded.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/production/FarmData.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/net/requests/LuckRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/fields/FarmController.h"
#include "schema/wire/StarProduct.h"

bool UIStateLucky::OnCheckTarget(engine::SceneObject* target) {
  auto plot = FindFreePlot(target);
  if (!plot || !IsItsTurn(target) || !plot->Data->IsZorvinStarCrop()) return false;
  // Each selected plot has already claimed one powder. With 3 powders and 3 plots selected, 3 <= 3
  // holds, so a fourth plot is not added and the three are sent at once. Anything but a free star
  // seed plot has been turned away above and cannot trigger this.
  if (Me().Ticket->GetCount(ticketRefID) <= std::ssize(multiTargets)) {
    TryAllTargets();
    if (!Invalid) UIManager::Instance().ChangeToBasicState();
    return false;
  }
  const FarmData& data = *plot->Data;
  return !data.CanHarvest() && data.CheckUsedOtherStardust(ticketRefID) && data.CheckDuplicateUsage(ticketRefID);
}

void UIStateLucky::OnAddTarget(const Selection& selection) {
  GetAssetBasket()->AddTicket(ticketRefID, -1);  // updates the count on the powder that is dragged
  if (auto plot = TakePlot(selection, "3D-Crop-Seed", 0.6f)) plot->PlayUsePowderEffect();
}

void UIStateLucky::TryAllTargets() {
  if (!BeginSending()) return;
  std::vector<std::shared_ptr<Kivra::UsePowderFarmList>> farms;
  for (const auto& plot : SelectedPlots()) farms.push_back(NetworkHelper::PowderTarget(*plot->Data));
  auto request = NetworkHelper::SendUseLuckyPowderReq(farms, 0, Kivra::FieldType::Farm, ticketRefID, false);
  PlayerAtWork::LetGoUnanswered(request, this);
  request->Then(engine::Guarded(this, [](std::string) { UIManager::Instance().ChangeToBasicState(); }));
}
