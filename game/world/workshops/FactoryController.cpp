/*
 * Keeps one factory's scene objects in step with its FactoryData. Loading branches on the build
 * state: a site that has just been started rises as a PropConstruction, and otherwise a
 * FactoryObject is made and ChooseModel() decides what it shows. Changes of state go through
 * ChangeFactoryObject(), which rebuilds and so makes that choice again. Changes to the products go
 * through ResetProductState(), which updates the machinery, the marker and the timer for the next
 * finished product.
 */
#include "game/world/workshops/FactoryController.h"

#include "engine/math/Random.h"
#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/Discard.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryCompleteWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/construction/Construction.h"
#include "game/world/workshops/PropConstruction.h"
#include "schema/design/Factory.h"
#include "schema/wire/Common.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"

#include <algorithm>

namespace {

// The first site stands while the workers build. The second stands once the time is up but the
// server still has the factory waiting.
constexpr struct {
  std::int32_t id;
  const char* name;
} kFactorySite{30000, "UnderConstruction_4b4"}, kFinishedFactorySite{30001, "UnderConstruction_4b4_Done"};

}  // namespace

FactoryController::FactoryController(std::shared_ptr<FactoryData> data)
    : HolderController({IdentifierType::Factory}, GridOccupants::Prop) {
  fallsToGround_ = true;
  Placement = PlacementData(true, data->GridPos, data->Direction, data->Element);
  SetData(std::move(data));
}

// The id decides whether this is a preview, so that is asked before and after the new id is set. A
// factory is added to the counts only on the change from preview to real, and giving a counted
// factory new data does not count it twice.
void FactoryController::SetData(std::shared_ptr<FactoryData> data) {
  bool wasCounted = !IsPreview();
  Data = std::move(data);
  SetID({IdentifierType::Factory, Data->FactoryID});
  TakeSizeFromSkin();
  const auto& counts = DataManager::Instance().PropInfo;
  if (!wasCounted && !IsPreview() && counts && Data->FactoryRef) counts->AddFactory(*Data->FactoryRef, Data->TownRefID);
}

void FactoryController::TakeSizeFromSkin() {
  if (const auto& skin = Data->ActiveSkinRef) Placement.SetSizeOffset(skin->Area(), skin->PivotOffset());
}

std::int32_t FactoryController::RefId() const { return Data->FactoryRef ? Data->FactoryRef->ID() : 0; }

