// The row of skills on the factory screen, and its lucky powder.

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactorySkillData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryFunctionWidget.h"
#include "game/ui/screens/factory/FactorySkills.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/ui/screens/factory/ProductPowder.h"
#include "game/ui/screens/luck/LuckyPointWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Factory.h"
#include "schema/design/Level.h"
#include "schema/design/Ticket.h"
#include "schema/wire/FactoryProduct.h"

using engine::Label;
using engine::SceneObject;

// The ticket is looked up by its type, and callers read the result as an amount: below 1 means
// that none is left.
static std::int32_t LuckyPowderHeld() {
  return Me().Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::LuckyPowder);
}

// Builds the row afresh from the factory's present state, so it can be called again after a
// change. SetActiveSkill calls it when a skill runs out, and the icon then changes to its inactive
// picture.
void FactoryWidget::SetSkillView() {
  // The old countdowns go first, even when the row ends up hidden, because otherwise two
  // countdowns could write to the same icon.
  skillTimers_.Clear();
  SceneObject* row = viewTransform->At("Skill");
  int fromLevel =
      BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::FactoryFunction);
  row->SetActive(Me().Level >= fromLevel);
  if (!row->IsActiveSelf()) return;
  for (const auto& skill : FactorySkills::Of(DesignID())) {
    SceneObject* icon = row->Find(FactorySkills::TypeName(*skill));
    if (!icon) continue;
    bool isActive = factoryData->GetActiveSkill(skill->ID()) != nullptr;
    icon->SetActive(true);
    icon->GetComponent<engine::TextureWidget>()->texture = FactorySkills::Icon(*skill, isActive);
    if (isActive) SetActiveSkill(*skill, icon);
  }
}

// Needs a skill that is active now, because the end time is read from it without a check;
// SetSkillView has tested this. The end time is taken once, so a changed one needs SetSkillView to
// run again.
void FactoryWidget::SetActiveSkill(const Skill& skill, SceneObject* icon) {
  auto tick = [icon](engine::TimeSpan left) {
    icon->At<Label>("Time")->text = StringUtil::GetShortTimeSpanString(left);
    // The frame marks the last day: it is off with 1 day and 2 hours left and on with 23 hours
    // left.
    icon->At("Frame")->SetActive(left.Days() == 0);
  };
  Countdown(factoryData->GetActiveSkill(skill.ID())->EndAt.Value(), 1, tick, [this, icon] {
    icon->At<Label>("Time")->text = "";
    icon->At("Frame")->SetActive(false);
    // The skill that has ended may be the one that permitted the editing, so the editing stops and
    // its message goes before the slots are laid out again.
    InterruptProductOrder("Factory_TermOverDuringEditing");
    HideRemoveProductMsg();
    // Updates the slots, because holding them may no longer start the editing.
    ResetProductLayout();
    // Clears skillTimers_, which also holds the countdown that runs this callback, so nothing that
    // uses the captures should follow it.
    SetSkillView();
  }).EndWith(skillTimers_);
}

// The icons bear the type name of their skill, the same name by which SetSkillView finds them, so
// the name of the clicked object leads back to the skill. An unknown name does nothing.
void FactoryWidget::OnClickSkillIcon(SceneObject* button) {
  for (const auto& skill : FactorySkills::Of(DesignID())) {
    if (FactorySkills::TypeName(*skill) == button->Name()) return ShowSkillTooltip(true, skill.get(), button);
  }
}

void FactoryWidget::OnClickEmpty() { ShowSkillTooltip(false, nullptr, nullptr); }

void FactoryWidget::ShowSkillTooltip(bool active, const Skill* skill, SceneObject* button) {
  SceneObject* tooltip = viewTransform->At("Skill/Tooltip");
  tooltip->SetActive(active);
  if (!active || !skill) return;
  tooltip->At<Label>("Title")->text = FactorySkills::Text(*skill, "Title");
  tooltip->At<Label>("Desc/1/Label")->text = FactorySkills::Text(*skill, "Desc1");
  tooltip->At("Desc/2")->SetActive(false);
  bool isRunning = factoryData->GetActiveSkill(skill->ID()) != nullptr;
  tooltip->At<engine::Sprite>("Bg")->SetHeight(isRunning ? 225 : 280);
  tooltip->At("ShortCut")->SetActive(!isRunning);
  // The tooltip first takes the icon's place and is then lifted in local units; the other way
  // round the lift would be lost. The taller box, 280 against 225, gets the larger lift, 200
  // against 150.
  tooltip->SetPosition(button->Position());
  tooltip->SetLocalPosition(tooltip->LocalPosition() + engine::Vector3(0, isRunning ? 150 : 200, 0));
}

void FactoryWidget::OnClickSkillShortCut() {
  UIManager::Instance().ChangeToGUIView<FactoryFunctionWidget>(
      [kind = DesignID()](FactoryFunctionWidget& screen) { screen.SetExternalFactory(kind); });
}

// The powder of the first product in the list counts; an empty list passes null, which switches
// the effect off.
void FactoryWidget::UpdateWorkingPowderEffect() {
  ProductPowder::Show(productList.empty() ? nullptr : productList[0].get(), WorkingPowderEffectView.Get(),
                      workingPowderEffect);
}

void FactoryWidget::UpdateLuckyPowderView() {
  LuckyPowderView->SetActive(false);
  if (productList.empty()) return;
  auto* use = LuckyPowderView->At<Label>("LuckyPowderUse/Count");
  use->text = "1";
  WidgetExtensions::SetFulfilled(use, LuckyPowderHeld() > 0);
  LuckyPowderView->At<Label>("LuckyPowderInfo/Count")->text = ToNumberString(LuckyPowderHeld());
}

void FactoryWidget::OnClickLuckyPowderUse() {
  if (LuckyPowderHeld() < 1) OnClickLuckyPowderInfo();
}

void FactoryWidget::OnClickLuckyPowderInfo() {
  if (productList.empty()) return;
  WidgetManager::Instance().Show<LuckyPointWidget>([first = productList[0]](auto* points) { points->SetInfo(first); });
}
