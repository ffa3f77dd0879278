/*
 * Shows the buttons for a piece that is being placed or moved in the town, and the products there
 * that gain from a given element. The click handlers look up the current placement state and call
 * it; placing and removing may first ask about masters who would stop working.
 * CheckAndUpdateProductsList() rebuilds the products when the target or the element changes, and
 * the slots in productGrid are reused from one list to the next. Two tweens scroll that list
 * together, so they are started, checked and cancelled as a pair.
 */
#include "game/ui/screens/placing/MoveOutdoorWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/characters/masters/MasterManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/MovingPropData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/components/effects/UIImageLight.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Land.h"
#include "schema/design/Level.h"
#include "schema/design/Livestock.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Facility.h"

#include <algorithm>

static const engine::Declares<MoveOutdoorStuffSlot> declaredMoveOutdoorStuffSlot("MoveOutdoorStuffSlot");

static const engine::Declares<MoveOutdoorWidget, PopupBaseTooltip> declaredMoveOutdoorWidget(
    "MoveOutdoorWidget", [](auto& type) {
      type.Field("placeButton", &MoveOutdoorWidget::placeButton);
      type.Field("placeOffButton", &MoveOutdoorWidget::placeOffButton);
      type.Field("roateButton", &MoveOutdoorWidget::roateButton);
      type.Field("retrievalButton", &MoveOutdoorWidget::retrievalButton);
      type.Field("retrievalAllButton", &MoveOutdoorWidget::retrievalAllButton);
      type.Field("removeButton", &MoveOutdoorWidget::removeButton);
      type.Field("movingButton", &MoveOutdoorWidget::movingButton);
      type.Field("movingOffButton", &MoveOutdoorWidget::movingOffButton);
      type.Field("cancelButton", &MoveOutdoorWidget::cancelButton);
      type.Field("buttonGrid", &MoveOutdoorWidget::buttonGrid);
      type.Field("productGrid", &MoveOutdoorWidget::productGrid);
      type.Operation("OnClickPlace", &MoveOutdoorWidget::OnClickPlace);
      type.Operation("OnClickCancel", &MoveOutdoorWidget::OnClickCancel);
      type.Operation("OnNavigateBack", &MoveOutdoorWidget::OnClickCancel);
      type.Operation("OnClickRotate", &MoveOutdoorWidget::OnClickRotate);
      type.Operation("OnClickRetrieval", &MoveOutdoorWidget::OnClickRetrieval);
      type.Operation("OnClickRetrievalAll", &MoveOutdoorWidget::OnClickRetrievalAll);
      type.Operation("OnClickRemove", &MoveOutdoorWidget::OnClickRemove);
      type.Operation("OnClickMoving", &MoveOutdoorWidget::OnClickMoving);
      type.Operation("OnClickMovingOff", &MoveOutdoorWidget::OnClickMovingOff);
      type.Operation("OnClickArrowL", &MoveOutdoorWidget::OnClickArrowL);
      type.Operation("OnClickArrowR", &MoveOutdoorWidget::OnClickArrowR);
    });

namespace {

// Returns nullptr if the current state isn't a State. The handlers ask for it at each click
// instead of keeping a pointer, since the state can change between clicks.
template <class State = UIStatePlaceOutdoorBase>
std::shared_ptr<State> CurrentPlacing() {
  return std::dynamic_pointer_cast<State>(UIManager::Instance().GetUIStateBase());
}

bool IsOneOfKinds(IdentifierType type, std::initializer_list<IdentifierType> kinds) {
  return std::ranges::count(kinds, type) > 0;
}

bool CanBeStored(const InstanceID& id) {
  using enum IdentifierType;
  DataManager& data = DataManager::Instance();
  if (id.Type() == SpecialtyMaker) {
    auto maker = GetOrNull(data.SpecialtyMakers, id.No());
    return !maker || (maker->HanderId == 0 && maker->FinishAt > ServerNow());
  }
  if (id.Type() == Facility) {
    auto facility = GetOrNull(data.Facilities, id.No());
    int level =
        BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::FacilityStorageTap);
    // An unknown facility can't be stored. A known one needs a player who has reached the permit
    // level, so level 10 is enough where 10 is required, and must be in its normal state.
    return facility && Me().Level >= level && facility->FacilityState == Kivra::FacilityState::Normal;
  }
  return IsOneOfKinds(id.Type(), {FieldDeco, NamePlate, FieldPet, PetHouse, WorShipStatue});
}

