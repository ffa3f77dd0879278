#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <vector>

class BufferItem;
class ElfPetData;
class MasterInfo;

// Sums up what skills do, for the times that the player is shown. Rates are in ten-thousandths. An id is what is asked
// about (a crop, a recipe; 0 for anything), a postion the place (a farm plot, a kind of factory).
namespace BufferController {

using Kivra::Blueprint::SkillEffectObject;
using Kivra::Blueprint::SkillEffectType;

std::int32_t GetShortenTimeRate(SkillEffectObject effectObject, std::int32_t id, std::int32_t postion,
                                std::int32_t townId);
std::int32_t GetPlayerShortenTimeRate(SkillEffectObject effectObject, std::int32_t id, std::int32_t postion,
                                      std::int32_t townId);

// Everybody's: the player's own, those of the workers at that place and of the elves that follow them. Where nobody
// works, the elf counts that follows the player.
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
// What the level of whoever has the skill adds.
std::int32_t GetSkillValue(const BufferItem& item, std::int32_t lv);

}  // namespace BufferController
