#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <vector>

class BufferItem;
class ElfPetData;
class MasterInfo;

// Sums up the effects of skills, for the production times that are shown to the player. Rates are in ten-thousandths.
// `id` is the product (a crop or recipe; 0 for all), `postion` is the place of work (a plot or a kind of factory).
namespace BufferController {

using Kivra::Blueprint::SkillEffectObject;
using Kivra::Blueprint::SkillEffectType;

std::int32_t GetShortenTimeRate(SkillEffectObject effectObject, std::int32_t id, std::int32_t postion,
                                std::int32_t townId);
std::int32_t GetPlayerShortenTimeRate(SkillEffectObject effectObject, std::int32_t id, std::int32_t postion,
                                      std::int32_t townId);

// GetBuffersValue() returns the total effect of the player's skills, of the workers at this place, and of the elves
// that follow these workers. If nobody works there, the elf that follows the player counts instead.
std::int32_t GetBuffersValue(SkillEffectObject effectObject, SkillEffectType effectType, std::int32_t id,
                             std::int32_t postion, std::int32_t townId);
std::int32_t GetMasterBufferValue(const std::vector<BufferItem>& bufferItems, const MasterInfo& master,
                                  SkillEffectObject effectObject, SkillEffectType effectType, std::int32_t id,
                                  std::int32_t townId);
std::int32_t GetElfBufferValue(const ElfPetData* elf, SkillEffectObject effectObject, SkillEffectType effectType,
                               std::int32_t id, std::int32_t townId);

bool IsNeedBuff(SkillEffectObject effectObject, SkillEffectType effectType, std::int32_t townId,
                const BufferItem& currItem);
std::int32_t GetbufferValue(const BufferItem& item, std::int32_t id);
// Returns the bonus for the level `lv` of the worker or elf who has the skill.
std::int32_t GetSkillValue(const BufferItem& item, std::int32_t lv);

}  // namespace BufferController