bool CanChangePage(IdentifierType type) {
  using enum IdentifierType;
  const TownData& town = *DataManager::Instance().Town;
  // Towns of both sorts are added up: one ordinary and one NFT town are enough, but a single town
  // leaves nowhere to move a piece to.
  return town.OpenedTownRefs.Count() + town.OpenedNFTTownRefs.Count() >= 2 &&
         !IsOneOfKinds(type, {Tree, Shop, BeautyShop, Landmark, Farm, WorShipStatue});
}

// Asks the player for a confirmation if the change would make masters stop working. Returns true if it asks; `action`
// is then called after a "yes".
template <class State>
bool AsksAboutMasters(const std::shared_ptr<State>& state, MasterData::TargetChangedType change,
                      std::type_identity_t<void (State::*)()> action) {
  // State is deduced from `state` alone, because std::type_identity_t keeps `action` out of the
  // deduction. A pointer to a method that State inherits can therefore be passed too.
  const auto& masters = Me().MasterData;
  // Without master data, or if no master would stop working, nothing is asked and the caller
  // carries on itself.
  if (!masters || masters->TryGetMastersByTargetChangedLeadToMasterWorkStop(*state, change).empty()) return false;
  // The answer may come after the player has left this placement. The callback therefore holds the
  // state weakly and acts only if the same object is still the current state; otherwise a late
  // "yes" would act on another piece.
  MasterData::ShowPlaceOrMoveByTargetChangedLeadToMasterWorkStopTips([asker = std::weak_ptr(state), action] {
    if (auto current = CurrentPlacing<State>(); current && current == asker.lock()) ((*current).*action)();
  });
  return true;
}

// One effect with this element and a value above 0 is enough. A missing table or row counts as no
// gain, and so does an effect of 0 or less.
template <class LandTable>
bool GainsFromElement(const LandTable& table, std::int32_t refID, std::int32_t element) {
  auto row = table ? table->Item(refID) : nullptr;
  return row && std::ranges::any_of(row->Effect(), [element](const auto& effect) {
           return static_cast<std::int32_t>(effect->ElementType()) == element && effect->Value() > 0;
         });
}

// Returns item ids, which UpdateProductsList() looks up in the Stuff table. Trees and animals are
// checked by their own id but give the id of their fruit or product, while the ids of crops and
// recipes serve as item ids directly. Other kinds of target give an empty list.
std::vector<std::int32_t> ProductsThatGain(const InstanceID& target, std::int32_t element) {
  using enum IdentifierType;
  const auto& tables = Designs();
  std::vector<std::int32_t> products;
  // The pointer is nullptr both for another kind of target and for a tree without a controller. In
  // the second case the branches below don't match either, so the list stays empty.
  if (auto tree = target.Type() == Tree ? TreeManager::Instance().Ctrls.Find(target.No()) : nullptr) {
    const auto& design = tree->Data->TreeRef;
    if (design && GainsFromElement(tables.LandTree, design->ID(), element)) products.push_back(design->FruitID());
  } else if (target.Type() == Farm) {
    for (const auto& [id, crop] : tables.Crop->Records()) {
      if (GainsFromElement(tables.LandCrop, id, element)) products.push_back(id);
    }
  } else if (auto ranch = target.Type() == Ranch ? RanchManager::Instance().Ctrls.Find(target.No()) : nullptr) {
    for (const auto& [id, animal] : tables.Livestock->Records()) {
      // Only animals of the ranch's own type count. Without the ranch's design none match.
      bool livesThere = ranch->Data->RanchRef && animal->Type() == ranch->Data->RanchRef->Type();
      if (livesThere && animal->Product() && GainsFromElement(tables.LandLivestock, id, element)) {
        products.push_back(animal->Product()->ItemRef());
      }
    }
  } else if (auto factory = target.Type() == Factory ? FactoryManager::Instance().Ctrls.Find(target.No()) : nullptr) {
    for (const auto& [id, recipe] : tables.FactoryRecipe->Records()) {
      bool isMadeThere = factory->Data->FactoryRef && recipe->Factory() == factory->Data->FactoryRef->ID();
      if (isMadeThere && GainsFromElement(tables.LandFactoryRecipe, id, element)) products.push_back(id);
    }
  }
  return products;
}

}  // namespace

