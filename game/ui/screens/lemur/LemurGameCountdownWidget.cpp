/*
 * Shows the seconds left until the game's start time and shrinks when they have run out. The
 * town's data must already hold a lemur game when the view is set up, because its start time is
 * read without a check.
 */
#include "game/ui/screens/lemur/LemurGameCountdownWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/lemurs/LemurGameManager.h"
#include "game/world/lemurs/LemurPlayController.h"

#include <cmath>

static const engine::Declares<LemurGameCountdownWidget, PopupBaseTooltip> declaredLemurGameCountdownWidget(
    "LemurGameCountdownWidget", [](auto& type) { type.Operation("OnClick", &LemurGameCountdownWidget::OnClick); });

void LemurGameCountdownWidget::Start() { SetupViewTransform(object->At("DRT")); }

void LemurGameCountdownWidget::OnSetupView() {
  auto* label = viewTransform->At<engine::Label>("time/label");
  // Rounds up, so 2.3 seconds left shows 3, and the last fraction of a second still shows 1
  // instead of 0.
  auto show = [label](engine::TimeSpan left) { label->text = ToNumberString(std::ceil(left.TotalSeconds())); };
  auto end = [this, label] {
    label->text = "0";
    Shrink();
  };
  Countdown(DataManager::Instance().Town->LemurGame->PlayStartAt.Value(), 0.5, show, end).EndWith(this);
  // Must come after the call to Countdown, or the first number would overwrite the empty text.
  label->text = "";  // hides the first number, which would only flicker
}

void LemurGameCountdownWidget::OnClick() {
  const auto& play = LemurGameManager::Instance().LemurPlay;
  engine::SceneObject* lemur = play ? play->GetSceneObject() : nullptr;
  auto* camera = GameManager::Scene ? GameManager::Scene->CameraController.Get() : nullptr;
  // Without a lemur, a scene or a camera, the touch does nothing.
  if (lemur && camera) camera->SetLookAtTarget(lemur);
}
