#pragma once

#include "engine/scene/Ref.h"
#include "game/core/jobs/IJob.h"
#include "game/foundation/Action.h"

#include <memory>

class CharacterBase;

// Runs another job when the character is free: when it stands, moves or talks, and shows no gesture.
class WaitForCharacterIdleJob : public IJob {
 public:
  WaitForCharacterIdleJob(engine::Ref<CharacterBase> character, engine::Routine routine);
  WaitForCharacterIdleJob(engine::Ref<CharacterBase> character, Core::Action<> handler);
  engine::Routine Do() override;

 protected:
  engine::Ref<CharacterBase> character_;

 private:
  std::shared_ptr<IJob> job_;
};

// Waits for the player's own character, which is looked up when the job begins.
class WaitForPlayerCharacterIdleJob final : public WaitForCharacterIdleJob {
 public:
  explicit WaitForPlayerCharacterIdleJob(engine::Routine routine);
  explicit WaitForPlayerCharacterIdleJob(Core::Action<> handler);
  engine::Routine Do() override;
};
