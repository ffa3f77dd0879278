/*
 * Delays a job until a character is free by checking the character once per frame, then hands over
 * the routine of the inner job. Both constructors turn their argument into a job, so Do() needs no
 * separate cases. The variant for the player fills in the character first and then uses the same
 * wait.
 */
#include "game/core/jobs/WaitForCharacterIdleJob.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/core/jobs/LambdaJob.h"
#include "game/core/jobs/WrapperJob.h"
#include "game/data/player/MyAvatarData.h"

#include <algorithm>
#include <utility>

static bool IsIdle(const CharacterBase& character) {
  using enum E_CHARACTER_STATE;
  constexpr E_CHARACTER_STATE kIdle[] = {IDLE, IDLE_LOOK_AT, WALK, RUN, TALKING};
  return std::ranges::count(kIdle, character.GetCurrentCharacterState()) > 0 &&
         character.GetEmotionState() == E_EMOTION_STATE::DEFAULT;
}

WaitForCharacterIdleJob::WaitForCharacterIdleJob(engine::Ref<CharacterBase> character, engine::Routine routine)
    : character_(character), job_(std::make_shared<WrapperJob>(std::move(routine))) {}
WaitForCharacterIdleJob::WaitForCharacterIdleJob(engine::Ref<CharacterBase> character, Core::Action<> handler)
    : character_(character), job_(std::make_shared<LambdaJob>(std::move(handler))) {}

engine::Routine WaitForCharacterIdleJob::Do() {
  // If the character is destroyed, the waiting ends and the job is dropped.
  while (character_ && !IsIdle(*character_)) co_yield nullptr;
  // The loop also ends for a destroyed character, so the reference is tested again.
  if (character_) co_yield job_->Do();
}

WaitForPlayerCharacterIdleJob::WaitForPlayerCharacterIdleJob(engine::Routine routine)
    : WaitForCharacterIdleJob(nullptr, std::move(routine)) {}
WaitForPlayerCharacterIdleJob::WaitForPlayerCharacterIdleJob(Core::Action<> handler)
    : WaitForCharacterIdleJob(nullptr, std::move(handler)) {}

engine::Routine WaitForPlayerCharacterIdleJob::Do() {
  // Without an avatar the reference stays null, and the job is dropped at once.
  if (auto avatar = AvatarManager::Instance().GetMyAvatar()) character_ = avatar->Character;
  return WaitForCharacterIdleJob::Do();
}
