/*
 * Turns wire messages about plots into records and shows those records in the town. SetFarmData()
 * and ApplyFarm() without arguments set up the whole field, while ApplyFarmChange() handles a
 * batch by updating the records first and the controllers second. The controllers take their place
 * and crop from the records, so this order must stay. ShowStarSeedCollect() works apart from this
 * and touches no plot itself.
 */
#include "game/jobs/production/FarmJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/production/FarmData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/farm/StarSeedCollectWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/wire/Farm.h"
#include "schema/wire/FarmCrop.h"
#include "schema/wire/Money.h"

// Plots have no front, so all of them face the same way.
static constexpr auto kDirection = Kivra::Blueprint::Direction::South;

void Jobs::SetFarmData(const std::vector<std::shared_ptr<Kivra::Farm>>& farmList) {
  for (const auto& farm : farmList) {
    auto data = TownObjects::AddNew(DataManager::Instance().Farms, farm->FarmNo());
    // A number that is already taken yields nothing, and the existing plot keeps its values.
    if (!data) continue;
    data->Set(farm->FarmNo(), farm->FarmRef(), farm->TownRef(), farm->UseAdCount());
    data->SetPos(TownObjects::PlaceOf(*farm), kDirection);
    data->SetCrop(farm->CropRef(), farm->GrowAt(), farm->StarProductId(), farm->StarProductCount());
    data->SetHelper(farm->HelperId());
    data->SetElement(farm->Element());
    data->SetOtherWater(farm->IsOtherWater());
    data->SetLuckyPowder(farm->LuckyPowder(), farm->LuckyPowderCount(), farm->EffectLevel(),
                         farm->SpecialLuckyPowderCount(), farm->BlueStarPowderCount());
  }
}

void Jobs::ApplyFarm() {
  DataManager& data = DataManager::Instance();
  // Elsewhere, only plots on the land being visited are spawned. If that is land 2, a plot on land
  // 1 stays in the data without a controller.
  for (const auto& [farmNo, farm] : data.Farms) {
    // On a guild's land, all plots are shown.
    if (farm->TownRefID != data.Town->TownRefID && !data.IsInAllianceTown()) continue;
    TownObjects::PutDown(FarmManager::Instance().Spawn(farm), farm->GridPos, kDirection, farm->Element);
  }
}

// Copies a whole crop state into the record. It serves sowing and harvesting alike; ApplyFarm()
// later tells them apart with HasCrop().
static void SetPlotCrop(FarmData& farm, const Kivra::FarmChangeCropState& state) {
  farm.SetCrop(state.CropRef(), state.GrowAt(), state.StarProductId(), state.StarProductCount());
  farm.SetHelper(state.HelperId());
  farm.SetOtherWater(state.IsOtherWater());
  // Must come before SetLuckyPowder(), which replaces the old count. Going from 1 to 2 powders
  // asks for the effect, while 2 to 2 or 2 to 0 does not.
  farm.SetPlayUseEffect(farm.LuckyPowderCount < state.LuckyPowderCount());
  farm.SetLuckyPowder(state.LuckyPowder(), state.LuckyPowderCount(), state.EffectLevel(),
                      state.SpecialLuckyPowderCount(), state.BlueStarPowderCount());
  farm.SetAdCount(state.UseAdCount());
}

// Changes only the records. Changes to unknown plots are skipped, and so is an addition whose
// number is taken.
void Jobs::UpdateFarmData(const std::vector<std::shared_ptr<Kivra::FarmChangeBase>>& changes) {
  DataManager& game = DataManager::Instance();
  auto known = [&](std::int64_t farmNo) { return GetOrNull(game.Farms, farmNo); };
  for (const auto& change : changes) {
    if (const auto& add = change->FarmChangeAdd()) {
      auto farm = TownObjects::AddNew(game.Farms, add->FarmNo());
      if (!farm) continue;
      // A new plot starts with no adverts used, hence the 0.
      farm->Set(add->FarmNo(), add->FarmRef(), add->TownRef(), 0);
      farm->SetPos(TownObjects::PlaceOf(*add), kDirection);
      farm->SetElement(add->Element());
    } else if (const auto& move = change->FarmChangeMove()) {
      auto farm = known(move->FarmNo());
      if (!farm) continue;
      farm->SetPos(TownObjects::PlaceOf(*move), kDirection);
      farm->SetElement(move->Element());
    } else if (const auto& remove = change->FarmChangeRemove()) {
      // This pointer keeps the record alive after Remove(), since PropInfo needs its design and
      // land.
      auto farm = known(remove->FarmNo());
      if (!farm) continue;
      game.Farms.Remove(remove->FarmNo());
      if (game.PropInfo && farm->FarmRef) game.PropInfo->RemoveFarm(farm->FarmRef->ID(), farm->TownRefID);
    } else if (const auto& state = change->FarmChangeCropState()) {
      if (auto farm = known(state->FarmNo())) SetPlotCrop(*farm, *state);
    }
  }
}

