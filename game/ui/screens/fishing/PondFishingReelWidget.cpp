/*
 * Turns presses on the wheel into pulling and releasing the line, and animates the reel to match.
 * The view starts half transparent and hopping, and lights up once the rod accepts the wheel. The
 * state then picks the direction of the spin, and falls back to Undefined as soon as the rod no
 * longer accepts it. Changes by the player go to the rod first and then to the others at the pond.
 */
#include "game/ui/screens/fishing/PondFishingReelWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "game/characters/props/Fishingrod.h"
#include "game/interaction/fishing/FishingScreen.h"
#include "game/ui/framework/views/floating/FloatingPondMessage.h"

static const engine::Declares<PondFishingReelWidget, PopupBaseType1> declaredPondFishingReelWidget(
    "PondFishingReelWidget", [](auto& type) {
      type.Operation("OnPressWheel", &PondFishingReelWidget::OnPressWheel);
      type.Operation("OnReleaseWheel", &PondFishingReelWidget::OnReleaseWheel);
      // Sliding off the wheel counts as letting go, so the line is not pulled on without a press.
      type.Operation("OnDragOutWheel", &PondFishingReelWidget::OnReleaseWheel);
    });

// Covers a missing rod, too, so the press and release handlers can use the rod after this check.
static bool CanReel() { return PlayersPondRod() && PlayersPondRod()->CanPressWheel(); }

void PondFishingReelWidget::Start() { SetupViewTransform(object->At("Child")); }

void PondFishingReelWidget::OnUpdateView() {
  object->At("Child/Wheel/Sprite")->SetActive(false);
  // HideReel just sets the flag, so it takes effect with the next update of the view.
  for (const char* part : {"Child/Base", "Child/Wheel"}) object->At(part)->SetActive(!isAuto);
  // This alpha doubles as the sign that the reel is not lit yet: OnUpdateState calls LightUp while
  // it is below 1.
  GetComponent<engine::Panel>()->alpha = 0.5f;
  ShowKnob(false);
  engine::Tweens::Cancel(bounceTweenID);
  bounceTweenID = engine::Tweens::MoveLocal(viewTransform.Get(), {0, 10, 0}, 0.4f)
                      .Ease(engine::EaseType::easeOutQuad)
                      .PingPong()
                      .Id();
}

void PondFishingReelWidget::OnEndShrink() { engine::Tweens::Cancel(std::exchange(bounceTweenID, 0)); }

void PondFishingReelWidget::OnUpdateState() {
  if (state != ReelState::Undefined) Spin();
  if (!CanReel()) {
    // Without this reset, a reel left in Pull would refuse the first press on the next fish.
    state = ReelState::Undefined;
  } else if (GetComponent<engine::Panel>()->alpha < 1) {
    LightUp();
  }
}

void PondFishingReelWidget::Spin() {
  constexpr float kDegreesASecond = 560;
  bool pulls = state == ReelState::Pull;
  // Unscaled time keeps the spin at the same speed when the game's time is slowed. A frame of 0.05
  // seconds turns the wheel by 28 degrees.
  float deltaTime = engine::Clock::UnscaledDeltaTime();
  rotateTime += deltaTime;
  engine::SceneObject* base = object->At("Child/Base");
  base->SetLocalPosition({0, 1.5f * std::sin(60 * rotateTime), 0});
  // While pulling, the scale swings between 1 and 1.1.
  base->SetLocalScale(engine::Vector3::One() * (pulls ? 1 + 0.05f * (std::sin(20 * rotateTime) + 1) : 1));
  object->At("Child/Wheel")->Rotate({0, 0, (pulls ? kDegreesASecond : -kDegreesASecond) * deltaTime});
}

void PondFishingReelWidget::LightUp() {
  GetComponent<engine::Panel>()->alpha = 1;
  // The hop must end first, or it would go on moving the view against the tween back to the
  // origin.
  engine::Tweens::Cancel(std::exchange(bounceTweenID, 0));
  engine::SceneObject* view = viewTransform.Get();
  engine::Tweens::MoveLocal(view, {}, 0.1f);
  engine::Tweens::Scale(view, engine::Vector3::One() * 1.1f, 0.2f).Ease(engine::EaseType::easeOutCubic);
  engine::Tweens::Scale(view, engine::Vector3::One(), 0.2f).Ease(engine::EaseType::easeInCubic).Delay(0.2);
}

void PondFishingReelWidget::ShowKnob(bool isPressed) {
  object->At("Child/Base/Knob/On")->SetActive(isPressed);
  object->At("Child/Base/Knob/Off")->SetActive(!isPressed);
}

void PondFishingReelWidget::OnPressWheel() {
  // A press during a pull is ignored, so the rod and the others hear of it once.
  if (!CanReel() || state == ReelState::Pull) return;
  if (FloatingPondMessage* message = ShownPondMessage()) message->Hide(PondAlertMessageType::Pull);
  rotateTime = 0;
  state = ReelState::Pull;
  object->At("Child/Wheel/Sprite")->SetActive(true);
  ShowKnob(true);
  PlayersPondRod()->PressWheel();
  TellOthersAtPond("POND_FISHING_PULL", 0, 0);
}

void PondFishingReelWidget::OnReleaseWheel() {
  // If dragging out and letting go both report, the second call ends here. A release from
  // Undefined still counts.
  if (!CanReel() || state == ReelState::Release) return;
  state = ReelState::Release;
  ShowKnob(false);
  PlayersPondRod()->ReleaseWheel();
  TellOthersAtPond("POND_FISHING_RELEASE", 0, 0);
}
