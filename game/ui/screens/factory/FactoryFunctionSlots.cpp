/*
 * Draws the entries of the factory screen's three lists and passes taps on them to
 * FactoryFunctionWidget. Factory slots receive their data as reusable cells, while skin and skill
 * slots are filled through UpdateView with a design or with nullptr. A skill slot switches between
 * its buy, renewal and coming-soon views, and keeps the countdown or the cost subscription of the
 * current view in `disposables`. The slots send no purchases themselves: they look up the open
 * screen with Find and do nothing further if there is none.
 */
#include "game/ui/screens/factory/FactoryFunctionSlots.h"

#include "engine/physics/ColliderBase.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FactorySkillData.h"
#include "game/data/town/production/FactorySkinData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryFunctionWidget.h"
#include "game/ui/screens/factory/FactorySkills.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "game/ui/screens/town/TooltipPropAction.h"
#include "schema/design/Factory.h"

using engine::Label;
using engine::SceneObject;
using engine::TextureWidget;

// OnDragOut shares the handler of the release, so the tooltip also goes away when the pointer
// leaves the slot while pressed.
static const engine::Declares<FactoryFunctionSlot> declaredFactoryFunctionSlot("FactoryFunctionSlot", [](auto& type) {
  type.Field("iconTexture", &FactoryFunctionSlot::iconTexture);
  type.Operation("OnClickSlot", &FactoryFunctionSlot::OnClickSlot);
  type.Operation("OnPresslot", &FactoryFunctionSlot::OnPresslot);
  type.Operation("OnReleaseSlot", &FactoryFunctionSlot::OnReleaseSlot);
  type.Operation("OnDragOut", &FactoryFunctionSlot::OnReleaseSlot);
});
static const engine::Declares<FactoryFunctionSkinSlot> declaredFactoryFunctionSkinSlot(
    "FactoryFunctionSkinSlot",
    [](auto& type) { type.Operation("OnClickSlot", &FactoryFunctionSkinSlot::OnClickSlot); });
static const engine::Declares<FactoryFunctionSkillSlot> declaredFactoryFunctionSkillSlot(
    "FactoryFunctionSkillSlot", [](auto& type) {
      type.Operation("OnPressIconSlot", &FactoryFunctionSkillSlot::OnPressIconSlot);
      type.Operation("OnReleaseIconSlot", &FactoryFunctionSkillSlot::OnReleaseIconSlot);
      type.Operation("OnClickMateralSlot", &FactoryFunctionSkillSlot::OnClickMateralSlot);
      type.Operation("OnClickSkillBuy", &FactoryFunctionSkillSlot::OnClickSkillBuy);
    });

namespace {

// Returns nullptr for a missing skin, so callers can pass on the result of a failed search and get
// an empty icon.
std::shared_ptr<engine::Texture> IconOfSkin(const FactoryFunctionWidget::Skin& skin) {
  return skin ? ResourceHelper::GetFactoryIconTextureByName(skin->BundleNumber(), skin->Name()) : nullptr;
}

// Searches the skin table for the default skin of this kind. The first match wins, and nullptr
// means that the kind has no default skin.
FactoryFunctionWidget::Skin PlainSkinOf(std::int32_t factoryRefID) {
  for (const auto& [id, skin] : Designs().FactorySkin->Records()) {
    if (skin->Factory() == factoryRefID && skin->Default()) return skin;
  }
  return nullptr;
}

}  // namespace

// ---- A kind of factory

void FactoryFunctionSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another type makes `itemData` nullptr and leaves the old picture in place. UpdateView
  // and IsLocked read `itemData` unchecked, so it has to be tested before either is called.
  itemData = std::dynamic_pointer_cast<FactoryItemData>(cellData);
  if (itemData) UpdateView();
}

// The limit itself is enough: with a limit of 10, level 9 is locked and level 10 is open.
bool FactoryFunctionSlot::IsLocked() const { return Me().Level < itemData->FactoryRef->LevLimit1(); }

