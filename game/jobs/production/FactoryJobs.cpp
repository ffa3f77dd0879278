/*
 * Carries wire messages about workshops, their skins and their production queues into the game
 * data and from there onto the screen. When a town is set up, the Set functions fill DataManager
 * and ApplyFactory() without arguments spawns what is shown. Later batches go through
 * ApplyFactoryChange(), which runs UpdateFactoryData() over the whole batch before ApplyFactory()
 * goes over the same batch. The second pass reads places, elements and queues back from the data,
 * so the two must not be swapped.
 */
#include "game/jobs/production/FactoryJobs.h"

#include "game/data/town/PropManageData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/data/town/production/FactorySkinData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/VectorExtensions.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "game/world/workshops/PropConstruction.h"
#include "schema/design/Factory.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"

static void AddSkin(std::int32_t skinRef, bool apply) {
  if (auto data = TownObjects::AddNew(DataManager::Instance().FactorySkins, skinRef)) data->SetSkinData(skinRef, apply);
}

void Jobs::SetFactorySkinData(const std::vector<std::shared_ptr<Kivra::FactorySkin>>& factorySkinList) {
  // All players have the default skins.
  for (const auto& [id, skin] : Designs().FactorySkin->Records()) {
    if (skin->Default()) AddSkin(id, false);
  }
  for (const auto& skin : factorySkinList) AddSkin(skin->SkinRef(), skin->Apply());
}

