#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Something that the player can do with all factories of a kind for a time, such as reordering what they make.
class FactorySkillData {
 public:
  explicit FactorySkillData(const Kivra::FactorySkill& skill);
  // Whoever watched the old end hears nothing of the new one.
  void SetSkillTime(engine::DateTime endAt) { EndAt = engine::ReactiveValue<engine::DateTime>(endAt); }

  std::int32_t FactorySkillRefID = 0;
  engine::ReactiveValue<engine::DateTime> EndAt;
  std::shared_ptr<Kivra::Blueprint::FactorySkill> FactorySkillRef;
};