void FactoryFunctionSlot::UpdateView() {
  std::int32_t kind = itemData->FactoryRef->ID();
  auto skin = FactorySkinData::FindInUse(kind);
  // A kind without a skin in use is shown in its default skin, and without an icon if it has no
  // default skin either.
  iconTexture->texture = IconOfSkin(skin ? skin : PlainSkinOf(kind));
  object->At<Label>("Child/Lock/Label")->text = StringUtil::GetLevel(itemData->FactoryRef->LevLimit1());
  object->At("Child/Lock")->SetActive(IsLocked());
  object->At("Child/Select")->SetActive(itemData->Selected);
  object->At("Child/Icon/Town")->SetActive(FactoryFunctionWidget::OwnsFactory(kind));
}

void FactoryFunctionSlot::OnClickSlot() {
  auto* screen = FactoryFunctionWidget::Find();
  // The null test of `itemData` must come before IsLocked, which reads it. A locked kind cannot be
  // selected, so the screen never gets its index from here.
  if (screen && itemData && !IsLocked()) screen->OnClickFactorySlot(itemData->Index);
}

// There is no test for the lock here, so the tooltip also opens for kinds that the player cannot
// select yet.
void FactoryFunctionSlot::OnPresslot() {
  if (!itemData) return;
  if (auto* tooltip = WidgetManager::Instance().Show<TooltipPropAction>())
    tooltip->UpdateView(itemData->FactoryRef->ID(), object, IdentifierType::Factory, false, false);
}

void FactoryFunctionSlot::OnReleaseSlot() { WidgetManager::Instance().Hide(TooltipPropAction::kID); }

// ---- A skin

void FactoryFunctionSkinSlot::UpdateView(engine::ScrollView* scrollView, FactoryFunctionWidget::Skin skin,
                                         bool select) {
  // The slot is made from a template at run time, so the list that its drags should scroll has to
  // be set here.
  object->At<engine::DragScrollView>("Child")->scrollView = scrollView;
  // `skin` is empty after the move, so the lines below must read `skinRef`.
  skinRef = std::move(skin);
  object->At("Child/Normal")->SetActive(skinRef != nullptr);
  object->At("Child/ComingSoon")->SetActive(!skinRef);
  object->At<TextureWidget>("Child/Normal/Icon")->texture = IconOfSkin(skinRef);
  SelectSlot(select);
}

// The mark lies inside the Normal view, which is hidden in a slot without a skin. Marking such a
// slot therefore shows nothing.
void FactoryFunctionSkinSlot::SelectSlot(bool active) { object->At("Child/Normal/Select")->SetActive(active); }

void FactoryFunctionSkinSlot::OnClickSlot() {
  auto* screen = FactoryFunctionWidget::Find();
  // A coming-soon slot has no skin and ignores the tap.
  if (screen && skinRef) screen->OnClickSkinSlot(skinRef);
}

// ---- A skill

void FactoryFunctionSkillSlot::UpdateView(engine::ScrollView* scrollView, FactoryFunctionWidget::Skill skill,
                                          std::shared_ptr<FactorySkillData> match) {
  object->At<engine::DragScrollView>("Child")->scrollView = scrollView;
  skillRef = std::move(skill);
  matchSkill = std::move(match);
  UpdateViewState();
}

// Chooses the view from `skillRef` and the end time of `matchSkill`. Runs when the slot is filled
// and again when its countdown ends.
void FactoryFunctionSkillSlot::UpdateViewState() {
  // Ends the countdown or cost subscription of the previous view first, so that it cannot go on
  // writing into a view that is now hidden.
  disposables.Clear();
  if (!skillRef) {
    ShowView("ComingSoon");
  } else if (matchSkill && matchSkill->EndAt.Value() > ServerNow()) {
    ShowRenewalView();
  } else {
    ShowBuyView();
  }
}

