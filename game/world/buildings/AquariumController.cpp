/*
 * Loads the aquarium's model and decides what floats above it. OnLoad() derives the progress from
 * the data and calls SpawnWidget() only if LoadByState() reports that the finished building is
 * shown at once. SpawnWidget() gives the coin precedence over the two helper pictures. While the
 * till is still filling, SpawnCoin() leaves a timer on the building's object, which calls
 * SpawnWidget() again when the till is full.
 */
#include "game/world/buildings/AquariumController.h"

#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/Prices.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "schema/design/Fish.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/Fish.h"

AquariumController::AquariumController(std::shared_ptr<AquariumData> data) : BuildingKind(std::move(data)) {
  TakeSizeFromDesign();
  const auto& limits = DataManager::Instance().PropInfo;
  // Neither a preview nor an aquarium without a design record is counted in PropInfo.
  if (!IsPreview() && limits && Data->AquariumRef) limits->AddAquarium(*Data->AquariumRef, 1);
}

BuildingController::Design AquariumController::GetDesign() const {
  const auto& record = Data->AquariumRef;
  if (!record) return {};
  return {record->ID(),           record->Area(),     record->PivotOffset(),
          record->BundleNumber(), record->Exterior(), !record->Interior().empty()};
}

bool AquariumController::IsFinished() const { return Data->BuildingState == Kivra::AquariumState::Normal; }

void AquariumController::OnLoad() {
  // The order matters: a building that still waits for its construction time counts as BeingBuilt,
  // whatever IsFinished() says. What is neither being built nor Normal waits for the player.
  Progress progress = Data->IsWaitForBuild() ? Progress::BeingBuilt
                      : IsFinished()         ? Progress::Finished
                                             : Progress::WaitsForPlayer;
  if (LoadByState(Data->BuildState, progress, Data->BuildAt)) SpawnWidget();
}

void AquariumController::OnFree() {
  // The icons go before the base class frees the model, because the coin is attached to it.
  for (auto* icon : {&riverHelperWidget, &seaHelperWidget, &coinWidget}) Discard(*icon);
  BuildingController::OnFree();
}

void AquariumController::SpawnWidget() {
  if (SpawnCoin()) {
    Discard(riverHelperWidget);
    Discard(seaHelperWidget);
  } else if (Object && Data->InteriorData) {
    SpawnHelper(riverHelperWidget, Data->InteriorData->RiverFishTank.get(), "Aqua_Social_Position_River");
    SpawnHelper(seaHelperWidget, Data->InteriorData->SeaFishTank.get(), "Aqua_Social_Position_Sea");
  }
}

void AquariumController::LookAgainWhenFull(const AquariumInteriorData& till, std::int32_t limit) const {
  engine::DateTime fullAt = DataHelper::CalcAquariumMaxRewardTime(till.RemainFishReward, till.FishRewardStartAt,
                                                                  till.FishRewardPerTime, limit);
  // A moment that has already come gets no timer.
  if (fullAt <= ServerNow()) return;
  // The trigger is reused if the object already has one. The callback captures nothing and looks
  // the aquarium up again, because this controller may be gone by the time it runs.
  GOHelper::GetOrAddComponent<TraitTimeTrigger>(Object->object)->Run(fullAt, [] {
    if (auto aquarium = BuildingManager::Instance().FindAquarium()) aquarium->SpawnWidget();
  });
}

// Returns true if the till is full, even when no coin could be placed, so the pictures then
// disappear in any case. With a limit of 100, a reward of 99 discards the coin and sets the timer,
// while 100 asks for the coin.
bool AquariumController::SpawnCoin() {
  auto aquarium = DataManager::Instance().GetBuilding<AquariumData>();
  if (!aquarium || !aquarium->AquariumRef) return false;
  const auto& till = aquarium->InteriorData;
  std::int32_t limit = aquarium->AquariumRef->CoinLimit();
  if (!till || DataHelper::CalcAquariumReward(till->RemainFishReward, till->FishRewardStartAt, till->FishRewardPerTime,
                                              limit) < limit) {
    Discard(coinWidget);
    if (till && Object) LookAgainWhenFull(*till, limit);
    return false;
  }

  // The place stays null if a coin is already there, which keeps a second one from being spawned
  // on top of it.
  engine::SceneObject* place =
      coinWidget || !Object ? nullptr : GOHelper::FindChild(Object->object, "Position_ExclamationMark");
  if (!place) return true;
  // The coin is attached to the aquarium, so touching it counts as touching the aquarium.
  coinWidget = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "ICON_3D_Coin", place);
  return true;
}

void AquariumController::SpawnHelper(engine::Ref<engine::SceneObject>& widget, const Kivra::FishTank* tank,
                                     const char* placeName) {
  // A helper number below 1 means that nobody is to be shown at this tank, so a picture left from
  // before is discarded.
  if (!tank || tank->HelperId() < 1) return Discard(widget);
  engine::SceneObject* place = GOHelper::FindChild(Object->object, placeName);
  if (!place) return;
  // An existing picture is kept and only gets new data; a new one is spawned only if the widget is
  // empty.
  UIPropProfile* profile = widget ? widget->GetComponent<UIPropProfile>() : UIPropProfile::Spawn();
  if (!profile) return;
  widget = profile->object;
  profile->SetData(tank->HelperId(), place, true, false, false);
}
