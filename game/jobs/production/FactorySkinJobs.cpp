/*
 * Applies changes of workshop skins and skills to the player's data and, for skins, to the
 * workshops on view. A changed skin is stored first, then the workshops it is made for choose
 * their active skin again, and only then are the shown ones redrawn. A changed skill gets a new
 * end time, after which its workshops choose their active skill again.
 */
#include "game/jobs/production/FactorySkinJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactorySkillData.h"
#include "game/data/town/production/FactorySkinData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Factory.h"
#include "schema/wire/Factory.h"

#include <algorithm>

namespace {

// Returns the workshops on all lands of the town for which this skin or skill is made. `design` may be nullptr.
template <class Design>
std::vector<std::shared_ptr<FactoryData>> FactoriesFor(const std::shared_ptr<Design>& design) {
  // With no design the list stays empty, so callers can pass on the result of a lookup without
  // testing it.
  std::vector<std::shared_ptr<FactoryData>> found;
  for (const auto& [number, factory] : DataManager::Instance().Factories) {
    if (design && factory->FactoryRef && factory->FactoryRef->ID() == design->Factory()) found.push_back(factory);
  }
  return found;
}

void UpdateFactorySkinData(const Jobs::Changes<Kivra::FactorySkinChangeBase>& changes) {
  auto& skins = DataManager::Instance().FactorySkins;
  for (const auto& change : changes) {
    if (const auto& add = change->FactorySkinChangeAdd()) {
      TownObjects::AddNew(skins, add->SkinRef());
      // Written through the map and not through the result of AddNew(), so that a skin that is
      // already there, such as a default one, gets the new values too.
      skins[add->SkinRef()]->SetSkinData(add->SkinRef(), add->Apply());
    } else if (const auto& state = change->FactorySkinChangeState()) {
      auto skin = GetOrNull(skins, state->SkinRef());
      if (!skin) continue;
      skin->SetSkinData(state->SkinRef(), state->Apply());
      // Has to follow SetSkinData(), so that the choice is made with the new `Apply` value.
      for (const auto& factory : FactoriesFor(skin->FactorySkinRef)) factory->FindActiveSkin();
    }
  }
}

void ApplyFactorySkin(const Jobs::Changes<Kivra::FactorySkinChangeBase>& changes) {
  for (const auto& change : changes) {
    const auto& state = change->FactorySkinChangeState();
    if (change->FactorySkinChangeAdd() || !state) continue;
    for (const auto& data : FactoriesFor(Designs().FactorySkin->Item(state->SkinRef()))) {
      auto factory =
          TownObjects::ShownController(FactoryManager::Instance(), DataManager::Instance().Factories, data->FactoryID);
      // A workshop in another state keeps its present look here, although its data already names
      // the new active skin.
      if (factory && data->FactoryState == Kivra::FactoryState::Normal) factory->ChangeFactorySkin();
    }
  }
}

// Moves the end of a skill the player already has, or adds the skill with this end if it is not in
// the list yet, so a skill does not appear twice.
void SetFactorySkillEnd(std::int32_t skillRef, engine::DateTime endAt) {
  auto& skills = Me().FactorySkills;
  auto known = std::ranges::find(skills, skillRef, &FactorySkillData::FactorySkillRefID);
  if (known != skills.end()) return (*known)->SetSkillTime(endAt);
  Kivra::FactorySkill skill;
  skill.SetSkillRef(skillRef);
  skill.SetEndAt(endAt);
  skills.push_back(std::make_shared<FactorySkillData>(skill));
}

}  // namespace

engine::Routine Jobs::ApplyFactorySkinChange(Changes<Kivra::FactorySkinChangeBase> changes) {
  UpdateFactorySkinData(changes);
  ApplyFactorySkin(changes);
  co_return;
}

// Only changes the data, because skills are not visible in the town.
engine::Routine Jobs::ApplyFactorySkillChange(Changes<Kivra::FactorySkillChangeBase> changes) {
  for (const auto& change : changes) {
    const auto& end = change->FactorySkillChangeEndAt();
    // Changes that carry no end time are passed over.
    if (!end) continue;
    SetFactorySkillEnd(end->SkillRef(), end->EndAt());
    for (const auto& factory : FactoriesFor(Designs().FactorySkill->Item(end->SkillRef()))) factory->FindActiveSkill();
  }
  co_return;
}
