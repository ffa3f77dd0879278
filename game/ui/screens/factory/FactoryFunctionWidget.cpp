/*
 * Runs the screen on which the player picks a kind of factory and buys skills or skins for it.
 * ResetLayout sorts and fills the factory list, and ChangeLayout then shows the current tab and
 * refills its slots through SelectFactorySlot. `currentSelectIndex`, `currentTabIndex` and
 * `selectSkinRefID` hold the selection that the other methods read. Purchases go through Buy,
 * which tests lock, coins and materials, to a Send method that takes the FactoryFunction lock. The
 * replies look up the screen again with Find and call ChangeLayout, so the lists show the new
 * state.
 */
#include "game/ui/screens/factory/FactoryFunctionWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactorySkillData.h"
#include "game/data/town/production/FactorySkinData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/factory/FactoryFunctionSlots.h"
#include "game/ui/screens/factory/FactorySkills.h"
#include "game/ui/screens/placing/PropStoreLookView.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Factory.h"
#include "schema/text/World.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;

static const engine::Declares<FactoryFunctionWidget, PopupBaseType1> declaredFactoryFunctionWidget(
    "FactoryFunctionWidget", [](auto& type) {
      type.Field("skillSlot", &FactoryFunctionWidget::skillSlot);
      type.Field("skinSlot", &FactoryFunctionWidget::skinSlot);
      type.Field("skillGrid", &FactoryFunctionWidget::skillGrid);
      type.Field("skinGrid", &FactoryFunctionWidget::skinGrid);
      type.Field("factoryGrid", &FactoryFunctionWidget::factoryGrid);
      type.Field("maskObject3D", &FactoryFunctionWidget::maskObject3D);
      type.Operation("OnClickTab", &FactoryFunctionWidget::OnClickTab);
      type.Operation("OnClickMateralSlot", &FactoryFunctionWidget::OnClickMateralSlot);
      type.Operation("OnClickSkinBuy", &FactoryFunctionWidget::OnClickSkinBuy);
      type.Operation("OnClickSkinChange", &FactoryFunctionWidget::OnClickSkinChange);
      type.Operation("OnClickClose", &FactoryFunctionWidget::OnClickClose);
      type.Operation("OnNavigateBack", &FactoryFunctionWidget::OnClickClose);
    });

namespace {

// Fills the grid with a slot for each design, and a last one without a design, which says that more are to come.
template <class Slot, class Design, class Fill>
void RefillFunctionGrid(engine::Grid& grid, const engine::Template& original,
                        std::vector<std::shared_ptr<Design>> designs, Fill fill) {
  for (SceneObject* slot : grid.object->Children()) slot->DestroyNow();
  // `designs` is a copy, so the added nullptr does not reach the caller's list. ResetLayoutSkin
  // relies on this, as it later searches its own list by ID and would read through the nullptr.
  designs.push_back(nullptr);
  for (int place = 0; const auto& design : designs) {
    SceneObject* slot = SceneObject::Instantiate(original.Root(), grid.object);
    // The leading zero keeps the names in list order when they are compared as text, up to 99:
    // "02" comes before "10", but "2" would not.
    slot->SetName(fmt::format("{:02}", place++));
    fill(*slot->GetComponent<Slot>(), design);
  }
  grid.Reposition();
}

engine::ScrollView* ListAround(const engine::Grid& grid) {
  return grid.object->Parent()->GetComponent<engine::ScrollView>();
}

// Moves the list up by `down` and the clip window by the same distance the other way, so the
// window stays where it is on the screen while other slots come into it. With `down` at 0 the list
// is back at its top.
void ScrollFunctionList(const engine::Grid& grid, float down) {
  engine::ScrollView* list = ListAround(grid);
  // A spring movement that is still running would pull the list away from the position set below.
  list->DisableSpring();
  list->GetPanel()->SetClipOffset({0, -down});
  list->object->SetLocalPosition({0, down, 0});
}

}  // namespace

// Also returns nullptr while the view is not set up, because ChangeLayout and others need
// `viewTransform`. Replies to requests call this anew instead of keeping a pointer, since the
// screen may have closed in the meantime.
FactoryFunctionWidget* FactoryFunctionWidget::Find() {
  auto* screen = WidgetManager::Instance().Get<FactoryFunctionWidget>();
  return screen && screen->viewInitialized && screen->IsExpanded() ? screen : nullptr;
}

