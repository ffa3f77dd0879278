/*
 * Takes a character through fishing as a chain of timed states, most of which play a clip for the
 * rod and one for the body and then change to the next. Casting leads to holding; a shake leads
 * through the fight and the pull to a cancelled attempt, unless another state steps in. A strike
 * leads to showing the fish and then to storing it. The changes to the shake and the strike come
 * from outside these states. Cleanup sits in the Leave methods, so that it also happens when a
 * state is interrupted.
 */
#include "game/characters/states/FishingStates.h"

#include "engine/math/Random.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/looks/CharacterBoneProxy.h"
#include "game/characters/props/Fishingrod.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/interaction/fishing/UIStateFishingResult.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/FishObject.h"
#include "schema/design/Fish.h"
#include "schema/wire/Fish.h"

float CharacterStateWithRod::PlayRod(std::string_view rodClip) {
  return character->ChangeItemAnimation(EquipmentSocket::RightHand, rodClip, false);
}

// Returns the length of the body clip, not the rod's, so states that wait for the result follow
// the body.
float CharacterStateWithRod::Play(std::string_view rodClip, std::string_view bodyClip) {
  PlayRod(rodClip);
  return character->ChangeCharacterAnimation(bodyClip);
}

void CharacterStateWithRod::PlaySound(std::string_view sound, float volume) {
  SoundManager::Instance().PlayPosition(-1, sound, volume, false, character->object->Position());
}

void CharacterStateWithRod::ShowCatch(FishBody* fish) {
  Play("fishnice01", "fish_nice01");
  character->StopMove(true);
  CharacterBoneProxy* bones = character->GetCharacterBoneProxy();
  // Without a fish or bones the character still makes the gesture, only with an empty hand.
  if (fish && bones) fish->HangFrom(bones->GetSocketAcc(EquipmentSocket::LeftHand));
}

// Leaves the rod alone if the state is invalid and its owner is going, because the character is
// then being torn down.
void CharacterStateWithRod::PutRodAway() {
  bool isBeingDestroyed = Invalid && IsOwnerGoing();
  if (!isBeingDestroyed) CharacterHelper::UnequipTool(character.Get(), false);
}

CharacterStateFishingCasting::CharacterStateFishingCasting(const engine::Vector3& corkTargetPos,
                                                           std::int32_t targetFishRefID,
                                                           Kivra::Blueprint::FishHabitat habitat,
                                                           engine::SceneObject* fishingSpotFX)
    : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_CASTING),
      corkTargetPos(corkTargetPos),
      targetFishRefID(targetFishRefID),
      habitat(habitat),
      fishingSpotFX(fishingSpotFX) {}

engine::Routine CharacterStateFishingCasting::Run() {
  PlaySound("3D-Fish-Cast", 0.8f);
  co_yield StateWaitForSeconds(Play("fishcasting01", "fish_casting01"));
  // Hands the effect over and clears the field first, so that Leave finds nothing to destroy. If
  // the cast is interrupted, the field is still set and Leave destroys the effect.
  character->ChangeState(std::make_shared<CharacterStateFishingHold>(std::exchange(fishingSpotFX, nullptr).Get()));
}

void CharacterStateFishingCasting::Leave() {
  if (fishingSpotFX) fishingSpotFX->Destroy();
  // The cork is dropped here rather than in Run, so it happens on leaving, after the clip when the
  // cast runs to its end.
  if (!IsOwnerGoing() && character->fishingrod)
    character->fishingrod->DropCork(corkTargetPos, targetFishRefID, habitat);
}

CharacterStateFishingHold::CharacterStateFishingHold(engine::SceneObject* fishingSpotFX)
    : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_HOLD), fishingSpotFX(fishingSpotFX) {}

void CharacterStateFishingHold::Update() {
  // The rod ends this state. It is gone if a late answer has dressed the character anew, and then nothing else would.
  if (!character->fishingrod || !character->fishingrod->corkObject) BackToIdle();
}

// The effect handed over by the casting state belongs to this one now and lasts until the hold
// ends.
void CharacterStateFishingHold::Leave() {
  if (fishingSpotFX) fishingSpotFX->Destroy();
}

// Only the rod gets a clip here; the body keeps the one it has.
engine::Routine CharacterStateFishingShake::Run() {
  PlayRod("fishshake01");
  co_yield StateWaitForSeconds(1);
  character->ChangeState(std::make_shared<CharacterStateFishingFight>());
}

engine::Routine CharacterStateFishingFight::Run() {
  co_yield StateWaitForSeconds(Play("fishfight01", "fish_fight01"));
  character->ChangeState(std::make_shared<CharacterStateFishingLooping>());
}