namespace {

// Returns nullptr if the number is taken.
std::shared_ptr<FactoryData> AddFactoryData(const Kivra::Factory& factory, FactoryBuildState buildState) {
  auto data = TownObjects::AddNew(DataManager::Instance().Factories, factory.FactoryNo());
  if (!data) return nullptr;
  data->Set(factory.FactoryNo(), factory.FactoryRef(), factory.TownRef());
  data->SetPos(TownObjects::PlaceOf(factory), factory.Direction());
  data->SetState(factory.State(), factory.BuildAt());
  data->SetCapacity(factory.Capacity());
  data->SetElement(factory.Element());
  data->BuildState = buildState;
  // Skins and skills belong to a design, so both lookups come after Set() has stored the
  // workshop's design.
  data->FindActiveSkin();
  data->FindActiveSkill();
  return data;
}

std::shared_ptr<FactoryData> KnownFactory(std::int64_t factoryNo) {
  return GetOrNull(DataManager::Instance().Factories, factoryNo);
}

// The result is empty when there is no controller to work on, and each caller here tests for that.
std::shared_ptr<FactoryController> ShownFactory(std::int64_t factoryNo) {
  return TownObjects::ShownController(FactoryManager::Instance(), DataManager::Instance().Factories, factoryNo);
}

// The local pointer keeps the record alive after it has left the map, because PropInfo still needs
// its design and land. The queue is stored under the same number and has to go too. An unknown
// number changes nothing.
void RemoveFactoryData(std::int64_t factoryNo) {
  auto factory = KnownFactory(factoryNo);
  if (!factory) return;
  DataManager& data = DataManager::Instance();
  data.Factories.Remove(factoryNo);
  data.FactoryProducts.Remove(factoryNo);
  if (data.PropInfo && factory->FactoryRef) data.PropInfo->RemoveFactory(factory->FactoryRef->ID(), factory->TownRefID);
}

// Handles the four kinds of change to a queue. Additions and time skips go through the workshop's
// record, while updates and reorders work directly on the queue, which is found by the workshop's
// number. If that record or queue is missing, the change is dropped.
void UpdateFactoryQueue(const Kivra::FactoryChangeBase& change, std::int64_t skipProductID) {
  auto& queues = DataManager::Instance().FactoryProducts;
  if (const auto& add = change.FactoryProductChangeAdd()) {
    auto factory = KnownFactory(add->FactoryNo());
    if (const auto& product = add->Product(); factory && product)
      factory->AddProductItem(product->ProductNo(), product->ItemRef(), product->FinishAt(), product->State());
  } else if (const auto& update = change.FactoryProductChangeUpdate()) {
    auto queue = queues.Find(update->FactoryNo());
    if (!queue) return;
    // Removals come first, so that the list of updates is applied to the queue without them.
    for (std::int64_t number : update->RemoveNoList()) queue->Remove(number);
    for (const auto& product : update->UpdateList()) {
      queue->ChangeProductState(product->ProductNo(), product->FinishAt(), product->State(), product->LuckyPowder(),
                                product->LuckyPowderCount());
    }
  } else if (const auto& skip = change.FactoryProductChangeTimeSkip()) {
    // The product comes from the caller and not from the change, so one `skipProductID` serves
    // each time skip in the batch.
    if (auto factory = KnownFactory(skip->FactoryNo())) factory->ProductFinishNow(skipProductID, skip->Delta());
  } else if (const auto& reorder = change.FactoryProductChangeReorder()) {
    auto queue = queues.Find(reorder->FactoryNo());
    if (!queue) return;
    // A reorder takes products out and puts products back in the order of the list. With B and C
    // to remove and C and B to add, the calls are Remove(B), Remove(C), Add(C), Add(B).
    for (std::int64_t number : reorder->RemoveNoList()) queue->Remove(number);
    for (const auto& product : reorder->AddProductList()) queue->Add(product);
  }
}

void SpawnBoughtFactory(std::int64_t factoryNo) {
  auto data = TownObjects::Shown(DataManager::Instance().Factories, factoryNo);
  // A workshop that already has a controller is left alone, so applying the same purchase twice
  // does not spawn it twice.
  if (!data || ShownFactory(factoryNo)) return;
  auto factory = FactoryManager::Instance().Spawn(data);
  factory->Spawn();
  // The building work is attached to the scaffold if there is one after Spawn(), otherwise to the
  // workshop's own object.
  engine::SceneObject* site = factory->Scaffold ? factory->Scaffold->object : factory->GetSceneObject();
  TownObjects::BeginConstruction(factory, site, data->GridPos, data->Direction, data->Element);
}

// Expects the record to hold the new place already. FollowMove() gets that place and two
// callbacks, with which it can spawn or despawn the workshop. They capture by reference, so they
// must not be kept beyond this call.
void FollowFactory(const std::shared_ptr<FactoryData>& data) {
  FactoryManager& manager = FactoryManager::Instance();
  auto move = TownObjects::FollowMove(
      manager.Ctrls.Find(data->FactoryID), {data->TownRefID, data->GridPos, data->Direction, data->Element},
      [&] { return manager.Spawn(data); }, [&] { manager.Despawn(data->FactoryID); });
  // Looked up again, because the callbacks may have created or removed the controller since the
  // first lookup.
  auto factory = manager.Ctrls.Find(data->FactoryID);
  if (factory && factory->Object) factory->Object->SetFactoryElement(data->Element);
  if (move == TownObjects::Move::Stayed && data->IsWaitForBuild()) factory->CreateCreatureCtrl(true);
}

// For a workshop that is not shown in the town, only the screen is told. For one that is shown but
// has no controller, the function returns before it reaches the screen.
void ShowQueuedProduct(std::int64_t factoryNo, const Kivra::FactoryProduct& product) {
  if (!KnownFactory(factoryNo)) return;
  if (TownObjects::Shown(DataManager::Instance().Factories, factoryNo)) {
    auto factory = ShownFactory(factoryNo);
    if (!factory) return;
    factory->SetProductAdd(product.FinishAt(), product.ProductNo());
  }
  WidgetManager::Instance().TryWith<FactoryWidget>(
      [&](FactoryWidget* screen) { screen->SetEfftTargetID(product.ProductNo()); });
}

void ShowFactoryQueue(std::int64_t factoryNo) {
  if (auto factory = ShownFactory(factoryNo)) factory->ResetProductState();
}

}  // namespace

void Jobs::SetFactoryData(const std::vector<std::shared_ptr<Kivra::Factory>>& factoryList) {
  for (const auto& factory : factoryList) {
    // Workshops from the full list start as FIRSTPLACE, whereas a purchase in UpdateFactoryData()
    // starts as CONSTRUCTSTART. If the number is taken, the product list is skipped as well.
    if (auto data = AddFactoryData(*factory, FactoryBuildState::FIRSTPLACE))
      data->SetProductList(factory->ProductList());
  }
}

