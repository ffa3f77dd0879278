/*
 * Adds up the values of the skill effects that apply to a kind of object, a product, a place of
 * work and a town. The two rate functions only choose the effect type. GetBuffersValue() goes
 * through the player's effects, then through the workers at the place and their elves; an effect
 * has to pass IsNeedBuff() before its value is counted. Results are not stored, so each call reads
 * the present player data and the server's clock.
 */
#include "game/data/town/BufferController.h"

#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BufferData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Skill.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Master.h"
#include "schema/wire/Skill.h"

#include <algorithm>

namespace BufferController {

std::int32_t GetShortenTimeRate(SkillEffectObject effectObject, std::int32_t id, std::int32_t postion,
                                std::int32_t townId) {
  return GetBuffersValue(effectObject, SkillEffectType::ShortenTimeRate, id, postion, townId);
}

std::int32_t GetPlayerShortenTimeRate(SkillEffectObject effectObject, std::int32_t id, std::int32_t postion,
                                      std::int32_t townId) {
  return GetBuffersValue(effectObject, SkillEffectType::PlayerShortenTimeRate, id, postion, townId);
}

std::int32_t GetBuffersValue(SkillEffectObject effectObject, SkillEffectType effectType, std::int32_t id,
                             std::int32_t postion, std::int32_t townId) {
  const auto& avatar = DataManager::Instance().MyAvatar;
  if (!avatar || !avatar->BufferData) return 0;
  std::int32_t sum = 0;
  for (const auto& item : avatar->BufferData->buffers) {
    if (IsNeedBuff(effectObject, effectType, townId, item)) sum += GetbufferValue(item, id);
  }
  auto addElf = [&](ElfPetFollowTarget target, std::int64_t masterID) {
    auto elf = avatar->GetElfPetByFollowTarget(target, masterID);
    sum += GetElfBufferValue(elf.get(), effectObject, effectType, id, townId);
  };
  bool someoneWorks = false;
  for (const auto& [masterID, places] : avatar->BufferData->masterBuffer) {
    // Null if the worker has no entry for this place, which is also the case after
    // RemoveMasterBufferData().
    const auto* items = places.Find(postion);
    auto master = items && avatar->MasterData ? avatar->MasterData->Find(masterID) : nullptr;
    if (!master) continue;  // the worker works elsewhere, or has left the player
    sum += GetMasterBufferValue(*items, *master, effectObject, effectType, id, townId);
    addElf(ElfPetFollowTarget::Master, masterID);
    // Being at the place is enough, even if none of the worker's effects counted. The player's elf
    // is then left out.
    someoneWorks = true;
  }
  if (!someoneWorks) addElf(ElfPetFollowTarget::Player, 0);
  return sum;
}

std::int32_t GetMasterBufferValue(const std::vector<BufferItem>& bufferItems, const MasterInfo& master,
                                  SkillEffectObject effectObject, SkillEffectType effectType, std::int32_t id,
                                  std::int32_t townId) {
  std::int32_t sum = 0;
  for (const auto& item : bufferItems) {
    if (!IsNeedBuff(effectObject, effectType, townId, item)) continue;
    // For a matching product, an effectValue of 500 and a LevelValue() of 20 at level 4 give 500 +
    // 20 * 3 = 560.
    sum += GetbufferValue(item, id) + GetSkillValue(item, master.Data->Level());
  }
  return sum;
}

std::int32_t GetElfBufferValue(const ElfPetData* elf, SkillEffectObject effectObject, SkillEffectType effectType,
                               std::int32_t id, std::int32_t townId) {
  std::int32_t sum = 0;
  if (!elf) return sum;
  for (const auto& effect : elf->elf->SkillEffectList()) {
    // The elf's effects are kept as wire records, so each is joined with its design data here
    // before it can be tested.
    BufferItem item(*effect);
    if (!IsNeedBuff(effectObject, effectType, townId, item)) continue;
    sum += GetbufferValue(item, id) + GetSkillValue(item, elf->elf->Level());
  }
  return sum;
}

bool IsNeedBuff(SkillEffectObject effectObject, SkillEffectType effectType, std::int32_t townId,
                const BufferItem& currItem) {
  // An effect on All suits every requested object, but a request for All is met only by effects on
  // All.
  if (currItem.effectObject != SkillEffectObject::All && currItem.effectObject != effectObject) return false;
  if (currItem.effectType != effectType) return false;
  // The end time itself no longer belongs to the effect.
  if (ServerNow() >= currItem.endTime) return false;
  const auto& towns = currItem.TownRefList;
  return towns.empty() || std::ranges::find(towns, townId) != towns.end();
}

std::int32_t GetbufferValue(const BufferItem& item, std::int32_t id) {
  // With id 0 an effect counts in full, even if it is meant for certain products only.
  if (id == 0) return item.effectValue;
  // An empty list matches no product. Several matches still count the value once.
  bool isMeant = std::ranges::any_of(item.effectObjIds, [id](auto objId) { return objId == 0 || objId == id; });
  return isMeant ? item.effectValue : 0;
}

std::int32_t GetSkillValue(const BufferItem& item, std::int32_t lv) {
  auto skill = Designs().SkillV2->Item(item.skillId);
  // The base value belongs to level 1, so that level adds nothing.
  return skill ? skill->LevelValue() * (lv - 1) : 0;
}

}  // namespace BufferController
