/*
 * Puts a specialty maker's model into the outdoor scene and keeps the signs over it in step with
 * Data. The helper's number and the finish time decide which signs appear. Each function that
 * shows a sign removes the old one first, so it can be called again after a change. The helper's
 * picture and the asking hand need a socket on the model, so OnLoad tries to create them and
 * SpecialtyMakerObject does it again once its model is set up. A timer set for the finish time
 * switches from production to product.
 */
#include "game/world/workshops/SpecialtyMakerController.h"

#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/pools/PooledObjects.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/HanderTarget.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/Discard.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/interaction/states/UIStateBuildingUpgradeFx.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryCompleteWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/workshops/SpecialtyHandWidget.h"
#include "game/world/workshops/SpecialtyMakerManager.h"
#include "schema/design/Specialty.h"
#include "schema/wire/Common.h"

SpecialtyMakerController::SpecialtyMakerController(std::shared_ptr<SpecialtyMakerData> data)
    : HolderController({IdentifierType::SpecialtyMaker}, GridOccupants::Prop) {
  // Comes before SetData, which writes the size into this placement and takes over the pointer
  // that is read here.
  Placement = PlacementData(true, data->GridPos, data->Direction, 0);
  SetData(std::move(data));
}

void SpecialtyMakerController::SetData(std::shared_ptr<SpecialtyMakerData> data) {
  Data = std::move(data);
  SetID({IdentifierType::SpecialtyMaker, Data->SpecialtyMakerID});
  if (const auto& design = Data->SpecialtyMakerRef) Placement.SetSizeOffset(design->Area(), design->PivotOffset());
}

void SpecialtyMakerController::OnLoad() {
  const auto& design = Data->SpecialtyMakerRef;
  if (!design) return;
  auto* made = ResourceHelper::CreateFieldDeco(-1, "+FieldDeco", GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<SpecialtyMakerObject>(made);
  // Has to come before Show, because the model is created from these values and OnSetupModel finds
  // this controller by the number.
  Object->SetResourceInfo(design->BundleNumber(), design->ID(), design->Exterior(), Data->SpecialtyMakerID,
                          design->AsyncLoad());
  Show(design->ID());
  // While a model is still loading there is no socket, so this call and the next show nothing
  // until OnSetupModel repeats them.
  SpawnHander();
  ShowHandPossible();
  ChangeProductState();
}

void SpecialtyMakerController::OnFree() {
  // The timer's action uses this controller, so it must not run once the object is being freed.
  finishTimer_.End();
  HolderController::OnFree();
  DespawnHander();
  HideCompleteProduct();
  HideHandPossible();
}

void SpecialtyMakerController::OnSetGridOccupant() {
  HolderController::OnSetGridOccupant();
  if (!Object) return;
  // Cleared first, because PlayProcessAnim returns at once while offAnim is true. Asking
  // IsProducing() anew also catches a production that ended while the maker was held.
  Object->offAnim = false;
  Object->PlayProcessAnim(IsProducing());
}

void SpecialtyMakerController::OnUnsetGridOccupant() {
  if (Object) Object->offAnim = true;
  HolderController::OnUnsetGridOccupant();
}

// ---- Lending a hand

bool SpecialtyMakerController::IsProducing() const { return Data->FinishAt > ServerNow(); }

bool SpecialtyMakerController::WantsHand() const { return Data->HanderId == 0 && IsProducing(); }

bool SpecialtyMakerController::CheckSpecialtyData() const {
  return WantsHand() && HanderTarget(Data->HanderTargetType).AdmitsWithoutGuild();
}

engine::SceneObject* SpecialtyMakerController::Socket() const {
  return Object ? GOHelper::FindChild(Object->object, "position_SocialClick01") : nullptr;
}

void SpecialtyMakerController::SpawnHander() {
  DespawnHander();
  engine::SceneObject* socket = Data->HanderId != 0 ? Socket() : nullptr;
  UIPropProfile* picture = socket ? UIPropProfile::Spawn() : nullptr;
  if (!picture) return;
  handerWidget = picture->object;
  picture->SetData(Data->HanderId, socket, 0, true, 0, !Data->HanderAccept, Data->HanderAccept);
}

void SpecialtyMakerController::ShowHandPossible() {
  HideHandPossible();
  // The hand is for visitors, so in the player's own town this only removes it. Unlike
  // CheckSpecialtyData, it does not look at the target type, so a hand can float over a maker that
  // ChangeCtrlState passes over.
  engine::SceneObject* socket = !DataManager::Instance().IsInMyTown() && WantsHand() ? Socket() : nullptr;
  if (!socket) return;
  possibleHand = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, 0, "FieldDeco_PA00_SocialClick01", socket);
  if (possibleHand) GOHelper::GetOrAddComponent<SpecialtyHandWidget>(possibleHand.Get())->SetData(0, true, 0);
}

