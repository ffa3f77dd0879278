#pragma once

#include "engine/scene/Ref.h"
#include "game/core/jobs/IJob.h"
#include "game/foundation/Action.h"

#include <memory>

class CharacterBase;

// Another job, for when a character has a moment: it stands, walks or talks, with its usual face.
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

// The same with the player's own character, whoever that is by then.
class WaitForPlayerCharacterIdleJob final : public WaitForCharacterIdleJob {
 public:
  explicit WaitForPlayerCharacterIdleJob(engine::Routine routine);
  explicit WaitForPlayerCharacterIdleJob(Core::Action<> handler);
  engine::Routine Do() override;
};
