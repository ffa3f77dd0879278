// Hired workers in the town: where they appear, what they work on, and whose work a change in the town would disturb.

#include "game/core/assets/ResourceHelper.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/people/MasterData.h"
#include "game/data/town/AgentLocation.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/MasterJobs.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "game/world/paths/MoveTargets.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Factory.h"
#include "schema/design/Master.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"

#include <algorithm>

using Kivra::WorkKind;

// C++ initialises members in the order of their declaration, so Data must be declared before the
// two references to the design tables, which read the rarity and level through it. They use Data
// because the parameter has been moved from by then. `data` must not be null.
MasterInfo::MasterInfo(std::shared_ptr<Kivra::MasterInfo> data)
    : Data(std::move(data)),
      MasterRarityRef(Designs().MasterRarity->Item(Data->Rarity())),
      MasterLevelRef(Designs().MasterLevel->Item(Data->Level())),
      SpawnLoc(std::make_shared<AgentLocation>()),
      Appearence(std::make_shared<AvatarAppearenceData>()) {
  SpawnLoc->targetPos = std::make_shared<Reactive::TargetMasterHouse>();
  SpawnLoc->immediatePartsLoading = true;
  Appearence->Initialize();
  UpdateAppearence();
}

// The slots are stored before the job is pushed, so the job works with the new ones whenever it
// runs.
void MasterData::SetWorkSlotData(std::shared_ptr<Kivra::MasterWorkSlotChangeBase> slots) {
  workSlotData = std::move(slots);
  JobHelper::Push(Jobs::JudgmentMasterWorkAndVistNum());
}

// The number is looked up only in the manager for `workKind`, so the two must belong together.
// Kinds without a manager here give nullptr.
std::shared_ptr<OutdoorGridObjectController> MasterData::FindCtrl(WorkKind workKind, std::int64_t id) {
  switch (workKind) {
    case WorkKind::Farm:
      return FarmManager::Instance().Ctrls.Find(id);
    case WorkKind::Ranch:
      return RanchManager::Instance().Ctrls.Find(id);
    case WorkKind::Factory:
      return FactoryManager::Instance().Ctrls.Find(id);
    case WorkKind::Tree:
      return TreeManager::Instance().Ctrls.Find(id);
    default:
      return nullptr;
  }
}

namespace {

// Returns what the work produces. nullptr if that is not known, or if it is not a single thing.
std::shared_ptr<Kivra::Blueprint::Stuff> FindProduct(WorkKind workKind, std::int32_t workTarget) {
  // The meaning of `workTarget` depends on the kind: for a farm it is the key of the product
  // itself, for a factory the key of a recipe, and for a ranch the number of a ranch in the town.
  // Trees fall through to nullptr.
  auto& tables = Designs();
  if (workKind == WorkKind::Farm) return tables.Stuff->Item(workTarget);
  if (workKind == WorkKind::Factory) {
    auto recipe = tables.FactoryRecipe->Item(workTarget);
    // The recipe's own ID serves as the key of the thing it makes.
    return recipe ? tables.Stuff->Item(recipe->ID()) : nullptr;
  }
  if (workKind == WorkKind::Ranch) {
    auto ranch = GetOrNull(DataManager::Instance().Ranches, workTarget);
    return ranch ? tables.Stuff->Item(ranch->GetProduct()) : nullptr;
  }
  return nullptr;
}

}  // namespace

std::shared_ptr<engine::Texture> MasterData::GetWorkIconTexture(WorkKind workKind, std::int32_t workTarget) {
  if (workKind == WorkKind::Tree) return ResourceHelper::GetAchievementTexture("Achie_Ic14");
  // An unknown ranch gets the general livestock picture. This has to be tested before FindProduct,
  // whose nullptr would not tell a missing ranch from a missing product.
  if (workKind == WorkKind::Ranch && !DataManager::Instance().Ranches.Contains(workTarget)) {
    return ResourceHelper::GetItemIconTextureByName("LivestockProducts");
  }
  auto product = FindProduct(workKind, workTarget);
  return product ? ResourceHelper::GetItemIconTextureByName(product->Name()) : nullptr;
}