void MoveOutdoorStuffSlot::SetStuffView(const Kivra::Blueprint::Stuff& stuff) {
  // The slot's template must have a "Child/Icon" that also carries a UIImageLight, since both are
  // used without a check.
  auto* icon = object->At<engine::TextureWidget>("Child/Icon");
  icon->texture = ResourceHelper::GetItemIconTextureByName(stuff.Name());
  icon->GetComponent<UIImageLight>()->SetEnabled(true);
}

void MoveOutdoorWidget::Awake() {
  // The list methods use the template and the list's root without checking them, so both are set
  // here.
  slotTemplate = WidgetManager::Instance().GetPrefab("MoveOutdoor Stuff Slot");
  _productsListUi = object->At("Child/Element");
  SetupViewTransform(object->At("Child"));
}

void MoveOutdoorWidget::SetPlaceModeTarget(const InstanceID& targetInstance, bool rotate, bool isRemoveAll, bool,
                                           bool isPriceCrystal) {
  using enum IdentifierType;
  // A number of 0 means a new piece, which gets no button for removing, storing or changing the
  // page.
  bool standsInTown = targetInstance.No() != 0;
  roateButton->SetActive(rotate);
  cancelButton->SetActive(true);
  removeButton->SetActive(standsInTown && IsOneOfKinds(targetInstance.Type(), {Tree, Farm, Ranch, Factory}));
  retrievalButton->SetActive(standsInTown && CanBeStored(targetInstance));
  retrievalAllButton->SetActive(isRemoveAll);

  // If the piece can change its page, exactly one of the two moving buttons shows, depending on
  // whether it is already marked in MovingProps. Otherwise both are hidden.
  bool changesPage = standsInTown && !isRemoveAll && CanChangePage(targetInstance.Type());
  bool isMarked = DataManager::Instance().GameSession->MovingProps->FindMovingPropInfo(targetInstance) != nullptr;
  movingButton->SetActive(changesPage && !isMarked);
  movingOffButton->SetActive(changesPage && isMarked);

  // Set for each target, because the component would otherwise keep its setting from the previous
  // piece.
  placeButton->GetComponent<TDoubleClickButton>()->SetEnabled(isPriceCrystal);
}

void MoveOutdoorWidget::EnableOKButton(bool enable) {
  placeButton->SetActive(enable);
  placeOffButton->SetActive(!enable);
  // SetPlaceModeTarget() shows and hides buttons without laying out the row, so this call has to
  // follow it.
  buttonGrid->Reposition();
}

void MoveOutdoorWidget::OnClickPlace() {
  using enum MasterData::TargetChangedType;
  if (!IsExpanded()) return;
  if (auto state = CurrentPlacing()) {
    // In the select state the piece already stands in the town, so placing it counts as a move; in
    // other states it counts as an addition.
    bool moves = UIManager::Instance().GetCurrentState() == UIState::PlaceOutdoorSelect;
    // The bar stays open while the question is asked, so that after a "no" the player can go on
    // with the piece.
    if (AsksAboutMasters(state, moves ? Move : Add, &UIStatePlaceOutdoorBase::OkPlace)) return;
    state->OkPlace();
  }
  Shrink();
  MasterManager::Instance().UpdateAllMastersWorkPos();
}

