/*
 * Forwards script commands for the player's character to the avatar and event managers, and offers
 * the waits for speech and arrival both as routines to yield inside another routine and as handles
 * obtained from NTAgentHelper::PlayAndWait().
 */
#include "game/npc/agents/PlayerHelper.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/events/WorldEventManager.h"
#include "game/npc/agents/NTAgentHelper.h"

namespace PlayerHelper {

PlayerCharacter* GetPlayer() { return AvatarManager::Instance().GetPlayerCharacter(); }

void LookAt(bool step, const Reactive::TargetBase& target) { AvatarManager::Instance().SetPlayerLookAt(step, target); }

void MoveTo(bool run, const Reactive::TargetBase& target, Core::Action<> actionOnTargetReached) {
  AvatarManager::Instance().SetPlayerMoveTo(run, target, std::move(actionOnTargetReached));
}

void WarpTo(const Reactive::TargetBase& target) { AvatarManager::Instance().SetPlayerWarpTo(target); }

void Speak(std::string tag) { WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::PLAYER_SPEAK, {std::move(tag)}); }

engine::Routine Routines::SpeakAndWait(std::string tag) {
  Speak(tag);
  co_yield NTAgentHelper::Routines::WaitForSpeech();
}

engine::Routine Routines::WaitUntilArrive() {
  return NTAgentHelper::Routines::WaitUntil([] {
    const PlayerCharacter* player = GetPlayer();
    // The player is looked up again at each check, and a missing player ends the wait instead of
    // blocking the script. Both path checks are needed: a path that is requested but not yet being
    // walked would otherwise count as arrival.
    return !player || (!player->IsPathRequested() && player->moveType != CharacterBase::MoveType::Path);
  });
}

engine::RoutineHandle SpeakAndWait(std::string tag) {
  return NTAgentHelper::PlayAndWait(Routines::SpeakAndWait(std::move(tag)));
}

engine::RoutineHandle WaitUntilArrive() { return NTAgentHelper::PlayAndWait(Routines::WaitUntilArrive()); }

}  // namespace PlayerHelper