std::string MasterData::GetWorkName(WorkKind workKind, std::int32_t workTarget) {
  auto& storage = BlueprintStorage::Instance();
  if (workKind == WorkKind::Tree) return storage.GetUIString("Master_TreeAdd");
  // Unlike the icon, which shows the product, the name is that of the ranch itself, or a general
  // text if the ranch is not in the data.
  if (workKind == WorkKind::Ranch) {
    auto ranch = GetOrNull(DataManager::Instance().Ranches, workTarget);
    return ranch ? BlueprintExtensions::L10N(ranch->RanchRef)->ExtName() : storage.GetUIString("Master_RanchAdd");
  }
  auto product = FindProduct(workKind, workTarget);
  // An unknown product gives an empty name, so callers need not handle null.
  return product ? BlueprintExtensions::L10N(product)->ExtName() : std::string();
}

namespace {

// Adds to `ids` the numbers of those things in `controllers` that stand in `area`.
template <class Controllers>
void AddNear(const Controllers& controllers, const std::vector<GridPos>& area, std::vector<std::int64_t>& ids) {
  // Only the one grid position stored in the controller's data is compared, not every cell that
  // the thing may cover.
  for (const auto& [id, controller] : controllers) {
    if (std::ranges::find(area, controller->Data->GridPos) != area.end()) ids.push_back(id);
  }
}

}  // namespace

// Works in two steps: it collects the numbers of the things whose work the change disturbs, then
// picks the workers who are busy with one of them. Moving plot 12 next to plot 15 collects both
// 15, found around the new place, and 12 itself. Removing plot 12 collects only 12. For ranches
// and factories only a removal counts, so moving one yields no workers.
MasterData::Masters MasterData::TryGetMastersByTargetChangedLeadToMasterWorkStop(WorkKind workKind,
                                                                                 TargetChangedType changedType,
                                                                                 GridPos targetPos,
                                                                                 std::int64_t targetNo) const {
  // Workers also work on the plots or trees around their own, so a new plot or tree there disturbs the work.
  bool isSpreadOut = workKind == WorkKind::Farm || workKind == WorkKind::Tree;
  std::vector<std::int64_t> disturbed;
  if (changedType != TargetChangedType::Remove && isSpreadOut) {
    // The area lies around `targetPos`, which therefore has to be the new place when something
    // moves; for a removal it is not used.
    auto area = CreateAroundGridPos(targetPos, 2);
    if (workKind == WorkKind::Farm) AddNear(FarmManager::Instance().Ctrls, area, disturbed);
    if (workKind == WorkKind::Tree) AddNear(TreeManager::Instance().Ctrls, area, disturbed);
  }
  if (changedType == TargetChangedType::Remove || (changedType == TargetChangedType::Move && isSpreadOut)) {
    disturbed.push_back(targetNo);
  }

  Masters masters;
  // Outside the player's own town the result is empty, whatever was collected.
  if (!DataManager::Instance().IsInMyTown()) return masters;
  for (auto& master : FindMastersInWorkHouse()) {
    // WorkInfo() is read only once IsWorking() holds. The kinds must match because the collected
    // numbers belong to `workKind` alone, and the same number could stand for something of another
    // kind.
    if (!master->IsWorking() || master->WorkInfo()->WorkKind() != workKind) continue;
    auto places = master->GetManPosNoList(true);
    // One shared number is enough, and the worker is added once however many match. If nothing was
    // collected, nobody matches.
    if (std::ranges::find_first_of(places, disturbed) != places.end()) masters.push_back(master);
  }
  return masters;
}

// Unpacks the parameters for the overload above, so both follow the same rules.
MasterData::Masters MasterData::TryGetMastersByTargetChangedLeadToMasterWorkStop(
    const ITargetChangedLeadToMasterWorkStopParams& params, TargetChangedType changedType) const {
  return TryGetMastersByTargetChangedLeadToMasterWorkStop(params.workKind(), changedType, params.targetPos(),
                                                          params.targetNo());
}

// Asks without checking whether any work would stop, so the caller should first have found workers
// with the methods above. The change itself belongs in `yes`.
void MasterData::ShowPlaceOrMoveByTargetChangedLeadToMasterWorkStopTips(std::function<void()> yes) {
  AskPlayer::YesOrNo(
      BlueprintStorage::Instance().GetUIString("Master_MasterWorkingTargetChangedLeadToMasterWorkStopTips"),
      std::move(yes));
}