void SpecialtyMakerController::DespawnHander() { Discard(handerWidget); }
void SpecialtyMakerController::HideHandPossible() { Discard(possibleHand); }

// ---- The product

void SpecialtyMakerController::ChangeProductState() {
  // The old timer ends even if nothing follows, or it would still fire at a finish time that no
  // longer holds.
  finishTimer_.End();
  HideCompleteProduct();
  if (!Object) return;
  Object->PlayProcessAnim(IsProducing());

  // A default time means that there is no production, so neither a product nor a timer is needed.
  // With a finish at 12:00, a call at 11:50 sets the timer and a call at 12:05 shows the product
  // at once.
  if (Data->FinishAt == engine::DateTime()) return;
  if (!IsProducing()) return ShowCompleteProduct();
  auto finish = GOAction<>::New(Object->object)->OnLive([this] {
    ShowCompleteProduct();
    // Removes the hand, because visitors can no longer help.
    ShowHandPossible();
    // The mark may stand over this maker, so it is drawn again among those that still want help.
    SpecialtyMakerManager::Instance().ChangeCtrlState();
  });
  finishTimer_ = TimerManager::Instance().RunAt(Data->FinishAt, finish).AsSubscription();
}

void SpecialtyMakerController::ShowCompleteProduct() {
  HideCompleteProduct();
  if (!Object) return;
  Object->PlayProcessAnim(IsProducing());
  // Only the owner and a visitor who has helped see the finished product.
  const DataManager& game = DataManager::Instance();
  bool isHander = Data->HanderId == game.MyAvatarID && Data->HanderAccept;
  auto product = Data->SpecialtyMakerRef ? Data->SpecialtyMakerRef->Stuff() : nullptr;
  // Production is checked here too, so a call that comes too early leaves no product on show.
  if (IsProducing() || !product || !(game.IsInMyTown() || isHander)) return;

  completeWidget = WidgetManager::Instance().Spawn(FactoryCompleteWidget::kID);
  if (!completeWidget) return;
  auto* marker = completeWidget->GetComponent<FactoryCompleteWidget>();
  marker->ShowCompleteProducts({product->ItemRef()});
  marker->FloatOver(Object->object);
}

void SpecialtyMakerController::HideCompleteProduct() { Discard(completeWidget); }

// Switches the existing sign without discarding it. A product that is spawned later is not
// affected by an earlier call.
void SpecialtyMakerController::ShowCompleteWidget(bool active) {
  if (completeWidget) completeWidget->SetActive(active);
}

void SpecialtyMakerController::UpgradeFx(bool forcePosition) {
  // The effect cannot be seen from indoors.
  if (!Object || !IsInCurrentWorld()) return;
  // The effect takes over the whole screen, so it is skipped while the player is busy. Visitors may get it at any
  // moment, and so may an owner who has waited for a slow answer.
  UIManager& ui = UIManager::Instance();
  // An active level-up widget is the exception: the effect then plays even if the HUD may not open
  // anything.
  if (!ui.HudCanOpenUIWithTutotial() && !WidgetManager::Instance().IsActive("Specialty LevelUp Widget")) return;
  ui.ChangeState(std::make_shared<UIStateBuildingUpgradeFx>(Object->object, forcePosition ? 5.0f : 0.0f, forcePosition,
                                                            Core::Action<>()));
}