// Shows the named child, hides the other two and returns the shown one. `name` must be one of the
// three names in the loop.
SceneObject* FactoryFunctionSkillSlot::ShowView(std::string_view name) {
  SceneObject* views = object->At("Child");
  for (std::string_view view : {"Buy", "Renewal", "ComingSoon"}) views->At(view)->SetActive(view == name);
  return views->At(name);
}

void FactoryFunctionSkillSlot::ShowRenewalView() {
  SceneObject* view = ShowView("Renewal");
  view->At<TextureWidget>("Image")->texture =
      ResourceHelper::GetFactorySkillTexture(FactorySkills::TypeName(*skillRef));
  auto* time = view->At<Label>("Button/Label");
  auto tick = [time](engine::TimeSpan left) { time->text = StringUtil::GetFullTimeSpanString(left); };
  // When the time is up, the label is emptied and the state is chosen anew, which normally leads
  // to the buy view. If the server's time is still before the end, UpdateViewState simply starts
  // another countdown.
  Countdown(matchSkill->EndAt.Value(), 1, tick, [this, time] {
    time->text = "";
    UpdateViewState();
  }).EndWith(disposables);
}

void FactoryFunctionSkillSlot::ShowBuyView() {
  SceneObject* view = ShowView("Buy");
  view->At<Label>("Title")->text = FactorySkills::Text(*skillRef, "Title");
  view->At<TextureWidget>("Icon")->texture = FactorySkills::Icon(*skillRef, true);
  // Works out the materials anew on each call, so the cost follows changes in the player's stock
  // for as long as the subscription lasts. It reads `skillRef` through `this`, which is why the
  // subscription is tied to `disposables`.
  auto showCost = [this, view] {
    FactoryFunctionWidget::ShowCost(view->At("Mat"), MaterialList::Of(*skillRef), skillRef->Coin());
  };
  Me().Stuff->FxChangedAt.Subscribe(showCost).EndWith(disposables);
}

void FactoryFunctionSkillSlot::OnPressIconSlot(SceneObject* icon) {
  auto* screen = FactoryFunctionWidget::Find();
  // ShowSkillTolltip reads the skill and the icon when it opens the tooltip, so a slot without a
  // skill must not get that far.
  if (screen && skillRef) screen->ShowSkillTolltip(true, skillRef, icon);
}

void FactoryFunctionSkillSlot::OnReleaseIconSlot() {
  if (auto* screen = FactoryFunctionWidget::Find()) screen->ShowSkillTolltip(false);
}

void FactoryFunctionSkillSlot::OnClickMateralSlot(SceneObject* slot) {
  if (skillRef) MaterialList::Of(*skillRef).ShowTooltip(slot);
}

void FactoryFunctionSkillSlot::OnClickSkillBuy(SceneObject* button) {
  // Comes before the tests below, so the button also pauses when the tap ends in the alert.
  StartRoutine(OpenBuyBtn(button));
  if (!skillRef) return;
  // A skill can be bought only for a kind of factory that the player owns. Coins and materials are
  // tested later, in FactoryFunctionWidget::Buy.
  if (!FactoryFunctionWidget::OwnsFactory(skillRef->Factory()))
    return WidgetManager::Instance().Alert(AlertMessageType::Info, "Factory_Function_Alert_Skill_Buy");
  if (auto* screen = FactoryFunctionWidget::Find()) screen->OnClickSkillBuy(skillRef);
}

// Disables the button for a moment, so that a double tap buys only once.
engine::Routine FactoryFunctionSkillSlot::OpenBuyBtn(engine::Ref<SceneObject> button) {
  // Switches off the collider and not the object, so the button stays visible but takes no taps
  // for 0.8 seconds.
  button->GetComponent<engine::ColliderBase>()->SetEnabled(false);
  co_yield engine::WaitForSeconds(0.8);
  button->GetComponent<engine::ColliderBase>()->SetEnabled(true);
}