FactoryFunctionWidget::Skin FactoryFunctionWidget::FindViewSkinRef(std::int32_t factoryRefID) {
  for (const auto& [id, factory] : DataManager::Instance().Factories) {
    // The first factory of this kind decides, even if its skin is nullptr. The skin in use is
    // asked for only when the player has no such factory.
    if (factory->FactoryRef && factory->FactoryRef->ID() == factoryRefID) return factory->ActiveSkinRef;
  }
  return FactorySkinData::FindInUse(factoryRefID);
}

bool FactoryFunctionWidget::OwnsFactory(std::int32_t factoryRefID) {
  for (const auto& [id, factory] : DataManager::Instance().Factories) {
    if (factory->FactoryRef && factory->FactoryRef->ID() == factoryRefID) return true;
  }
  return false;
}

void FactoryFunctionWidget::ShowCost(SceneObject* view, const MaterialList& materials, std::int32_t coins) {
  materials.Show(view, "Count", std::nullopt);
  view->At<engine::TextureWidget>("Money/Icon")->texture = ResourceHelper::GetItemIconTextureByName("Coin");
  view->At<Label>("Money/Count")->text = ToNumberString(coins);
  // Comes last, so the grid is laid out after the entries have been filled.
  view->GetComponent<engine::Grid>()->Reposition();
}

void FactoryFunctionWidget::Start() { SetupViewTransform(object->At("Child")); }

// The factory list must be filled first, because ChangeLayout finds the selected kind through the
// items of `factoryGrid`.
void FactoryFunctionWidget::OnUpdateView() {
  ResetLayout();
  ChangeLayout(0);
}

// Takes down the model and stops the cost updates as the screen begins to close.
void FactoryFunctionWidget::OnBeginShrink() {
  Hide3DLook();
  disposables.Clear();
}

void FactoryFunctionWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

// ---- The kinds of factories

void FactoryFunctionWidget::ResetLayout() {
  // Removes a model left from before. If the skin tab is current, ChangeLayout brings up a new one
  // by way of OnClickSkinSlot.
  Hide3DLook();
  std::vector<std::shared_ptr<Kivra::Blueprint::Factory>> kinds;
  for (const auto& [id, kind] : Designs().Factory->Records()) kinds.push_back(kind);
  // Sorts by required level, then by ID: level 5 with ID 20 comes before level 8 with ID 3.
  // `currentSelectIndex` is a place in this order and not an ID.
  std::ranges::sort(kinds, {}, [](const auto& kind) { return std::pair(kind->LevLimit1(), kind->ID()); });
  // The exchange uses up the request, so it applies to one opening. When the ID is not found, the
  // previous selection stays and the list is not scrolled.
  auto asked = std::ranges::find(kinds, std::exchange(externalFactoryRefID, 0), &Kivra::Blueprint::Factory::ID);
  if (asked != kinds.end()) currentSelectIndex = static_cast<int>(asked - kinds.begin());

  std::vector<std::shared_ptr<FactoryItemData>> items;
  for (int index = 0; const auto& kind : kinds) {
    auto& item = *items.emplace_back(std::make_shared<FactoryItemData>());
    item.FactoryRef = kind;
    item.Selected = index++ == currentSelectIndex;
  }
  factoryGrid->Fill(items);
  if (asked != kinds.end()) MoveActiveFactoryView(currentSelectIndex);
}

void FactoryFunctionWidget::MoveActiveFactoryView(int slotIndex) {
  auto upperEdge = static_cast<float>(slotIndex * factoryGrid->m_cellHeight);
  // Scrolls if the slot begins below the visible height. With cells of 100 and a panel of 450,
  // slot 4 begins at 400 and the list stays, while slot 5 begins at 500 and is scrolled to.
  if (upperEdge > factoryGrid->m_ReuseScrollView->GetPanel()->Size().y) factoryGrid->SetPosition(slotIndex);
}

