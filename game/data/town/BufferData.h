#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What a skill does for a time, such as letting crops ripen faster.
class BufferItem {
 public:
  BufferItem(std::int32_t id, std::int32_t effectValue, engine::DateTime endTime, std::int32_t skillId,
             std::vector<std::int32_t> island, std::int32_t postion);
  explicit BufferItem(const Kivra::SkillEffect& effect, std::int32_t postion = 0);

  std::int32_t id;
  std::int32_t effectValue;
  engine::DateTime endTime;
  // What it works on, and what it does there.
  Kivra::Blueprint::SkillEffectObject effectObject{};
  Kivra::Blueprint::SkillEffectType effectType{};
  std::vector<std::int32_t> effectObjIds;  // on these only; 0 stands for all
  std::int32_t skillId;
  std::int32_t postion;                   // where the worker works who has it; 0 for everybody else
  std::vector<std::int32_t> TownRefList;  // in these towns only, if any
};

// The effects of the player's skills and of those of the workers. What has run out stays until new ones come.
class BufferData {
 public:
  using Effects = std::vector<std::shared_ptr<Kivra::SkillEffect>>;

  BufferData(const Effects& skillEffects, const std::vector<std::shared_ptr<Kivra::MasterInfo>>& masterInfos);
  void SetBufferData(const Effects& skillEffects);
  void SetMasterBuffersData(const Kivra::MasterInfo& masterInfo);
  void RemoveMasterBufferData(const Kivra::MasterInfo& masterInfo);

  std::vector<BufferItem> buffers;
  // By worker, and then by the place of work.
  engine::OrderedMap<std::int64_t, engine::OrderedMap<std::int32_t, std::vector<BufferItem>>> masterBuffer;
};
