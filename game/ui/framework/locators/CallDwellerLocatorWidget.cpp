/*
 * Decides each frame whether a mark for one character is due, and places and turns it so that it
 * points there. LateUpdate() asks MayShow() first and projects the character's position only if
 * the answer lets the mark be visible. The flag showByTimer joins the two reasons to appear:
 * SetHideTimer() sets it, and HideLater() or a click clears it.
 */
#include "game/ui/framework/locators/CallDwellerLocatorWidget.h"

#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/traits/TraitVisibility.h"

static const engine::Declares<CallDwellerLocatorWidget, WidgetBase> declaredCallDwellerLocatorWidget(
    "CallDwellerLocatorWidget", [](auto& type) {
      type.Field("attachTo", &CallDwellerLocatorWidget::attachTo);
      type.Field("bg", &CallDwellerLocatorWidget::bg);
      type.Operation("OnClick", &CallDwellerLocatorWidget::OnClick);
    });

void CallDwellerLocatorWidget::Start() {
  SetView(object->Find("Child"));
  circleRadius = RadiusOf(bg.Get());
}

void CallDwellerLocatorWidget::SetHideTimer(float time) {
  showByTimer = true;
  // A second call restarts the time. If the earlier HideLater() kept running, it would clear
  // showByTimer too soon.
  StopAllRoutines();
  StartRoutine(HideLater(time));
}

engine::Routine CallDwellerLocatorWidget::HideLater(float time) {
  co_yield engine::WaitForSeconds(time);
  showByTimer = false;
  Hide();
}

void CallDwellerLocatorWidget::OnClick() {
  const UIManager& ui = UIManager::Instance();
  if (ui.IsTutorialMode() || ui.GetCurrentState() == UIState::GUIView) return;
  LookThere();
  StopAllRoutines();
  showByTimer = false;
  Hide();
}

bool CallDwellerLocatorWidget::MayShow() const {
  const UIManager& ui = UIManager::Instance();
  // LateUpdate() uses attachTo without a check of its own, so a missing target has to be ruled out
  // here.
  if (!attachTo || !attachTo->IsActive() || ui.GetCurrentState() == UIState::BirdsEyeView) return false;
  auto* visibility = attachTo->GetComponentInChildren<TraitVisibility>();
  if (!visibility) return false;
  // The timer outranks the conditions below: until it ends, the mark may show even if the
  // character is in view and nobody drags the camera.
  if (showByTimer) return true;
  auto* player = dynamic_cast<PlayerCharacter*>(AvatarManager::Instance().GetPlayerCharacter());
  return ui.IsAllowCameraMove() && !visibility->isVisible && player && player->IsCameraDragging();
}

void CallDwellerLocatorWidget::LateUpdate() {
  if (!UpdateVisibility(MayShow())) return;
  constexpr float kHeight = 1.5f;
  auto point = GUIUtil::TownWorldToUIScreenPoint(attachTo->Position() + engine::Vector3::Up() * kHeight);
  Edge edge = FindEdge(room_, point, circleRadius, Hangs::OverThing);
  bg->SetLocalAngles({0, 0, edge.angle});
  MoveTo(edge.place);
}