void FactoryController::OnLoad() {
  if (Data->BuildState == FactoryBuildState::CONSTRUCTSTART) {
    // When the site has risen, PropConstruction::HandBack() sets the state to NONE and rebuilds,
    // so the next load passes this branch and makes the Object.
    if (LoadRisingSite()) return;
    // Without a site, nobody would hand the state back. With NONE, the factory appears without a
    // scaffold to emerge from.
    Data->BuildState = FactoryBuildState::NONE;
  }
  auto* made = ResourceHelper::CreateFactory(-1, "+Factory", GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<FactoryObject>(made);
  Object->SetFactoryElement(Data->Element);
  Show(RefId());
  ChooseModel();
}

// Returns false, with Scaffold still unset, if the site could not be made. The caller then loads
// the factory itself.
bool FactoryController::LoadRisingSite() {
  auto* made = ResourceHelper::CreateScaffolding(-1, kFactorySite.id, kFactorySite.name,
                                                 GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return false;
  Scaffold = GOHelper::GetOrAddComponent<PropConstruction>(made);
  // The workers must be hired before the site is directed, because PropConstruction::Prepare()
  // gets them from GetLemurs().
  CreateCreatureCtrl(false);
  Scaffold->useGravity = false;
  Put(*Scaffold, Placement.GetLogicPos(), GroundHeight());
  Scaffold->SetCtrlInfo(kFactorySite.id, Data->FactoryID);
  Loaded = true;  // set first, because the site may be finished at once, and the factory is then loaded in its place
  Scaffold->StartDirecting(Placement.AreaSize ? *Placement.AreaSize : Kivra::GrSize());
  return true;
}

// The server's state chooses the model. The build state only chooses the scaffold from which the model emerges.
void FactoryController::ChooseModel() {
  using enum FactoryBuildState;
  FactoryBuildState state = Data->BuildState;
  if (Data->IsWaitForBuild()) {
    Object->SetResourceInfo(-1, kFactorySite.id, kFactorySite.name, Data->FactoryID, true);
    // Hired again here, so that a factory which loads in the middle of building has workers too.
    CreateCreatureCtrl(false);
    Object->SetFactoryStatus(Data->BuildAt, Data->FactoryID);
    return;
  }

  RemoveCreatureCtrl();
  if (Data->FactoryState == Kivra::FactoryState::WaitForBuild) {
    Object->SetResourceInfo(-1, kFinishedFactorySite.id, kFinishedFactorySite.name, Data->FactoryID, true);
    // COMPLETEAUTO is set by FactoryObject::UpdateStatus() when the building time runs out. Only
    // then does the finished site emerge from the unfinished one; on any other load it is simply
    // there.
    if (state == COMPLETEAUTO) Object->AddConstruction(kFactorySite.id, kFactorySite.name);
    return;
  }

  const auto& skin = Data->ActiveSkinRef;
  Object->SetResourceInfo(skin ? skin->BundleNumber() : -1, RefId(), skin ? skin->Name() : "", Data->FactoryID, false);
  if (state == NONE || state == FIRSTPLACE) return;
  // With COMPLETENOW the model emerges from the unfinished site. The other states that get here,
  // such as COMPLETECLICKED, start from the finished site.
  const auto& site = state == COMPLETENOW ? kFactorySite : kFinishedFactorySite;
  Object->AddConstruction(site.id, site.name);
}

void FactoryController::OnFree() {
  RemoveCompleteWidget();
  // The member is emptied before Dismantle() runs, so nothing that call sets off can find the old
  // site through this controller.
  if (Scaffold) std::exchange(Scaffold, nullptr)->Dismantle();
  HolderController::OnFree();
}

void FactoryController::Remove() {
  HolderController::Remove();
  RemoveCreatureCtrl();
}

void FactoryController::ChangeFactoryObject() {
  Rebuild();
  PlayCompleteSound();
}

void FactoryController::ChangeFactorySkin() {
  // The size is taken before the rebuild, so that the new model is loaded with the area and pivot
  // of the new skin.
  TakeSizeFromSkin();
  ChangeFactoryObject();
}

void FactoryController::PlayCompleteSound() const {
  if (Data->FactoryState == Kivra::FactoryState::Normal) Construction::PlayCompleteSound(GetSceneObject());
}

// Only hires the workers. They work while the site rises; later models have no places for them.
void FactoryController::CreateCreatureCtrl(bool) { lemurs.Hire(engine::RandomRange(2, 4)); }

// Safe to call repeatedly, since everything is worked out afresh from the queue. It also works
// without an Object: the change is still noted, and FactoryObject::OnSetupModel() calls it again
// once a model is there.
void FactoryController::ResetProductState() {
  Data->ProductsChangedAt.Touch();
  if (Object) Object->PlayProcessAnim(Data->IsProcessing());

  auto queue = DataManager::Instance().FactoryProducts.Find(Data->FactoryID);
  if (!queue || queue->Products.empty()) return RemoveCompleteWidget();

  if (Object) Object->ClearTimeCheck();
  auto completed = queue->GetReady();
  std::optional<engine::DateTime> nextAt;
  for (const auto& product : queue->Products) {
    // A product counts as being made if it is not on hold, finishes later than now and is not
    // locked. At 9:58, with products due at 9:50, 10:00 and 10:05, the first is left out and
    // nextAt becomes 10:00.
    bool isInTheMaking = product->State() != Kivra::FactoryProductState::Hold && product->FinishAt() > ServerNow() &&
                         !std::ranges::count(queue->Locks, product->ProductNo());
    if (isInTheMaking) nextAt = std::min(nextAt.value_or(product->FinishAt()), product->FinishAt());
  }
  completed.empty() ? RemoveCompleteWidget() : ShowCompleteProducts(completed);
  // One timer is enough, because it calls this function again. It is set last, because it may do so at once.
  if (Object && nextAt) Object->SetFactoryProductStatus(*nextAt, Data->FactoryID);
}

// Leaves the marker alone, because a product that was just added has nothing to collect. When the
// timer fires, ResetProductState() looks at the whole queue.
void FactoryController::SetProductAdd(engine::DateTime finishAt, std::int64_t) {
  if (Object) {
    Object->SetFactoryProductStatus(finishAt, Data->FactoryID);
    Object->PlayProcessAnim(Data->IsProcessing());
  }
  Data->ProductsChangedAt.Touch();
}

void FactoryController::ShowCompleteProducts(const FactoryData::Products& completed) {
  if (!Object) return;
  std::vector<std::int32_t> items;
  for (const auto& product : completed) {
    // Each item is listed once, in the order of the queue: products with items 7, 7 and 9 give 7
    // and 9.
    if (!std::ranges::count(items, product->ItemRef())) items.push_back(product->ItemRef());
  }
  // A marker that is already up is reused and only gets the new items.
  if (!completeWidget) completeWidget = WidgetManager::Instance().Spawn(FactoryCompleteWidget::kID);
  if (!completeWidget) return;
  auto* marker = completeWidget->GetComponent<FactoryCompleteWidget>();
  marker->ShowCompleteProducts(items);
  marker->FloatOver(Object->object);
}

void FactoryController::ShowCompleteWidget(bool active) {
  if (completeWidget) completeWidget->SetActive(active);
}

void FactoryController::RemoveCompleteWidget() { Discard(completeWidget); }

void FactoryController::OnSetGridOccupant() {
  if (Object) {
    // This has to come first, because PlayProcessAnim() does nothing while the object is held. The
    // second call then catches up with whatever changed in the meantime.
    Object->SetOffAim(false);
    Object->PlayProcessAnim(Data->IsProcessing());
  }
  HolderController::OnSetGridOccupant();
}

void FactoryController::OnUnsetGridOccupant() {
  if (Object) Object->SetOffAim(true);
  HolderController::OnUnsetGridOccupant();
}

void FactoryController::UpdateElement(bool isPlaceable) {
  if (!Object || !IsInCurrentWorld()) return;
  // The element is taken over only where the factory can stand. Elsewhere the object keeps the
  // last one it had.
  if (isPlaceable) Object->SetFactoryElement(Placement.Element);
  Object->UpdateElement(isPlaceable);
}

void FactoryController::HideCreateElement() {
  if (Object && IsInCurrentWorld()) Object->HideCreateElement();
}