// Returns nullptr if the list has no item at the selected index, for example before it has been
// filled.
std::shared_ptr<Kivra::Blueprint::Factory> FactoryFunctionWidget::SelectedFactory() const {
  auto item = std::dynamic_pointer_cast<FactoryItemData>(factoryGrid->GetItem(currentSelectIndex));
  return item ? item->FactoryRef : nullptr;
}

void FactoryFunctionWidget::OnClickFactorySlot(int slotIndex) {
  // Stores the new index and compares the old one in a single step. Tapping the selected kind
  // again does nothing, so its lists keep their scroll position and chosen skin.
  if (std::exchange(currentSelectIndex, slotIndex) == slotIndex) return;
  factoryGrid->ForEachItem<FactoryItemData>([=](FactoryItemData* item) { item->Selected = item->Index == slotIndex; });
  // Changing the items alone does not move the mark; the visible slots have to be drawn again.
  factoryGrid->UpdateAll();
  SelectFactorySlot(0);
}

void FactoryFunctionWidget::OnClickTab(SceneObject* tab) {
  // The number of the tab object must match `skillTab` or `skinTab`, since it also picks the child
  // of RView that is shown.
  currentTabIndex = GUIUtil::NumberOf(*tab);
  ChangeLayout(0);
}

void FactoryFunctionWidget::ChangeLayout(std::int32_t buySkinID) {
  GUIUtil::MarkChosen(*viewTransform->At("Tabs"), currentTabIndex);
  for (int tab : {skillTab, skinTab})
    viewTransform->At(fmt::format("RView/{}", tab))->SetActive(tab == currentTabIndex);
  ShowSkillTolltip(false);
  SelectFactorySlot(buySkinID);
}

// Refills the current tab for the selected kind. `buySkinID` matters on the skin tab alone; the
// skill tab ignores it.
void FactoryFunctionWidget::SelectFactorySlot(std::int32_t buySkinID) {
  auto kind = SelectedFactory();
  if (!kind) return;
  auto texts = BlueprintExtensions::L10N(kind);
  viewTransform->At<Label>("Text/Label")->text = texts ? texts->ExtName() : "";
  currentTabIndex == skinTab ? ResetLayoutSkin(kind->ID(), buySkinID) : ResetLayoutSkill(kind->ID());
}

// ---- Skills

void FactoryFunctionWidget::ResetLayoutSkill(std::int32_t factoryRefID) {
  const auto& bought = Me().FactorySkills;
  RefillFunctionGrid<FactoryFunctionSkillSlot>(
      *skillGrid, *skillSlot, FactorySkills::Of(factoryRefID), [&](auto& slot, const Skill& skill) {
        // The last slot has no skill, so it must be kept away from the search, which reads the
        // skill's ID. It gets nullptr as its match, like a skill that was never bought.
        auto match =
            skill ? std::ranges::find(bought, skill->ID(), &FactorySkillData::FactorySkillRefID) : bought.end();
        slot.UpdateView(ListAround(*skillGrid), skill, match == bought.end() ? nullptr : *match);
      });
  ScrollFunctionList(*skillGrid, 0);
}

void FactoryFunctionWidget::ShowSkillTolltip(bool active, const Skill& skill, SceneObject* icon) {
  SceneObject* tooltip = viewTransform->At("RView/0/Tooltip");
  tooltip->SetActive(active);
  if (!active) return;
  tooltip->At<Label>("Title")->text = FactorySkills::Text(*skill, "Title");
  tooltip->At<Label>("Desc/1/Label")->text = FactorySkills::Text(*skill, "Desc1");
  tooltip->At<Label>("Desc/2/Label")->text = FactorySkills::Text(*skill, "Desc2");
  // Puts the tooltip on the icon first and then shifts it in local coordinates, to the left if it
  // lies right of -100 and otherwise to the right. A local x of 50 becomes -200, and -180 becomes
  // 70.
  tooltip->SetPosition(icon->Position());
  engine::Vector3 place = tooltip->LocalPosition();
  place.x += place.x > -100 ? -250 : 250;
  tooltip->SetLocalPosition(place);
}

void FactoryFunctionWidget::OnClickSkillBuy(const Skill& skill) {
  Buy(MaterialList::Of(*skill), skill->Coin(), [this, id = skill->ID()] { SendSkillAdd(id); });
}

