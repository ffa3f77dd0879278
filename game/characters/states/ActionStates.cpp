/*
 * Plays the short scenes of a character: clips that run once, handing things over, reading,
 * praying, entering a warp and opening a door. A state starts its clip, then its routine or its
 * per-frame update waits for the end and goes back to idling. Some states have no end of their own
 * and last until another state is set. What a scene switches on outside the character's animation,
 * such as the prayer effect or the shadow's attachment, is undone in Leave(), so that it doesn't
 * depend on the clip playing to its end. Giving and receiving are tied together by world events.
 */
#include "game/characters/states/ActionStates.h"

#include "engine/animation/AnimationState.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/looks/CharacterShadow.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/npc/dialog/Talk.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/markers/Warp.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "schema/design/Clothing.h"

// Subclasses replace Play() alone. The length it returns decides how long the state lasts.
engine::Routine CharacterStateOneClip::Run() {
  co_yield StateWaitForSeconds(Play());
  BackToIdle();
}

float CharacterStateOneClip::Play() { return character->ChangeCharacterAnimation(clip); }
float CharacterStateChangePart::Play() { return character->ChangeCharacterAnimation(clip, reset); }
float CharacterStateEquipRelease::Play() { return character->ChangeCharacterAnimation(clip, false, true); }

float CharacterStateEquip::Play() {
  float length = character->ChangeCharacterAnimation(clip, false, true);
  auto& ui = UIManager::Instance();
  // The UI is changed only for the player, and only from its normal state, so that equipping
  // during a dialogue leaves the dialogue alone.
  if (character->IsPlayer() && ui.GetCurrentState() == UIState::Normal) ui.ChangeToBasicState();
  return length;
}

float CharacterStateLevelUp::Play() {
  // The effect gets the character's place and rotation once and isn't moved afterwards. Without an
  // effect, the clip still plays.
  if (auto* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_EventScene", nullptr)) {
    effect->SetPosition(character->object->Position());
    effect->SetRotation(character->object->Rotation());
  }
  character->StopMove(true);
  return CharacterStateOneClip::Play();
}

void CharacterStateLevelUp::Leave() {
  // 0 means that no effect was handed over, so there is nothing to release.
  if (levelUpFxID != 0) AssetChangesetManager::Instance().UnassignFX(levelUpFxID);
}

// Splits the clip at the moment of handing over. With a clip of 1.2 seconds, the event goes out
// after 0.5 seconds and the state ends 0.7 seconds later. An empty target skips the turn, but the
// event is still sent.
engine::Routine CharacterStateGive::Run() {
  constexpr float kHandOverAt = 0.5f;
  float length = character->ChangeCharacterAnimation("sell01");
  if (target) character->UpdateTargetAngle(target->Position());
  co_yield StateWaitForSeconds(kHandOverAt);
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::CHARACTER_APPROACH_TO_GIVE,
                                          {target, engine::Ref(character->object)});
  co_yield StateWaitForSeconds(length - kHandOverAt);
  BackToIdle();
}

float CharacterStateReceive::Play() {
  if (seller) character->UpdateTargetAngle(seller->Position());
  return CharacterStateOneClip::Play();
}

// Reports the exchange from both sides: each event names first the character that it is about,
// then the other one. Without a seller, or if the seller has no CharacterBase, the giver in both
// events is empty.
void CharacterStateReceive::Leave() {
  engine::Ref<CharacterBase> giver = seller ? seller->GetComponent<CharacterBase>() : nullptr;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::CHARACTER_GAVE, {giver, character});
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::CHARACTER_RECEIVED, {character, giver});
}

void CharacterStateTalking::Enter() {
  character->ChangeCharacterAnimation(animType == 1 ? "talk01" : "idle01", reset);
  character->StopMove(false);
}

// Turns once towards the target's position at that time. The routine then ends without going back
// to idling, so the character stays in this state until another one is set.
engine::Routine CharacterStateTalking::Run() {
  if (target) character->UpdateTargetAngle(target->currentPosition);
  co_return;
}

void CharacterStatePhoneAnswer::Enter() {
  constexpr int kMessage = GameConfig::Contents::ItemRefID_Message;
  auto tool = character->GetEquippedTool();
  // If the message is already in the hand, it isn't equipped again.
  if (tool && tool->EquipmentRef->ID() == kMessage) return;
  CharacterHelper::EquipTool(character.Get(), Designs().Equipment->Item(kMessage), false);
}

void CharacterStatePhoneAnswer::Update() {
  // The state lasts only while the dialogue is up. The dialogue must therefore be open by the
  // first update, or the character goes straight back to idling.
  if (UIManager::Instance().GetCurrentState() == UIState::Dialog) {
    character->ChangeCharacterAnimation("read_message01", true);
  } else {
    BackToIdle();
  }
  if (auto camera = GameManager::Scene->CameraController) character->UpdateTargetAngle(camera->currentPosition);
}

// Takes the message out of the hand whatever comes next, but plays the clip of putting it away
// only if the character is about to idle. Another state, such as walking, isn't interrupted for
// it.
void CharacterStatePhoneAnswer::Leave() {
  bool goesIdle = character->stateManager.NextStateID() == E_CHARACTER_STATE::IDLE;
  CharacterHelper::UnequipTool(character.Get(), false);
  if (!goesIdle) return;
  // The change to idling is still under way here, so the clip has to wait for the next frame. By
  // then the character may be gone or busy with something else, hence the second check.
  TraitCoroutineQ::EnqueueInNextFrame(character->object, [reader = character] {
    if (reader && reader->GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE) {
      reader->ChangeState(std::make_shared<CharacterStateEquipRelease>());
    }
  });
}

