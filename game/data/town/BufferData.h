#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// A temporary effect of a skill, such as crops that ripen faster.
class BufferItem {
 public:
  BufferItem(std::int32_t id, std::int32_t effectValue, engine::DateTime endTime, std::int32_t skillId,
             std::vector<std::int32_t> island, std::int32_t postion);
  explicit BufferItem(const Kivra::SkillEffect& effect, std::int32_t postion = 0);

  std::int32_t id;
  std::int32_t effectValue;
  engine::DateTime endTime;
  // The kind of object that is affected, and the kind of effect.
  Kivra::Blueprint::SkillEffectObject effectObject{};
  Kivra::Blueprint::SkillEffectType effectType{};
  std::vector<std::int32_t> effectObjIds;  // numbers of the affected objects; 0 stands for all
  std::int32_t skillId;
  std::int32_t postion;                   // where the worker with this skill works; 0 for all others
  std::vector<std::int32_t> TownRefList;  // the lands on which the effect applies; empty for all
};

// The effects of the skills of the player and the workers. Expired effects stay in the lists until new ones arrive.
class BufferData {
 public:
  using Effects = std::vector<std::shared_ptr<Kivra::SkillEffect>>;

  BufferData(const Effects& skillEffects, const std::vector<std::shared_ptr<Kivra::MasterInfo>>& masterInfos);
  void SetBufferData(const Effects& skillEffects);
  void SetMasterBuffersData(const Kivra::MasterInfo& masterInfo);
  void RemoveMasterBufferData(const Kivra::MasterInfo& masterInfo);

  std::vector<BufferItem> buffers;
  // Effects by worker, and then by place of work.
  engine::OrderedMap<std::int64_t, engine::OrderedMap<std::int32_t, std::vector<BufferItem>>> masterBuffer;
};
