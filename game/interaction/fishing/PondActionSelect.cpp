/*
 * Handles a tap on the pond, from the ray into the water to the start of fishing. Run() first
 * rules out a level that is too low, then handles a running cutscene, and then lets the state of
 * the contest decide between opening the contest screen and fishing. To fish, the character walks
 * to the bank if necessary, turns to the spot and enters the fishing state. A marker shows the
 * chosen spot on the way; whichever step fails has to destroy it, until FishAt() hands it to the
 * fishing state.
 */
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/ActionStates.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/interaction/actions/FishingActions.h"
#include "game/interaction/fishing/PondCast.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/services/SoundManager.h"
#include "game/text/StringUtil.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/fishing/PondFishingWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/Pond.h"
#include "schema/design/Level.h"

namespace {

using SpotMarker = engine::Ref<engine::SceneObject>;

void SpawnTouchFX(const engine::Vector3& point) {
  auto* ripple =
      ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_TargetFishingA02", GameManager::Scene->FXGroup.Get());
  if (ripple) ripple->SetPosition(point);
}

void OpenContest(std::int32_t tab) {
  UIManager::Instance().ChangeToGUIView<PondFishingWidget>([tab](PondFishingWidget& view) { view.startTab = tab; });
}

void GiveUpSpot(const SpotMarker& marker) {
  UIManager::Instance().DeselectObject(false);
  if (marker) marker->Destroy();
}

void DoPondFishing(const SpotMarker& marker, const engine::Vector3& spawnPoint,
                   const std::function<bool()>& isStillHere) {
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  // The marker may be missing, either because it was not created or because it was destroyed
  // during the walk; there is nothing to fish at then.
  if (!player || !marker) return GiveUpSpot(marker);
  UIManager::Instance().DeselectObject(false);
  // Run() has tested this already, but the contest can end while the character walks.
  if (!DataManager::Instance().Town->PondFishing->IsStarted()) {
    player->ChangeState(std::make_shared<CharacterStatePlayAnim>("notallowed01", true));
    return marker->Destroy();
  }
  LookAtFishingSpot(*player, marker->Position());
  player->StopPathMove(false);
  // The turn takes time as well, so the test made at the tap is repeated just before the cast.
  auto fish = [=] { isStillHere() ? FishAt(marker.Get(), spawnPoint, false, false) : GiveUpSpot(marker); };
  player->TurnTo(marker->Position(), fish, [marker] { GiveUpSpot(marker); });
}

void MoveToPondFishing(const Pond& pond, const engine::Vector3& spot, const engine::Vector3& spawnPoint) {
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  if (!player) return;
  SpotMarker marker = MarkFishingSpot(spot);
  auto isStillHere = UIManager::Instance().StillHere();
  if (StandsAtBank(*player, pond)) return DoPondFishing(marker, spawnPoint, isStillHere);
  // Shared by both callbacks. Once arrive has run, the marker belongs to the steps after it, and a
  // later call of the failure callback must not destroy it.
  auto hasArrived = std::make_shared<bool>();
  auto arrive = [=] {
    *hasArrived = true;
    DoPondFishing(marker, spawnPoint, isStillHere);
  };
  player->MoveTo(spot, 1, arrive, [=] {
    if (!*hasArrived) GiveUpSpot(marker);
  });
}

}  // namespace

void PondActionSelect::Run() {
  using enum PondFishingContestJoinState;
  auto* pond = context->target() ? context->target()->GetComponent<Pond>() : nullptr;
  // The ray reaches 40 units and can hit water or ground height. The hit point becomes the fishing
  // spot, so without a hit there is nothing to do.
  engine::RayHit hit = engine::Physics::Raycast(
      context->inputTarget.inputRay, 40, static_cast<int>(LayerDef::maskForWater | LayerDef::maskForGroundHeight));
  if (!pond || !hit) return;
  SoundManager::Instance().PlayPosition(-1, "3D-Water-Select", 0.8f, false, hit.point);

  const DataManager& data = DataManager::Instance();
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::PondFishing);
  if (Me().Level < level) {
    ActionHelper::ShowLevelLock(hit.collider->object, level, StringUtil::GetUIString("FieldProp_Pond"));
    return SpawnTouchFX(hit.point);
  }

  UIManager& ui = UIManager::Instance();
  // A pond without a spawn point of its own lets the fish appear where the player tapped.
  engine::Vector3 spawnPoint = pond->pondFishSpawnPoint ? pond->pondFishSpawnPoint->Position() : hit.point;
  // During a cutscene the contest is not consulted and the character does not walk: the cast
  // begins at once in guide mode. A tap while pond fishing is already under way is dropped, so
  // that no second marker and state are created.
  if (CutsceneManager::Instance().IsPlaying()) {
    ui.DeselectObject(false);
    if (ui.GetCurrentState() == UIState::PondFishing) return;
    SpawnTouchFX(hit.point);
    return FishAt(MarkFishingSpot(hit.point), spawnPoint, true, false);
  }

  constexpr std::int32_t kContest = PondFishingWidget::kCurrentContest, kGrade = PondFishingWidget::kGrade;
  const PondFishingData& contest = *data.Town->PondFishing;
  PondFishingContestJoinState part = contest.JoinState.Value();
  // Comes first, so a waiting reward opens the contest tab even if the contest is no longer
  // running.
  if (part == HasReward) return OpenContest(kContest);
  if (part != Finished) {
    if (!contest.IsStarted()) return OpenContest(data.IsInMyTown() ? kContest : kGrade);
    // Away from home, a player who is not in this town's contest gets a screen instead of a cast.
    // If the player's own state is Joined nevertheless, it is the grade tab, otherwise the contest
    // tab. At home this test is skipped.
    if (!data.IsInMyTown() && !contest.IsJoined(data.MyAvatarID))
      return OpenContest(part == Joined ? kGrade : kContest);
  }
  ui.DeselectObject(false);
  SpawnTouchFX(hit.point);
  // After Finished the tap still shows the ripple, but no walk or cast follows.
  if (part != Finished) MoveToPondFishing(*pond, hit.point, spawnPoint);
}