// Goes from the saved choice of statue to its building, then to the effect below the building's
// object. Returns nullptr as soon as one link is absent.
static engine::ParticleSystem* FindPrayerEffect() {
  const auto& statues = DataManager::Instance().WorShipStatueSaveData;
  if (!statues || !statues->NowWorShipData) return nullptr;
  auto statue = BuildingManager::Instance().Ctrls.Find(statues->NowWorShipData->BuildingId);
  auto* effect = statue && statue->Object
                     ? GOHelper::FindChild(statue->GetSceneObject(), "FX_collabo_Dravenmoor_prayer")
                     : nullptr;
  return effect ? effect->GetComponent<engine::ParticleSystem>() : nullptr;
}

void CharacterStateWorShipStatue::Enter() {
  character->ChangeCharacterAnimation("worship", true);
  // The effect is kept so that Leave() switches off the same one, without looking up the statue
  // again. If none is found, the character prays without it.
  _particleSystem = FindPrayerEffect();
  if (!_particleSystem) return;
  _particleSystem->object->SetActive(true);
  _particleSystem->Play();
}

// Watches the clip itself instead of waiting for a fixed time. If the character has no such clip,
// the state ends at once.
engine::Routine CharacterStateWorShipStatue::Run() {
  engine::Ref clip = character->FindClip("worship");
  while (clip && clip->enabled) co_yield nullptr;
  BackToIdle();
}

void CharacterStateWorShipStatue::Leave() {
  if (!_particleSystem) return;
  _particleSystem->object->SetActive(false);
  _particleSystem->Stop();
}

CharacterStatePlayAnim::CharacterStatePlayAnim(std::string animSet, std::string animName, bool playOnce)
    : CharacterState(E_CHARACTER_STATE::PLAY_ANIM),
      animSet(std::move(animSet)),
      animName(std::move(animName)),
      playOnce(playOnce) {}

void CharacterStatePlayAnim::Enter() {
  // Leave() switches the component on again. Characters without one can play the clip too.
  if (auto* talk = character->GetComponent<Talk>()) talk->SetEnabled(false);
}

void CharacterStatePlayAnim::Leave() {
  if (auto* talk = character->GetComponent<Talk>()) talk->SetEnabled(true);
}

engine::Routine CharacterStatePlayAnim::Run() {
  float length = character->ChangeCharacterAnimation(animSet, animName, false, true);
  // Ending the routine here doesn't end the state: without BackToIdle(), it holds until somebody
  // changes it.
  if (!playOnce) co_return;
  co_yield StateWaitForSeconds(length);
  BackToIdle();
}

// If the warp is farther away than this, the player runs.
static constexpr float kWalkToWarpWithin = 4.5f;

void CharacterStateEnterWarp::Enter() {
  // The goal lies one unit behind the warp's own position, against its forward direction. It has
  // to be set first, because the next line measures the distance to it.
  character->UpdateTargetPosition(warp->object->Position() - warp->object->Forward());
  isRun = character->IsPlayer() && character->distanceToStop > kWalkToWarpWithin;
  StartGait(isRun ? "run01" : "walk01", false);
}

// Changes from running to walking once and never back. A player who starts 6 units away runs until
// less than 4.5 are left, then walks the rest.
void CharacterStateEnterWarp::Update() {
  if (isRun && character->distanceToStop < kWalkToWarpWithin) {
    isRun = false;
    StartGait("walk01", false);
  }
  isRun ? PlayRunSound(engine::Clock::DeltaTime()) : PlayWalkSound(engine::Clock::DeltaTime());
  character->Move((isRun ? character->runSpeed : character->walkSpeed) * character->MoveSpeed());

  if (character->distanceToTarget > 0.2f) {
    // Standing still before the goal is reached means that the character can't get there, so it
    // gives up.
    if (!character->IsMoving()) BackToIdle();
  } else if (character->IsPlayer() && warp && !std::exchange(hasWarped_, true)) {
    warp->OnWarp();
  }
}

void CharacterStateOpenDoor::Enter() {
  // Leave() must release the shadow again, or it would stay on the spine in the states that
  // follow.
  if (auto* shadow = character->GetComponent<CharacterShadow>()) shadow->AttachToSpine();
  StartGait("dooropen01", false);
}

// Counts its own time up to walkLength. The character isn't moved from here.
void CharacterStateOpenDoor::Update() {
  idleTimer += engine::Clock::DeltaTime();
  if (idleTimer >= walkLength) BackToIdle();
}

void CharacterStateOpenDoor::Leave() {
  if (auto* shadow = character->GetComponent<CharacterShadow>()) shadow->ReleaseFromSpine();
}

// Neither this state nor the next has an end here: both hold their clip until another state is
// set.
void CharacterStateHairCut::Enter() { character->ChangeCharacterAnimation("idle01"); }
void CharacterStateBeautyWait::Enter() { character->ChangeCharacterAnimation("beauty_wait01"); }
