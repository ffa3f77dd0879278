/*
 * Turns skill effects from the wire into BufferItems: one list for the player, and lists by worker
 * and place for the workers. Value and end time come from the wire record, the affected objects
 * from the design data. The setters replace what they stored before, the player's list as a whole
 * and the workers one at a time.
 */
#include "game/data/town/BufferData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Skill.h"
#include "schema/wire/Master.h"
#include "schema/wire/Skill.h"

BufferItem::BufferItem(std::int32_t id, std::int32_t effectValue, engine::DateTime endTime, std::int32_t skillId,
                       std::vector<std::int32_t> island, std::int32_t postion)
    : id(id),
      effectValue(effectValue),
      endTime(endTime),
      skillId(skillId),
      postion(postion),
      TownRefList(std::move(island)) {
  auto effect = Designs().SkillV2Effect->Item(id);
  // Without a design, effectObjIds stays empty, so GetbufferValue() gives 0 for any id but 0.
  if (!effect) return;
  effectObject = effect->EffectObject();
  effectType = effect->EffectType();
  effectObjIds = effect->EffectObjectId();
}

BufferItem::BufferItem(const Kivra::SkillEffect& effect, std::int32_t postion)
    : BufferItem(effect.ID(), effect.EffectValue(), effect.EndTime(), effect.SkillId(), effect.TownRefList(), postion) {
}

BufferData::BufferData(const Effects& skillEffects,
                       const std::vector<std::shared_ptr<Kivra::MasterInfo>>& masterInfos) {
  SetBufferData(skillEffects);
  for (const auto& masterInfo : masterInfos) SetMasterBuffersData(*masterInfo);
}

void BufferData::SetBufferData(const Effects& skillEffects) {
  buffers.clear();
  for (const auto& effect : skillEffects) buffers.emplace_back(*effect);
}

void BufferData::SetMasterBuffersData(const Kivra::MasterInfo& masterInfo) {
  auto& places = masterBuffer[masterInfo.MasterId()];
  // Drops the places that the worker has left since the last update.
  places.clear();
  for (const auto& [postion, effects] : masterInfo.WorkingSkillEffects()) {
    // A list that is present but empty still creates the place, which tells GetBuffersValue() that
    // someone works there.
    if (!effects || !effects->isset.SkillEffectList) continue;
    auto& items = places[postion];
    for (const auto& effect : effects->SkillEffectList()) items.emplace_back(*effect, postion);
  }
}

void BufferData::RemoveMasterBufferData(const Kivra::MasterInfo& masterInfo) {
  if (auto* places = masterBuffer.Find(masterInfo.MasterId())) places->clear();
}