void Jobs::ApplyFarm(const std::vector<std::shared_ptr<Kivra::FarmChangeBase>>& changes) {
  const auto& farms = DataManager::Instance().Farms;
  FarmManager& plots = FarmManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->FarmChangeAdd()) {
      auto farm = TownObjects::Shown(farms, add->FarmNo());
      // Skips plots that are not shown and plots that already have a controller, so none is
      // spawned twice.
      if (!farm || plots.Ctrls.Find(add->FarmNo())) continue;
      TownObjects::PutDown(plots.Spawn(farm), farm->GridPos, kDirection, add->Element());
    } else if (const auto& move = change->FarmChangeMove()) {
      auto plot = TownObjects::ShownController(plots, farms, move->FarmNo());
      if (!plot) continue;
      // The place comes from the record, which UpdateFarmData() has already moved. The object and
      // the placement are set separately and have to agree.
      plot->Relocate(plot->Data->GridPos, kDirection);
      plot->Placement.SetOrigin(plot->Data->GridPos, kDirection, plot->Data->Element);
      if (plot->Object) plot->Object->element = move->Element();
      plot->Unlock();
      plot->UpdateLuckyPowder();
    } else if (const auto& remove = change->FarmChangeRemove()) {
      plots.Despawn(remove->FarmNo());
    } else if (const auto& state = change->FarmChangeCropState()) {
      auto plot = TownObjects::ShownController(plots, farms, state->FarmNo());
      if (!plot) continue;
      // The change does not say whether something was sown or harvested, so the updated record
      // decides.
      plot->Data->HasCrop() ? plot->SeedCrop() : plot->HarvestCrop();
      plot->SetHelpedUser();
      plot->SetNeedHelp();
      // Also ends a lock that LockWorkplaces() may have put on the plot on behalf of a worker.
      plot->Unlock();
      plot->UpdateLuckyPowder();
      // Relies on SetPlotCrop() having noted whether the number of powders went up.
      plot->PlayUsePowderEffect();
    }
  }
}

engine::Routine Jobs::ApplyFarmChange(std::vector<std::shared_ptr<Kivra::FarmChangeBase>> changes, bool isRefreTutor) {
  UpdateFarmData(changes);
  ApplyFarm(changes);
  // Comes after both passes, so that the next lesson finds the plots in their new state.
  if (isRefreTutor) CutsceneManager::Instance().StartNextTutorial();
  co_return;
}

engine::Routine Jobs::ShowStarSeedCollect(std::vector<std::pair<std::int32_t, std::int32_t>> products,
                                          std::vector<std::shared_ptr<Kivra::AvatarMoneyChangeBase>> moneyChanges,
                                          Core::Action<> action) {
  WidgetManager& widgets = WidgetManager::Instance();
  StarSeedCollectWidget* show = nullptr;
  // There are three cases: products with `OpenDrop` set open the screen, products without it give
  // only a message, and no products give neither.
  if (!products.empty() && Me().OpenDrop) {
    show = widgets.Show<StarSeedCollectWidget>();
  } else if (!products.empty()) {
    widgets.Alert(AlertMessageType::Info, "Cannot_Use_Stardust_02");
  }
  std::vector<std::int32_t> coins;
  for (const auto& change : moneyChanges) {
    // Other kinds of money are left out. The amounts are not added up: gains of 5 and 3 reach the
    // screen as two entries.
    if (const auto& coin = change->AvatarMoneyChangeCoin()) coins.push_back(coin->DeltaCoin());
  }
  // The action is either handed to the screen or run here, but not both, or the harvest would be
  // applied twice. Without a screen it may be empty, hence the test before the call.
  if (show) {
    show->SetData(products, coins, action);
  } else if (action) {
    action();
  }
  co_return;
}
