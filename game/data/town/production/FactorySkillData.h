#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// A skill that the player has for a limited time in all factories of a kind, such as reordering the queue.
class FactorySkillData {
 public:
  explicit FactorySkillData(const Kivra::FactorySkill& skill);
  // Replaces EndAt together with its subscriptions: subscribers of the old EndAt are not told of the new one.
  void SetSkillTime(engine::DateTime endAt) { EndAt = engine::ReactiveValue<engine::DateTime>(endAt); }

  std::int32_t FactorySkillRefID = 0;
  engine::ReactiveValue<engine::DateTime> EndAt;
  std::shared_ptr<Kivra::Blueprint::FactorySkill> FactorySkillRef;
};
