/*
 * Points the camera at the building, plays one effect and moves on after about three seconds. An
 * ordinary upgrade shows its effect and a floating label in Enter(), while a grade-up gets its
 * effect from Update() half a second later. Only one of these paths runs per state, so a single
 * `fxObj` is enough for Leave() to destroy.
 */
#include "game/interaction/states/UIStateBuildingUpgradeFx.h"

#include "engine/platform/time/Clock.h"
#include "engine/widgets/Label.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/GOHelper.h"

UIStateBuildingUpgradeFx::UIStateBuildingUpgradeFx(engine::SceneObject* target, float height, bool gradeUp,
                                                   Core::Action<> nextFunc)
    : UIStateBase(UIState::Cinematic),
      target(target),
      height(height),
      gradeUp(gradeUp),
      nextFunc(std::move(nextFunc)) {}

void UIStateBuildingUpgradeFx::Enter() {
  UIStateBase::Enter();
  // Without a target nothing is shown, but Update() still counts the time and goes on to what
  // follows.
  if (!target) return;
  if (auto& view = GameManager::Scene->CameraController) {
    view->SetLookAtTarget(target.Get());
    view->SetZoomRate(2);
  }
  if (!gradeUp) ShowUpgrade();
}

void UIStateBuildingUpgradeFx::ShowUpgrade() {
  widgetObj = WidgetManager::Instance().Spawn("Specialty Upgrade Floating");
  if (widgetObj) {
    widgetObj->GetComponent<TFollowObject>()->SetTarget(target.Get());
    widgetObj->At<engine::Label>("Child/Deco/Label")->text = StringUtil::GetUIString("BTN_Upgrade");
  }
  // If the mark is missing, the effect appears at the target's own position, since `height` is 0
  // here.
  const engine::SceneObject* mark = height == 0 ? GOHelper::FindChild(target.Get(), "position_SocialClick01") : nullptr;
  CreateEffect("FX_Speciality_UpgradeA01", mark ? mark->Position() : target->Position() + Vector3(0, height, 0));
}

void UIStateBuildingUpgradeFx::CreateEffect(std::string_view name, const Vector3& place) {
  fxObj = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, GameManager::Scene->FXGroup.Get());
  if (fxObj) fxObj->SetPosition(place);
}

void UIStateBuildingUpgradeFx::Update() {
  constexpr float kGradeUpDelay = 0.5f, kSeconds = 3;
  if (time > kSeconds) {
    // The call may replace this state and destroy `nextFunc` with it, so a copy is run.
    if (Core::Action<> next = nextFunc) return next();
    return UIManager::Instance().ChangeToBasicState();
  }
  float before = std::exchange(time, time + engine::Clock::DeltaTime());
  // True in just the one frame that crosses the delay: from 0.49 to 0.51 it holds, from 0.51 to
  // 0.53 it doesn't.
  if (gradeUp && target && before < kGradeUpDelay && time >= kGradeUpDelay) {
    CreateEffect("FX_UpgradePA01", target->Position());
  }
}

void UIStateBuildingUpgradeFx::Leave() {
  if (widgetObj) widgetObj->Destroy();
  if (fxObj) fxObj->Destroy();
  if (GameManager::Scene && GameManager::Scene->CameraController) GameManager::Scene->CameraController->InitZoomRate();
  UIStateBase::Leave();
}