void FactoryFunctionWidget::Buy(const MaterialList& materials, std::int32_t coins, std::function<void()> send) {
  // This only looks at the lock. The Send methods take it themselves, because time may pass in the
  // crystal payment before `send` runs.
  if (LockStorage::FactoryFunction->IsLocked()) return;
  // Coins are tested before the materials, so the player is not asked to pay crystals for
  // materials while the coins are still short. A balance equal to the price is enough.
  if (Me().Money->Coin() < coins) return UIManager::Instance().ShowCoinShopWidget();
  if (materials.IsHeld()) return send();
  WidgetManager::Instance().CrystalPayment(materials.WithoutGaps().Materials(), GOAction<>::New(object)->OnLive(send),
                                           nullptr, GetComponent<engine::Panel>()->depth);
}

void FactoryFunctionWidget::SendSkillAdd(std::int32_t skillID) {
  // Only one purchase or skin change can run at a time. If the lock is taken, the call ends
  // without a request; otherwise the request is given the lock to release.
  if (!LockStorage::FactoryFunction->TryLock()) return;
  NetworkHelper::SendFactorySkillAdd(skillID)->Unlock(LockStorage::FactoryFunction)->OnSuccess([] {
    if (auto* screen = Find()) screen->ChangeLayout(0);
  });
}

// ---- Skins

void FactoryFunctionWidget::ResetLayoutSkin(std::int32_t factoryRefID, std::int32_t buySkinID) {
  std::vector<Skin> skins;
  for (const auto& [id, skin] : Designs().FactorySkin->Records()) {
    if (skin->Factory() == factoryRefID) skins.push_back(skin);
  }
  // The higher Sort value comes first, and equal values are ordered by ID: Sort 5 comes before
  // Sort 2.
  std::ranges::sort(skins, {}, [](const Skin& skin) { return std::pair(-skin->Sort(), skin->ID()); });
  Skin worn = FindViewSkinRef(factoryRefID);
  RefillFunctionGrid<FactoryFunctionSkinSlot>(*skinGrid, *skinSlot, skins, [&](auto& slot, const Skin& skin) {
    // Compares pointers and not IDs, so `worn` must be the same object as the one in the design
    // table.
    slot.UpdateView(ListAround(*skinGrid), skin, skin == worn);
  });
  ScrollFunctionList(*skinGrid, 0);

  // The player may have selected another kind of factory while the skin was being bought.
  auto bought = std::ranges::find(skins, buySkinID, &Kivra::Blueprint::FactorySkin::ID);
  // Selects the skin that was just bought, so that it can be applied right away. If it belongs to
  // another kind, or `buySkinID` is 0, the worn skin is selected instead.
  if (bought != skins.end()) return OnClickSkinSlot(*bought);
  OnClickSkinSlot(worn);
  auto place = std::ranges::find(skins, worn);
  // A worn skin of nullptr is not in `skins`, so nothing is scrolled then.
  if (place != skins.end()) StartRoutine(MoveActiveSkinView(static_cast<int>(place - skins.begin())));
}

engine::Routine FactoryFunctionWidget::MoveActiveSkinView(int focusIndex) {
  // With cells of 120 and a panel of 400, index 3 gives 360 and the list stays at the top, while
  // index 4 gives 480 and the list moves down by that much at the end of the frame.
  float down = skinGrid->cellHeight * static_cast<float>(focusIndex);
  if (down <= ListAround(*skinGrid)->GetPanel()->Size().y) co_return;
  co_yield engine::WaitForEndOfFrame();
  ScrollFunctionList(*skinGrid, down);
}

FactoryFunctionWidget::Skin FactoryFunctionWidget::SelectedSkin() const {
  return Designs().FactorySkin->Item(selectSkinRefID);
}

