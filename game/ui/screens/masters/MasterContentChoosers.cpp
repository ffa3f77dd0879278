/*
 * Supplies the items and the reactions to a choice for two lists: the work a master does and the
 * food it eats. The work list is built from the design tables according to the job's kind of work,
 * and a choice is stored in the job, sent to the server and followed by closing the list on
 * success. The food list stays open after a successful feeding and refreshes itself, so that the
 * player can feed again.
 */
#include "game/ui/screens/masters/MasterContentChoosers.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/MasterRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/masters/ChooseWorkMasterData.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/ui/screens/shared/CoverScreen.h"
#include "game/world/workshops/FactoryController.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Master.h"

#include <algorithm>

static const engine::Declares<MasterWorkContentSelectWidget, ContentSelectWidget> declaredMasterWorkContentSelectWidget(
    "MasterWorkContentSelectWidget");
static const engine::Declares<MasterAddSupplyContentSelectWidget, ContentSelectWidget>
    declaredMasterAddSupplyContentSelectWidget("MasterAddSupplyContentSelectWidget");

static void OfferAsWork(std::vector<ContentSelectWidget::Cell>& items, std::shared_ptr<Kivra::Blueprint::Stuff> stuff,
                        std::int32_t level, const StorageStuffData& store) {
  // Leaves out goods without a design record and goods above the player's level. A level equal to
  // the limit is enough: at level 5, a limit of 5 is offered and a limit of 6 is not.
  if (!stuff || Me().Level < level) return;
  const auto& item = items.emplace_back(std::make_shared<ContentSelectCellData>());
  item->hasCount = store.FindItemByRefID(stuff->ID());
  item->levelLimit = level;
  // Moved last, because the lookup of the count above still reads the pointer.
  item->stuff = std::move(stuff);
}

std::vector<ContentSelectWidget::Cell> MasterWorkContentSelectWidget::ListItems() const {
  std::vector<Cell> items;
  if (chooseWorkData->workKind == Kivra::WorkKind::Farm) FarmWorkItemAdd(items);
  if (chooseWorkData->workKind == Kivra::WorkKind::Factory) FactoryWorkItemAdd(items);
  // The sort is stable, so items with the same level limit keep the order in which the tables list
  // them.
  std::ranges::stable_sort(items, {}, &ContentSelectCellData::levelLimit);
  return items;
}

void MasterWorkContentSelectWidget::FarmWorkItemAdd(std::vector<Cell>& items) const {
  const auto& tables = Designs();
  for (const auto& [id, crop] : tables.Crop->Records()) {
    // A crop and its seed share one ID, so the crop's ID finds the seed. Crops without such a
    // record and those of the Star type are skipped.
    auto seed = tables.Stuff->Item(crop->ID());
    if (!seed || crop->SeedType() == Kivra::Blueprint::SeedType::Star) continue;
    OfferAsWork(items, seed, seed->LevLimit(), *Me().Seed);
  }
}

void MasterWorkContentSelectWidget::FactoryWorkItemAdd(std::vector<Cell>& items) const {
  auto factory = std::dynamic_pointer_cast<FactoryController>(chooseWorkData->targetCtrl);
  // If the job's target is not a factory or has no data yet, nothing is added and the list stays
  // empty.
  if (!factory || !factory->Data) return;
  const auto& tables = Designs();
  for (const auto& [id, recipe] : tables.FactoryRecipe->Records()) {
    if (recipe->Factory() != factory->Data->FactoryRef->ID()) continue;
    OfferAsWork(items, tables.Stuff->Item(recipe->ID()), recipe->LevLimit(), *Me().Stuff);
  }
}

void MasterWorkContentSelectWidget::OnSelectChanged(const Cell& cell) {
  // Only goods of the Silo type must be in store. Others can be chosen with a count of 0. The test
  // comes before Mark, so a refused item changes neither the marking nor the job.
  if (cell->stuff->Type() == Kivra::Blueprint::StuffType::Silo && cell->hasCount < 1) {
    return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Insufficient_Seeds_Desc_01");
  }
  Mark(cell);
  // Must precede the request, which reads the target back from the job through workTarget().
  chooseWorkData->SetWorkTarget(cell->stuff->ID());
  NetworkHelper::SendMasterChooseWorkTargetReq(chooseWorkData->master->MasterID(), chooseWorkData->workKind,
                                               chooseWorkData->workTarget())
      ->OnSuccess(object, [this] { Hide(); });
}

std::vector<ContentSelectWidget::Cell> MasterAddSupplyContentSelectWidget::ListItems() const {
  return ListFoods([](const auto& stuff) { return stuff.EatVit(); });
}

void MasterAddSupplyContentSelectWidget::OnSelectChanged(const Cell& cell) {
  Mark(cell);
  // The master object may have been replaced since the screen opened, so the supply is judged by
  // the current one. If there is none any more, the screen closes.
  master = MasterScreens::Current(master);
  if (!master) return Hide();
  if (master->IsMaxSupply()) {
    MasterScreens::Hint("Master_AddSupplyButSupplyMaxTips");
    return Hide();
  }
  // Keeps the IDs by value, so the request doesn't depend on the cell or on the master object
  // still being the same when it is sent.
  auto feed = [this, screen = engine::Ref(object), masterId = master->MasterID(), food = cell->stuff->ID()] {
    // Covers the screen until the answer arrives, because only then is it known whether the master can eat more.
    NetworkHelper::SendMasterFeedReq(masterId, food)->Releasing(CoverScreen(kID))->OnSuccess(screen, [this] {
      UpdateList(false);
    });
  };
  // Passes the supply that is still missing as the limit: with a maximum of 100 and a supply of
  // 70, that is 30. The test for a full supply above has already dealt with a master who needs
  // nothing.
  Eat(cell, MasterScreens::MaxSupplyOf(*master) - master->Supply(), feed);
}