// Gives the seconds before the last chance to strike. The player's depend on the fishing grade,
// and are 0 if the grade has no entry. Other characters get a random time from 2 to 4 seconds.
static float PullTimeOf(const CharacterBase& angler) {
  if (!angler.IsPlayer()) return engine::RandomRange(2.f, 4.f);
  auto grade = Designs().FishingGrade->Item(Me().GetFishingGrade());
  return grade ? grade->FishPullTime() : 0;
}

engine::Routine CharacterStateFishingLooping::Run() {
  PlaySound("3D-Fish-Loop", 0.7f);
  Play("fishlooping01", "fish_looping01");
  co_yield StateWaitForSeconds(PullTimeOf(*character));
  character->ChangeState(std::make_shared<CharacterStateFishingLoopingTake>());
}

// If nothing else changes the state within this second, the attempt is cancelled. For a character
// other than the player, that is 3 to 5 seconds after the pull began.
engine::Routine CharacterStateFishingLoopingTake::Run() {
  co_yield StateWaitForSeconds(1);
  character->ChangeState(std::make_shared<CharacterStateFishingCancel>());
}

CharacterStateFishingStrike::CharacterStateFishingStrike(FishObject* target)
    : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_STRIKE), target(target) {}

engine::Routine CharacterStateFishingStrike::Run() {
  PlaySound("3D-Fish-Strike", 0.8f);
  // The fish changes state before the wait, so it already counts as caught while the strike clip
  // plays.
  if (target) target->ChangeState(std::make_shared<FishStateCatched>());
  co_yield StateWaitForSeconds(Play("fishstrike01", "fish_strike01"));
  character->ChangeState(std::make_shared<CharacterStateFishingNice>(target.Get()));
}

CharacterStateFishingNice::CharacterStateFishingNice(FishObject* target)
    : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_NICE), target(target) {}

void CharacterStateFishingNice::Enter() {
  PlaySound("3D-Prize", 1);
  // Must be read before ShowCatch, which may hang the fish from the hand. Leave needs the old
  // parent to put the fish back.
  if (target) targetParent = target->object->Parent();
  ShowCatch(target.Get());
}

engine::Routine CharacterStateFishingNice::Run() {
  // For other characters the routine ends here, and they keep showing the fish until something
  // else changes their state.
  if (!character->IsPlayer()) co_return;
  if (auto camera = GameManager::Scene->CameraController) {
    camera->SetLookAtTarget(character->object);
    // Remembered only when there is a camera controller, so RestoreZoom has nothing to do
    // otherwise.
    zoomBefore_ = camera->currentZoomRate;
    camera->SetZoomRate(1.2f);
  }
  co_yield StateWaitForSeconds(3);
  RestoreZoom();
  // The loop below ends as soon as the result is not the current UI state, so the character stores
  // the fish only after the screen has closed.
  UIManager::Instance().ChangeState(UIStateFishingResult::OfKeepnet());
  while (UIManager::Instance().GetCurrentState() == UIState::FishingResult) co_yield nullptr;
  character->ChangeState(std::make_shared<CharacterStateFishingStorage>());
}

void CharacterStateFishingNice::RestoreZoom() {
  // Emptying the field makes a second call harmless: Run restores the zoom after three seconds,
  // and the call in Leave then changes nothing. If the state is interrupted earlier, Leave does
  // the restoring.
  auto zoom = std::exchange(zoomBefore_, std::nullopt);
  if (zoom && GameManager::Scene->CameraController) GameManager::Scene->CameraController->SetZoomRate(*zoom);
}

void CharacterStateFishingNice::Leave() {
  if (IsOwnerGoing()) return;
  RestoreZoom();
  PlayRod("fishidle01");
  if (target && targetParent) target->object->SetParent(targetParent.Get());
}

engine::Routine CharacterStateFishingStorage::Run() {
  co_yield StateWaitForSeconds(character->ChangeCharacterAnimation("fish_storage01"));
  BackToIdle();
}

void CharacterStateFishingStorage::Leave() {
  if (IsOwnerGoing()) return;
  // The job may run after this state is gone, so it captures its own copy of the character
  // reference instead of the state.
  JobHelper::Push([angler = character] { CharacterHelper::UnequipTool(angler.Get(), true); });
}

engine::Routine CharacterStateFishingCancel::Run() {
  PlaySound("3D-Fish-Strike", 0.8f);
  co_yield StateWaitForSeconds(Play("fishstrike01", "fish_strike01"));
  BackToIdle();
}

// The rod is put away for every character, but the message and the return to the basic UI are for
// the player alone. The number completes the message key, as in "MPC_FishingMissed2".
void CharacterStateFishingCancel::Leave() {
  PutRodAway();
  if (IsOwnerGoing() || !character->IsPlayer()) return;
  DialogManager::Instance().SpeakMessage("MPC_FishingMissed" + std::to_string(engine::RandomRange(1, 4)));
  UIManager::Instance().ChangeToBasicState();
}
