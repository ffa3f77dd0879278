/*
 * Applies the server's news about the present town to the data and starts the effect for new field
 * points. ApplyTownChange() and ApplyTownFieldPointChanges() look up the town when they run and
 * end at once if there is none. A new land goes through OpenLand(), which files it by its design.
 * For field points, the total comes from the server, but the number that flies in comes from the
 * design tables through FieldPointOf().
 */
#include "game/jobs/town/TownJobs.h"

#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/jobs/buildings/HouseJobs.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/flyins/CounterMagnets.h"
#include "game/world/sky/SkyManager.h"
#include "schema/design/Activity.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Land.h"
#include "schema/design/Specialty.h"
#include "schema/design/Town.h"
#include "schema/wire/FieldDeco.h"
#include "schema/wire/House.h"
#include "schema/wire/Town.h"

#include <optional>

static void OpenLand(TownData& town, const std::shared_ptr<Kivra::TownLand>& land) {
  const BlueprintTables& tables = Designs();
  // The default land has its design in the Town table, the others in LandRelation under
  // TownCfgRef. If no design is found, the land is still added to TownLands but to neither list of
  // opened lands.
  if (land->TownRef() == GameConfig::Contents::TownRefID_Default) {
    if (auto design = tables.Town->Item(land->TownRef())) town.OpenedTownRefs.Add(design);
  } else if (auto design = tables.LandRelation->Item(land->TownCfgRef())) {
    town.OpenedNFTTownRefs.Add(design);
  }
  town.TownLands.push_back(land);
  HudNews::MultiTown = true;
}

engine::Routine Jobs::ApplyTownChange(std::vector<std::shared_ptr<Kivra::TownChangeBase>> changes) {
  auto town = DataManager::Instance().Town;
  if (!town) co_return;
  for (const auto& change : changes) {
    // Only the first part that is set counts, in the order name, new land, day and night, lock. A
    // change that carries two of them would have just the first applied.
    if (const auto& name = change->TownChangeName()) {
      town->Name = name->TownName();
    } else if (const auto& add = change->TownChangeAdd()) {
      if (add->Town()) OpenLand(*town, add->Town());
    } else if (const auto& dayNight = change->TownChangeDayNight()) {
      town->TownDayNightState = dayNight->State();
      SkyManager::Instance().SetDayNNight();
    } else if (const auto& state = change->TownChangeState()) {
      // Every land with this number gets the new lock state. If the number is unknown, nothing
      // changes.
      for (const auto& land : town->TownLands) {
        if (land->TownRef() == state->TownRef()) land->SetLock(state->Lock());
      }
    }
  }
}

engine::Routine Jobs::AddNewHouse(std::shared_ptr<Kivra::House> house) {
  const DataManager& data = DataManager::Instance();
  // IsInMyTown() is asked before Town is used. The NPC town is left out even if it counts as the
  // player's own.
  if (data.IsInMyTown() && data.Town->ID != GameConfig::Contents::NpcTownID) SetHouseData({house});
  co_return;
}

static std::optional<std::int32_t> FieldPointOf(std::int32_t refID, IdentifierType type) {
  const BlueprintTables& tables = Designs();
  auto of = [](const auto& design) {
    return design ? std::optional<std::int32_t>(design->FieldPoint()) : std::nullopt;
  };
  // A statue without a design gives an empty result at once. The other types fall back to
  // Facility: a FieldDeco that is not in Artifact is looked up there, and so is a type with no
  // table of its own here. A design with 0 points is still a result and stops the search.
  if (type == IdentifierType::WorShipStatue) return of(tables.ActivityBuilding->Item(refID));
  std::optional<std::int32_t> point;
  if (type == IdentifierType::FieldDeco) point = of(tables.Artifact->Item(refID));
  if (type == IdentifierType::SpecialtyMaker) point = of(tables.Specialty->Item(refID));
  return point ? point : of(tables.Facility->Item(refID));
}

void Jobs::StartFieldPointAnim(std::int32_t point) {
  auto* effect = FlyInEffect::Spawn<MagnetFieldPoint>("Magnet FieldPoint");
  // ApplyTownFieldPointChanges() has already stored the total by now, so a missing effect costs
  // only the animation.
  if (!effect) return;
  effect->value = "+" + ToNumberString(point);
  effect->HoldFX();
}

engine::Routine Jobs::ApplyTownFieldPointChanges(Changes<Kivra::FieldPointChangeBase> changes,
                                                 std::int32_t artifactRefId, IdentifierType identifierType) {
  auto town = DataManager::Instance().Town;
  if (!town) co_return;
  for (const auto& change : changes) {
    const auto& total = change->FieldPointChangeFieldPoint();
    if (!total) continue;
    // This is the new total, not the gain, so it replaces the old value. If it goes from 120 to
    // 135, 135 is stored, while the effect shows the points of the design, such as "+15".
    town->FieldPoint = total->NewFieldPoint();
    if (auto point = FieldPointOf(artifactRefId, identifierType)) StartFieldPointAnim(*point);
  }
}