// Makes this skin the chosen one and updates marks, name, model and buttons to match.
// SelectedFactory must not be nullptr here; SelectFactorySlot has tested that before it fills the
// list.
void FactoryFunctionWidget::OnClickSkinSlot(const Skin& skin) {
  // 0 stands for no skin. The buy and apply handlers later work from this ID, so it has to be set
  // before the buttons are updated.
  selectSkinRefID = skin ? skin->ID() : 0;
  for (auto* slot : skinGrid->object->GetComponentsInChildren<FactoryFunctionSkinSlot>())
    slot->SelectSlot(slot->skinRef == skin);
  // Replaces the name of the kind that SelectFactorySlot wrote into the same label. Without texts
  // the label keeps what it had.
  if (auto texts = BlueprintExtensions::L10N(skin)) viewTransform->At<Label>("Text/Label")->text = texts->ExtName();
  Update3DLook(skin);
  UpdateSkinButtons(SelectedFactory()->ID());
}

// The view is found on the parent of `maskObject3D`, which must carry the component, as the result
// is not tested.
PropStoreLookView& FactoryFunctionWidget::LookView() const {
  return *maskObject3D->object->Parent()->GetComponent<PropStoreLookView>();
}

void FactoryFunctionWidget::Update3DLook(const Skin& skin) {
  LookView().ShowFactorySkinView(skin);
  maskObject3D->texture = UIManager::Instance().propStoreViewRT;
}

void FactoryFunctionWidget::Hide3DLook() {
  // Clears the texture as well, so the last picture of the model does not stay on the screen.
  LookView().HidePropView();
  maskObject3D->texture = nullptr;
}

void FactoryFunctionWidget::UpdateSkinButtons(std::int32_t factoryRefID) {
  // Drops the subscription of the skin chosen before, which would otherwise go on writing its cost
  // into the same view.
  disposables.Clear();
  Skin worn = FindViewSkinRef(factoryRefID), chosen = SelectedSkin();
  // With skin 3 worn and skin 5 chosen, Apply is shown if 5 is owned and Buy if not; choosing 3
  // shows Applied. If no skin is worn, all three stay hidden.
  bool isOther = worn && chosen && worn->ID() != chosen->ID();
  bool isOwned = DataManager::Instance().FactorySkins.Find(selectSkinRefID) != nullptr;
  SceneObject* view = viewTransform->At("RView/1");
  view->At("Applied")->SetActive(worn && !isOther);
  view->At("Apply")->SetActive(isOther && isOwned);
  view->At("Buy")->SetActive(isOther && !isOwned);
  // The cost is part of the Buy view, so the other states need no subscription.
  if (!isOther || isOwned) return;

  auto showCost = [view, chosen] { ShowCost(view->At("Buy/Mat"), MaterialList::Of(*chosen), chosen->Coin()); };
  Me().Stuff->FxChangedAt.Subscribe(showCost).EndWith(disposables);
}

void FactoryFunctionWidget::OnClickMateralSlot(SceneObject* slot) {
  if (Skin skin = SelectedSkin()) MaterialList::Of(*skin).ShowTooltip(slot);
}

void FactoryFunctionWidget::OnClickSkinBuy() {
  if (Skin skin = SelectedSkin())
    Buy(MaterialList::Of(*skin), skin->Coin(), [this, id = skin->ID()] { SendSkinBuy(id); });
}

void FactoryFunctionWidget::SendSkinBuy(std::int32_t skinID) {
  if (!LockStorage::FactoryFunction->TryLock()) return;
  NetworkHelper::SendFactorySkinBuy(skinID)->Unlock(LockStorage::FactoryFunction)->OnSuccess([skinID] {
    // Passes on the ID so that ResetLayoutSkin selects the new skin instead of going back to the
    // worn one. Buying does not apply it; that takes OnClickSkinChange.
    if (auto* screen = Find()) screen->ChangeLayout(skinID);
  });
}

void FactoryFunctionWidget::OnClickSkinChange() {
  if (!LockStorage::FactoryFunction->TryLock()) return;
  NetworkHelper::SendFactorySkinApply(selectSkinRefID)->Unlock(LockStorage::FactoryFunction)->OnSuccess([] {
    auto* screen = Find();
    if (!screen) return;
    screen->ChangeLayout(0);
    // The factory slots show the skin in use as their icon, and ChangeLayout does not redraw them.
    // Without this the list would keep the old icon.
    screen->factoryGrid->UpdateAll();
  });
}
