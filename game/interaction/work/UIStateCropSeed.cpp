/*
 * Sows one kind of crop on the empty plots that the seed is dragged over. OnCheckStuff() compares
 * the stock with what the selected plots will use, which OnAddTarget() books in the basket as
 * negative amounts. If not even the first plot can be sown, the player is offered crystals on
 * their own land, or told how many seeds the guild lacks. TryAllTargets() then picks one of three
 * requests: for crystals, for the guild or for the player's own seeds.
 */
#include "game/interaction/work/UIStateCropSeed.h"

#include "engine/scene/Guarded.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/net/requests/FarmRequests.h"
#include "game/services/SoundManager.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"

#include <utility>

// Only the crop and the starting plot are replaced. The selection, the basket and the flags stay
// as they are.
void UIStateCropSeed::SetCropSeed(engine::Ref<engine::SceneObject> first, std::int32_t seedRefID) {
  firstTarget = first;
  stuffRefID = seedRefID;
}

// The result is negative so that it can be added straight to a stock. A guild crop that consumes 3
// seeds gives -3, the player's own land gives -1, and another item or an unknown crop gives 0.
std::int16_t UIStateCropSeed::GetReservedItemCount(std::int32_t itemRefID) const {
  if (itemRefID != stuffRefID) return 0;
  if (!DataManager::Instance().IsInAllianceTown()) return -1;
  auto crop = Designs().Crop->Item(stuffRefID);
  return static_cast<std::int16_t>(crop ? -crop->QuantityConsumed() : 0);
}

bool UIStateCropSeed::OnCheckTarget(engine::SceneObject* target) {
  auto plot = FindFreePlot(target);
  return plot && IsItsTurn(target) && IsStillDue(*plot);
}

bool UIStateCropSeed::IsStillDue(const FarmController& plot) const { return !plot.Data->HasCrop(); }

bool UIStateCropSeed::OnCheckStuff(engine::SceneObject* target) {
  DataManager& game = DataManager::Instance();
  bool isGuilds = game.IsInAllianceTown();
  auto silo = !isGuilds ? Me().Seed : game.AssoicationData ? game.AssoicationData->AssSilo : nullptr;
  // The basket's count is negative here. With 7 seeds in the guild's silo and 3 for each plot, two
  // selected plots leave 7 - 6 = 1. A third would need 1 - 3 = -2, so it is refused.
  std::int64_t left = (silo ? silo->FindItemByRefID(stuffRefID) : 0) + GetAssetBasket()->GetItemCount(stuffRefID);
  if (left + GetReservedItemCount(stuffRefID) >= 0) return true;
  // Running out in the middle of a drag is the normal end of sowing, so it brings up neither an
  // alert nor an offer.
  if (!multiTargets.empty()) return false;
  isGuilds ? TellOfTooFewSeeds() : OfferCrystals(target);
  return false;
}

void UIStateCropSeed::TellOfTooFewSeeds() {
  if (std::exchange(hasToldOfTooFewSeeds, true)) return;
  std::string needed = std::to_string(-GetReservedItemCount(stuffRefID));
  WidgetManager::Instance().AlertWithString(AlertMessageType::Prohibition,
                                            StringUtil::GetUIString("Alliance_TooFewSeeds", needed));
}

void UIStateCropSeed::OfferCrystals(engine::Ref<engine::SceneObject> target) {
  auto crop = Designs().Crop->Item(stuffRefID);
  if (!crop) return;
  // The lock keeps further plots out while the question is open. useDia makes OnAddTarget() leave
  // the seeds alone and TryAllTargets() send the request for crystals.
  useDia = isSelectLock = true;
  UIManager::Instance().DeselectObject();

  auto answer = [this, target](bool pays) {
    return WhileCurrent(engine::Guarded(this, [this, target, pays] {
      // The lock must be off before TryAllTargets(), which otherwise leaves IsExecutingPlanting
      // set. If the player declines, no plot has been added by then.
      isSelectLock = false;
      if (pays) AddToMultiTargetSelection(target.Get(), false);
      TryAllTargets();
    }));
  };
  auto seed = std::make_shared<Kivra::MaterialItem>();
  seed->SetItemRef(stuffRefID);
  seed->SetCount(1);
  // When the question cannot be shown, this counts as a refusal. Nobody else would answer, and the
  // selection would stay locked.
  if (!WidgetManager::Instance().CrystalPaymentForCrop(seed, crop->Crystal(), answer(true), answer(false), 0)) {
    answer(false)->Do();
  }
}

void UIStateCropSeed::OnAddTarget(const Selection& selection) {
  if (auto seed = Designs().Stuff->Item(stuffRefID); seed && !useDia) {
    AssetChangesetManager::Instance().EnqueueConsumeEffectStuffInField(*GetAssetBasket(), selection->gameObject.Get(),
                                                                       *seed, GetReservedItemCount(stuffRefID), 0);
  }
  TakePlot(selection, "3D-Crop-Seed", 0.6f);
}

void UIStateCropSeed::TryAllTargets() {
  // A call that comes while the crystal question is open leaves the flag set, because the planting
  // is not yet decided.
  if (!isSelectLock) IsExecutingPlanting = false;
  if (!BeginSending()) return;

  DataManager& game = DataManager::Instance();
  auto plots = SelectedFarmNumbers();
  if (!useDia) FarmManager::Instance().HideSelectElements();
  // Crystals pay for one plot only, so just the first number is sent. useDia is tested first and
  // takes precedence over the kind of town.
  auto request = useDia ? NetworkHelper::SendFarmCropAddByDia(stuffRefID, plots.front())
                 : game.IsInAllianceTown()
                     ? NetworkHelper::SendAssociationFarmCropAdd(GetAssetBasket(), stuffRefID, plots, GuildID())
                     : NetworkHelper::SendFarmCropAdd(GetAssetBasket(), stuffRefID, plots, game.WeatherType.Value());
  PlayerAtWork::LetGoUnanswered(request, this);
  // The leading `::` is needed, since the member function of the same name would hide the global
  // one. The failure callback is unguarded because it uses no member and has to flush the effects
  // even after the state has ended.
  request->OnUnderflowCrystal(::OfferCrystals())
      ->OnFailure([](std::string) { AssetChangesetManager::Instance().Flush(); })
      ->Then(engine::Guarded(this, [](std::string) { UIManager::Instance().ChangeToBasicState(); }));
}

void UIStateCropSeed::Leave() {
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  FieldWorkState::Leave();
}