void MoveOutdoorWidget::OnClickCancel() {
  if (!IsExpanded()) return;
  Shrink();
  if (auto state = CurrentPlacing()) state->CancelPlace();
}

void MoveOutdoorWidget::OnClickRotate() {
  // The bar stays open, so that the piece can be turned several times before it is placed.
  if (auto state = IsExpanded() ? CurrentPlacing() : nullptr) state->UpdateDir();
}

void MoveOutdoorWidget::OnClickRetrieval() {
  if (!IsExpanded()) return;
  Shrink();
  // Only a piece that already stands in the town can be stored. In another state the cast gives
  // nullptr and the bar just closes.
  if (auto state = CurrentPlacing<UIStatePlaceOutdoorSelect>()) state->RetrievalProp();
}

void MoveOutdoorWidget::OnClickRetrievalAll() {
  if (!IsExpanded()) return;
  Shrink();
  if (auto state = CurrentPlacing<UIStatePlaceOutdoorSelect>()) state->RetrievalPropsByID();
}

void MoveOutdoorWidget::OnClickRemove() {
  if (!IsExpanded()) return;
  if (auto state = CurrentPlacing<UIStatePlaceOutdoorSelect>()) {
    auto remove = &UIStatePlaceOutdoorSelect::RemoveSelectedOutsideItem;
    // For the masters, removing a piece counts as moving it away from where they work.
    if (AsksAboutMasters(state, MasterData::TargetChangedType::Move, remove)) return;
    state->RemoveSelectedOutsideItem();
  }
  Shrink();
}

void MoveOutdoorWidget::MarkForMoving(bool active) {
  // The buttons swap at once, before the state is told. For the next target SetPlaceModeTarget()
  // chooses between them from MovingProps again.
  movingButton->SetActive(!active);
  movingOffButton->SetActive(active);
  buttonGrid->Reposition();
  if (auto state = CurrentPlacing<UIStatePlaceOutdoorSelect>()) state->SelectMovingProp(active);
}

void MoveOutdoorWidget::CheckAndUpdateProductsList(const InstanceID& targetInstanceId, bool isPlaceable,
                                                   std::int32_t element) {
  // Finding the products can mean going through a whole design table, so it is done only if the
  // target or the element differs from the last call. Visibility is set each time, because
  // isPlaceable can change on its own.
  if (targetInstanceId != listedTarget_ || element != listedElement_) {
    UpdateProductsList(targetInstanceId, element);
    UpdateProductsListUi();
  }
  _productsListUi->SetActive(isPlaceable && !_productsList.empty());
}

void MoveOutdoorWidget::UpdateProductsList(const InstanceID& target, std::int32_t element) {
  listedTarget_ = target;
  listedElement_ = element;
  _productsList.clear();
  for (std::int32_t id : ProductsThatGain(target, element)) {
    // Ids without a row in the Stuff table are left out, so the list holds no null pointers.
    if (auto stuff = Designs().Stuff->Item(id)) _productsList.push_back(stuff);
  }
  // Sorts by level limit and keeps equal ones in the order they were found: limits of 5, 3 and 5
  // become 3, 5 and 5, with the first 5 still ahead of the second.
  std::stable_sort(_productsList.begin(), _productsList.end(),
                   [](auto& one, auto& other) { return one->LevLimit() < other->LevLimit(); });
}

