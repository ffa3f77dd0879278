/*
 * Collects ripe plots under the dragged sickle and harvests them with one request. OnCheckTarget()
 * and OnCheckStorage() decide whether a plot may join, and OnAddTarget() enters its expected yield
 * in the basket, which the next storage check counts. TryAllTargets() sends the selection when the
 * drag ends or the silo is full. On the guild's land the state ends through GuildCropHarvest(),
 * elsewhere through the callback of the request.
 */
#include "game/interaction/work/UIStateCropHarvest.h"

#include "engine/scene/Guarded.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/net/requests/FarmRequests.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Farm.h"

static bool GrowsStarSeed(const FarmData& plot) {
  return plot.HasCrop() && plot.CropRef->SeedType() == Kivra::Blueprint::SeedType::Star;
}

std::int16_t UIStateCropHarvest::GetReservedSiloStorage(const FarmController& plot) {
  return plot.Data->HasCrop() ? plot.Data->CropRef->FruitQty() : std::int16_t{0};
}

bool UIStateCropHarvest::OnCheckTarget(engine::SceneObject* target) {
  auto plot = FindFreePlot(target);
  return plot && IsStillDue(*plot);
}

bool UIStateCropHarvest::IsStillDue(const FarmController& plot) const {
  return plot.Data->HasCrop() && plot.Data->CanHarvest();
}

bool UIStateCropHarvest::OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType) {
  storageType = Kivra::Blueprint::StuffType::Silo;
  DataManager& game = DataManager::Instance();
  // The basket stands for the plots already selected. With 20 pieces in it and 4 from this plot,
  // the silo must have room for 24.
  std::int64_t coming =
      GetAssetBasket()->GetSiloItemCount() + GetReservedSiloStorage(*FarmManager::Instance().FindShownBy(target));
  // On the guild's land the player's own silo sets no limit.
  if (game.IsInAllianceTown() || Me().Seed->CanInsertToStorage(coming)) return true;
  // The selection is sent before it is locked, in the same order as in
  // UIStateTreeHarvest::OnCheckStorage().
  TryAllTargets();
  isSelectLock = true;
  return false;
}

void UIStateCropHarvest::OnAddTarget(const Selection& selection) {
  auto plot = TakePlot(selection, "3D-Plant-Shake", 0.8f);
  if (!plot || !plot->Data->HasCrop()) return;
  auto yield = Designs().Stuff->Item(plot->Data->CropRef->ID());
  if (!yield) return;
  auto& changeset = AssetChangesetManager::Instance();
  // A star crop enters the basket as a single piece, whatever its fruit quantity. For other crops
  // the halved count is rounded down, so 5 pieces pass 2.
  if (GrowsStarSeed(*plot->Data)) {
    changeset.EnqueueRewardEffectStuffInFieldNotShowEffect(*GetAssetBasket(), *yield, 1);
  } else {
    std::int32_t count = GetReservedSiloStorage(*plot);
    changeset.EnqueueRewardEffectStuffInField(*GetAssetBasket(), selection->gameObject.Get(), *yield, count, count / 2,
                                              expBoost);
  }
}

void UIStateCropHarvest::TryAllTargets() {
  if (!BeginSending()) return;
  if (DataManager::Instance().IsInAllianceTown()) {
    // This request gets no callback for its result. The state waits for GuildCropHarvest(), which
    // tells its own harvest from another member's by isSent_.
    return PlayerAtWork::LetGoUnanswered(NetworkHelper::SendGuildFarmCropCollect(SelectedFarmNumbers(), GuildID()),
                                         this);
  }

  bool hasStar = false;
  NetworkHelper::StarProducts products;
  auto plots = SelectedPlots();
  for (const auto& plot : plots) {
    const FarmData& data = *plot->Data;
    if (!GrowsStarSeed(data) || data.StarDropStuffID == 0) continue;
    hasStar = true;
    // The two conditions are independent. A plot that is both powdered and golden is listed twice,
    // so a drop of 2 pieces is sent as two entries of 2.
    if (data.IsPowdered()) products.emplace_back(data.StarDropStuffID, data.StarDropCount);
    if (data.IsGoldenSeed()) products.emplace_back(data.StarDropStuffID, data.StarDropCount);
  }

  // The callback holds no pointer to the state, because it may run after the state has ended. The
  // alert and the flush are still due then; only the change of state depends on isCurrent.
  auto finish = [hasStar, isCurrent = engine::Guard(this)](Kivra::FarmResult result) {
    if (hasStar && !Me().OpenDrop) {
      WidgetManager::Instance().Alert(AlertMessageType::Info, "Cannot_Use_Stardust_02");
    }
    if (result != Kivra::FarmResult::Success) AssetChangesetManager::Instance().Flush();
    if (isCurrent) UIManager::Instance().ChangeToBasicState();
  };
  // back() needs at least one selected plot. The plot's object may be missing, and a default
  // position is sent in that case.
  engine::SceneObject* last = plots.back()->GetSceneObject();
  auto request = NetworkHelper::SendFarmCropCollect(GetAssetBasket(), SelectedFarmNumbers(), products,
                                                    last ? last->Position() : engine::Vector3(), finish);
  PlayerAtWork::LetGoUnanswered(request, this);
}

void UIStateCropHarvest::GuildCropHarvest() {
  // If this player has sent no request yet, another member has harvested, and this state goes on.
  if (isSent_) UIManager::Instance().ChangeToBasicState();
}
