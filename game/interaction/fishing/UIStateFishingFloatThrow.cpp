/*
 * Runs fishing with a float in the river or the sea. TryFishing() makes sure that a float is
 * available, DoFishing() walks and turns the character, AskForFish() takes out the rod and sends
 * the request, and Cast() starts the casting state once the request succeeds. From then on
 * Update() watches the character and drives the gauge. The flags hasRod_ and hasCast_ record how
 * far this has come, so that Leave() can undo just what is still open.
 */
#include "game/interaction/fishing/UIStateFishingFloatThrow.h"

#include "engine/platform/time/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Slider.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/characters/props/Fishingrod.h"
#include "game/characters/states/FishingStates.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/interaction/fishing/FishingScreen.h"
#include "game/interaction/fishing/PondCast.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/net/requests/GatheringRequests.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/AvatarLocatorWidget.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Clothing.h"
#include "schema/design/Fish.h"
#include "schema/wire/Common.h"
#include "schema/wire/Fish.h"

#include <fmt/format.h>

#include <algorithm>

static bool IsWaterOf(const engine::Vector3& place, GridAttributes kinds) {
  const Grid* cell =
      GridSystem::Instance().GetGrid(DataManager::Instance().IsOutdoor(), MathFunctions::GetGridPosByPhysicPos(place));
  // A place without a grid cell does not count as water, which also ends the search for the shore
  // there.
  return cell && cell->TestGridAttribute(kinds);
}

engine::Vector3 UIStateFishingFloatThrow::FindShortMoveToPosition(const Vector3& player, const Vector3& spot) {
  Vector3 step = (player - spot).Normalized() * 1.5f, shore = spot;
  // Cleared after normalizing, so the point keeps the height of the spot. If the player stands
  // higher or lower, a step is a little shorter than 1.5.
  step.y = 0;
  for (int i = 0; i < 3 && IsWaterOf(shore + step, GridAttributes::MatRiver | GridAttributes::MatSea); i++)
    shore += step;
  return shore;
}

void UIStateFishingFloatThrow::Enter() {
  ClearScreenForFishing();
  auto grade = Designs().FishingGrade->Item(Me().GetFishingGrade());
  // The gauge covers the cast, the wait for a bite and the pull. A nibble time of 5 and a pull
  // time of 3 add 8 seconds to kSecondsToCast; without a grade entry nothing is added.
  totalProgressTime = kSecondsToCast + (grade ? grade->FishNibbleTime() + grade->FishPullTime() : 0);
}

void UIStateFishingFloatThrow::Leave() {
  if (spotEffect_) spotEffect_->Destroy();
  // Before the cast, the rod has to be put away here. After it, Update() does so when the
  // character stops fishing.
  if (hasRod_ && !hasCast_) CharacterHelper::UnequipTool(PlayerHelper::GetPlayer(), false);
  UIManager::Instance().DeselectObject(false);
  UIStateBase::Leave();
}

void UIStateFishingFloatThrow::TryFishing(engine::SceneObject* spot) {
  // Accepts just the first spot. Further taps during the payment or the walk would otherwise start
  // a second attempt.
  if (std::exchange(isSelectedTarget, true)) return;
  // Without a float in the storage, the player is offered one for crystals. Fishing goes on after
  // the payment, and refusing returns to the basic state.
  if (Me().Stuff->FindItemByRefID(fishingFloatRefID) != 0) return DoFishing(spot);
  auto missing = std::make_shared<Kivra::MaterialItem>();
  missing->SetItemRef(fishingFloatRefID);
  missing->SetCount(1);
  WidgetManager::Instance().CrystalPayment(missing,
                                           WhileCurrent([this, spot = engine::Ref(spot)] { DoFishing(spot.Get()); }),
                                           WhileCurrent([] { UIManager::Instance().ChangeToBasicState(); }), 0);
}

void UIStateFishingFloatThrow::DoFishing(engine::SceneObject* spot) {
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  if (!spot || !player) return UIManager::Instance().ChangeToBasicState();
  // Copied because the spot object is gone by the time the character turns, casts or is looked at
  // by the camera.
  target_ = spot->Position();
  spotEffect_ = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_FishingSpot", nullptr);
  if (spotEffect_) spotEffect_->SetPosition(target_);

  Core::Action<> ask = engine::Guarded(this, [this] { AskForFish(); });
  // The request follows whether or not the turn succeeds, as it does after the walk. The player is
  // looked up again because the character may have changed or vanished by then.
  Core::Action<> turn = engine::Guarded(this, [this, ask] {
    if (PlayerCharacter* angler = PlayerHelper::GetPlayer()) angler->TurnTo(target_, ask, ask);
  });
  // No path leads into the water, so the walk ends at the shore. Fishing goes on whether the walk counts as successful
  // or not.
  Core::Action<> walked = [turn] { JobHelper::Push(turn); };
  player->MoveTo(FindShortMoveToPosition(player->object->Position(), target_), 0, walked, walked,
                 ReleasePropOptions::MandatoryRelease);
}

