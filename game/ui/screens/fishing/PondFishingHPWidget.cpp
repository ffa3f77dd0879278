/*
 * Drives the fish's fatigue bar with its blinking overlay, and the bar of the line's tension.
 * OnUpdateView looks the bars up and resets them, so values filled in before that are dropped.
 * After that OnUpdateState animates the overlay alone.
 */
#include "game/ui/screens/fishing/PondFishingHPWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/controls/ProgressBar.h"

#include <algorithm>

static const engine::Declares<PondFishingHPWidget, PopupBaseType1> declaredPondFishingHPWidget("PondFishingHPWidget");

void PondFishingHPWidget::Start() { SetupViewTransform(object->At("Child")); }

void PondFishingHPWidget::OnUpdateView() {
  hpProgress1 = viewTransform->At<engine::ProgressBar>("HP");
  hpProgress2 = viewTransform->At<engine::ProgressBar>("HP/Blink");
  tensionProgress = viewTransform->At<engine::ProgressBar>("Tension");
  FillHP(1);
  FillTension(0);
  hpProgress2->SetAlpha(0);
}

void PondFishingHPWidget::OnUpdateState() {
  if (!hpProgress2) return;
  float deltaTime = engine::Clock::DeltaTime();
  if (isResist) alphaTime += deltaTime;
  // The wave starts at 0 and peaks after about 0.16 seconds, when 20 * alphaTime reaches pi. When
  // the fish gives in, the overlay fades from full within 0.1 seconds.
  hpProgress2->SetAlpha(isResist ? (1 - std::cos(20 * alphaTime)) / 2
                                 : std::max(hpProgress2->Alpha() - 10 * deltaTime, 0.f));
}

void PondFishingHPWidget::FillHP(float strength) {
  if (!hpProgress1) return;
  // The bar grows as the fish tires: a strength of 0.25 fills it to 0.75.
  hpProgress1->SetValue(1 - strength);
  hpProgress2->SetValue(1 - strength);
}

void PondFishingHPWidget::FillTension(float tension) {
  if (tensionProgress) tensionProgress->SetValue(tension / 100);
}

float PondFishingHPWidget::GetHPValue() const { return hpProgress1 ? hpProgress1->Value() : 0; }
float PondFishingHPWidget::GetTensionValue() const { return tensionProgress ? tensionProgress->Value() : 0; }

void PondFishingHPWidget::SetFishResist(bool resists) {
  // Repeating the same state keeps the phase, so the blink does not restart.
  if (std::exchange(isResist, resists) != resists) alphaTime = 0;
}