void Jobs::ApplyFactory() {
  TownObjects::ForEachShown(DataManager::Instance().Factories, [](const std::shared_ptr<FactoryData>& factory) {
    TownObjects::PutDown(FactoryManager::Instance().Spawn(factory), factory->GridPos, factory->Direction,
                         factory->Element);
  });
}

// Changes only the data. Each change is handled by the first branch whose accessor returns
// something, and one that names an unknown workshop is skipped without stopping the rest of the
// batch.
void Jobs::UpdateFactoryData(const Changes<Kivra::FactoryChangeBase>& changes, std::int64_t skipProductID) {
  for (const auto& change : changes) {
    if (const auto& add = change->FactoryChangeAdd()) {
      if (add->NewFactory()) AddFactoryData(*add->NewFactory(), FactoryBuildState::CONSTRUCTSTART);
    } else if (const auto& move = change->FactoryChangeMove()) {
      auto factory = KnownFactory(move->FactoryNo());
      if (!factory) continue;
      factory->SetTownRefID(move->TownRef());
      factory->SetPos(TownObjects::PlaceOf(*move), move->Direction());
      factory->SetElement(move->Element());
    } else if (const auto& remove = change->FactoryChangeRemove()) {
      RemoveFactoryData(remove->FactoryNo());
    } else if (const auto& state = change->FactoryChangeState()) {
      if (auto factory = KnownFactory(state->FactoryNo())) factory->SetState(state->State(), state->BuildAt());
    } else if (const auto& capacity = change->FactoryChangeCapacity()) {
      auto factory = KnownFactory(capacity->FactoryNo());
      if (!factory) continue;
      factory->SetCapacity(capacity->Capacity());
      // ApplyFactory() does nothing for a new capacity, so this touch is what announces it to
      // whoever observes the products.
      factory->ProductsChangedAt.Touch();
    } else {
      UpdateFactoryQueue(*change, skipProductID);
    }
  }
}

// Expects UpdateFactoryData() to have run for the same batch, and takes from the changes little
// more than the numbers of the workshops.
void Jobs::ApplyFactory(const Changes<Kivra::FactoryChangeBase>& changes) {
  for (const auto& change : changes) {
    if (const auto& add = change->FactoryChangeAdd()) {
      if (add->NewFactory()) SpawnBoughtFactory(add->NewFactory()->FactoryNo());
    } else if (const auto& move = change->FactoryChangeMove()) {
      if (auto data = KnownFactory(move->FactoryNo())) FollowFactory(data);
    } else if (const auto& remove = change->FactoryChangeRemove()) {
      // The record is already gone by now, so the controller has to be found by number alone.
      FactoryManager::Instance().Despawn(remove->FactoryNo());
    } else if (const auto& state = change->FactoryChangeState()) {
      auto factory = ShownFactory(state->FactoryNo());
      if (!factory) continue;
      factory->ChangeFactoryObject();
      // Reached only for a workshop with a controller; a change of state elsewhere leaves this
      // widget open.
      WidgetManager::Instance().Hide("UnderConstruction Widget");
    } else if (change->FactoryChangeCapacity()) {
      continue;
    } else if (const auto& queued = change->FactoryProductChangeAdd()) {
      if (queued->Product()) ShowQueuedProduct(queued->FactoryNo(), *queued->Product());
    } else if (const auto& update = change->FactoryProductChangeUpdate()) {
      ShowFactoryQueue(update->FactoryNo());
    } else if (const auto& skip = change->FactoryProductChangeTimeSkip()) {
      ShowFactoryQueue(skip->FactoryNo());
    } else if (const auto& reorder = change->FactoryProductChangeReorder()) {
      ShowFactoryQueue(reorder->FactoryNo());
    }
  }
}

// Takes the changes by value, so that the routine owns them even if it outlives the caller's list.
// Nothing is yielded between the two passes, so no other routine gets a turn while data and town
// differ.
engine::Routine Jobs::ApplyFactoryChange(Changes<Kivra::FactoryChangeBase> changes, std::int64_t skipProductID) {
  UpdateFactoryData(changes, skipProductID);
  ApplyFactory(changes);
  co_return;
}