void MoveOutdoorWidget::UpdateProductsListUi() {
  // Hides all slots first, and GetSlot() shows those that are needed. Going from five products to
  // three leaves two hidden slots for a later list.
  for (engine::SceneObject* slot : productGrid->object->Children()) slot->SetActive(false);
  int index = 0;
  for (const auto& product : _productsList) {
    MoveOutdoorStuffSlot* slot = GetSlot(index++);
    slot->object->SetName(std::to_string(product->ID()));
    slot->SetStuffView(*product);
  }
  _productsListUi->At("ArrowL")->SetActive(_productsList.size() >= MinCountForArrow);
  _productsListUi->At("ArrowR")->SetActive(_productsList.size() >= MinCountForArrow);
  productGrid->Reposition();

  // Scrolls back to the start, because the player may have scrolled the previous list.
  StopScrolling();
  // The scrolling has to stop first, because a running tween would overwrite these values.
  // Position and clip offset are reset together, or the window would no longer lie where it
  // should.
  auto* panel = _productsListUi->At<engine::Panel>("Panel");
  panel->object->SetLocalPosition({});
  panel->SetClipOffset({});
}

void MoveOutdoorWidget::StopScrolling() {
  // The stored ids become 0 in the same step, so a cancelled tween's id isn't used again.
  engine::Tweens::Cancel(std::exchange(tweenPosID, 0));
  engine::Tweens::Cancel(std::exchange(tweenClipID, 0));
}

// Reuses the child at this index or adds a new one at the end. Indexes must therefore be asked for
// in rising order from 0, as UpdateProductsListUi() does.
MoveOutdoorStuffSlot* MoveOutdoorWidget::GetSlot(int index) {
  engine::SceneObject* grid = productGrid->object;
  auto* slot =
      index < grid->ChildCount() ? grid->Child(index) : engine::SceneObject::Instantiate(slotTemplate->Root(), grid);
  // Puts the slot and its children on the grid's layer, whatever layer the template has.
  GOHelper::SetLayerRecursively(slot, grid->Layer());
  slot->SetActive(true);
  return slot->GetComponent<MoveOutdoorStuffSlot>();
}

void MoveOutdoorWidget::SetProductPosition(bool isRight) {
  namespace Tweens = engine::Tweens;
  constexpr float kSeconds = 0.4f;
  // Ignores a click while the list is still sliding. The target is worked out from the current
  // offset, so a start midway would end at an uneven place.
  if (Tweens::IsRunning(tweenPosID) || Tweens::IsRunning(tweenClipID)) return;
  auto* panel = _productsListUi->At<engine::Panel>("Panel");
  // A spring that is still pulling the panel would work against the tweens.
  panel->GetComponent<engine::ScrollView>()->DisableSpring();

  float from = panel->ClipOffset().x;
  // With an AutoDragX of 300 and ten cells of 100, `last` is 700. From 600 a step to the right
  // ends at 700 instead of 900, and from 200 a step to the left ends at 0 instead of -100.
  int last = static_cast<int>(productGrid->cellWidth * static_cast<float>(_productsList.size())) - AutoDragX;
  auto to = static_cast<float>(isRight ? std::min(last, static_cast<int>(from) + AutoDragX)
                                       : std::max(0, static_cast<int>(from) - AutoDragX));
  auto clip = [panel](float x) { panel->SetClipOffset({x, 0}); };
  // The panel goes to -to while its clip offset goes to +to. Both need the same duration and
  // easing, or the window would drift while the cards slide.
  tweenPosID = Tweens::MoveLocalX(panel->object, -to, kSeconds).Ease(engine::EaseType::easeInOutQuad).Id();
  tweenClipID = Tweens::Value(panel->object, from, to, kSeconds, clip).Ease(engine::EaseType::easeInOutQuad).Id();
}

void MoveOutdoorWidget::OnBeginShrink() {
  // In the tutorial the arrow goes as soon as the bar starts to close, so that it doesn't point at
  // buttons that are vanishing.
  if (UIManager::Instance().IsTutorialMode()) WidgetManager::Instance().Hide("Touch Arrow Surface Widget");
}

void MoveOutdoorWidget::OnEndShrink() {
  StopScrolling();
  // Without a listed target the next check rebuilds the list even for the same piece, which also
  // scrolls it back to the start.
  listedTarget_ = {};
}