void UIStateFishingFloatThrow::AskForFish() {
  using Kivra::Blueprint::FishHabitat;
  // The camera is looking at the fishing target, which is removed here, so it is given a fixed point first.
  if (PlayerCharacter* angler = PlayerHelper::GetPlayer()) LookAtFishingSpot(*angler, target_);
  UIManager::Instance().ClearFishingTarget();
  auto rod = Designs().Equipment->Item(GameConfig::Contents::ItemRefID_Fishrod);
  // Set before the request is sent, so that Leave() puts the rod away if the request fails.
  hasRod_ = true;
  CharacterHelper::EquipTool(PlayerHelper::GetPlayer(), rod, true);
  // What is not river counts as sea, including a place without a grid cell.
  FishHabitat habitat = IsWaterOf(target_, GridAttributes::MatRiver) ? FishHabitat::River : FishHabitat::Sea;
  auto request =
      NetworkHelper::SendFishing(fishingFloatRefID, habitat, engine::Guarded(this, [this, habitat] { Cast(habitat); }),
                                 engine::Guarded(this, [] { UIManager::Instance().ChangeToBasicState(); }));
  PlayerAtWork::LetGoUnanswered(request, this);
}

void UIStateFishingFloatThrow::Cast(Kivra::Blueprint::FishHabitat habitat) {
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  if (!player) return;
  const auto& net = Me().Keepnet;
  hasCast_ = true;
  // The casting state takes over the spot effect. Emptying spotEffect_ in the same step keeps
  // Leave() from destroying an effect that is still in use. An empty keepnet gives the fish
  // reference 0.
  player->ChangeState(std::make_shared<CharacterStateFishingCasting>(
      target_, net.empty() ? 0 : net[0]->FishRef(), habitat, std::exchange(spotEffect_, nullptr).Get()));
}

void UIStateFishingFloatThrow::Update() {
  UIStateBase::Update();
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  if (!player) return;
  // Tested only after the cast, because before it the character is still walking or turning and
  // would not count as fishing.
  if (hasCast_ && !Fishingrod::IsFishing(player->GetCurrentCharacterState())) {
    // Something else has changed the character's state, so fishing ends here. The fish is in the keepnet all the same.
    CharacterHelper::UnequipTool(player, false);
    return UIManager::Instance().ChangeToBasicState();
  }
  if (!gaugeSlider && player->fishingrod && player->fishingrod->CanFishTimeStart()) ShowGauge();
  if (gaugeSlider) UpdateGauge();
}

void UIStateFishingFloatThrow::ShowGauge() {
  auto* holder = PlayerHelper::GetPlayer()->GetComponent<CharacterWidgetHolder>();
  auto* locator = dynamic_cast<AvatarLocatorWidget*>(holder ? holder->Show(AvatarLocatorWidget::kID) : nullptr);
  // gaugeSlider stays null here, so Update() tries again in the next frame. Once it is set, the
  // gauge is not set up again.
  if (!locator) return;
  gaugeSlider = locator->GetFishingSlider();
  gaugeSlider->object->SetActive(true);
  gaugeSlider->SetValue(0);
  gaugeTime = gaugeSlider->GetComponentInChildren<engine::Label>(true);
  if (gaugeTime) gaugeTime->object->SetActive(true);
}

void UIStateFishingFloatThrow::UpdateGauge() {
  fishingTime += engine::Clock::DeltaTime();
  // Runs from 0 to 1: after 2 of 8 seconds the value is 0.25 and the label shows 6.00 and the
  // unit.
  gaugeSlider->SetValue(fishingTime / totalProgressTime);
  float remaining = totalProgressTime - fishingTime;
  // When the time is up, the bar disappears but the state goes on. It is Update() that ends it,
  // once the character has left the fishing states.
  if (remaining <= 0) {
    gaugeSlider->object->SetActive(false);
  } else if (gaugeTime) {
    gaugeTime->text = fmt::format("{:.2f}{}", remaining, StringUtil::GetUIString("Time_Sec"));
  }
}
