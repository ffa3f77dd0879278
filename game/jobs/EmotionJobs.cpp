#include "game/jobs/EmotionJobs.h"

#include "engine/platform/Log.h"
#include "game/characters/CharacterBase.h"

engine::Routine Jobs::SyncEmotion(std::int64_t, std::shared_ptr<Kivra::Blueprint::Emotion>, float,
                                  engine::Ref<CharacterBase>, engine::Vector2, bool) {
  engine::Pending("Jobs.SyncEmotion");
  co_return;
}
