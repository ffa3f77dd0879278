/*
 * Runs the whole flight of a gain as one routine. Start() looks up the icon and starts Play(),
 * which waits for the delay, asks Aim() for a destination, pops the icon up, pauses if Appear()
 * asks for it, moves along a curve and ends in DoFinalize(). Subclasses steer this through the
 * virtual steps and set the target with Follow(), FollowPanel() or HeadFor(). DoFinalize() also
 * runs without a destination or after the target is lost, so OnArrived() must not rely on a
 * target.
 */
#include "game/ui/flyins/Magnet.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/ScaleTween.h"
#include "game/foundation/curves/Curves.h"
#include "game/services/SoundManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"

#include <algorithm>
#include <exception>
#include <utility>

static const engine::Declares<Magnet, FlyInEffect> declaredMagnet("Magnet", [](auto& type) {
  type.Field("controlPointOffset1", &Magnet::controlPointOffset1);
  type.Field("rotationSpeed", &Magnet::rotationSpeed);
  type.Operation("OnClickReward", &Magnet::OnClickReward);
});

namespace {

// Removes the effect if its flight throws an exception. Otherwise its counter would never change again.
struct GoneOnFailure {
  ~GoneOnFailure() {
    // An exception that leaves Play() is still under way while the locals are destroyed, so the
    // count is above zero then. After a normal end, nothing happens here.
    if (std::uncaught_exceptions() > 0 && effect) effect->Destroy();
  }

  engine::Ref<engine::SceneObject> effect;
};

}  // namespace

void Magnet::Start() {
  iconTransform = object->Find(iconName_);
  Prepare();
  StartRoutine(Play());
}

void Magnet::OnDestroy() {
  FlyInEffect::OnDestroy();
  Lower();
}

void Magnet::HideForDelay() {
  for (const char* child : {iconName_, "Label", "Sprite"}) ShowChild(child, false);
}

bool Magnet::Aim() {
  MainHUDWidget* hud = MainHUDWidget::Find();
  if (hud) AimAt(*hud);
  return hud != nullptr;
}

Magnet::Hold Magnet::Appear() {
  ShowChild(iconName_);
  ShowChild("Label");
  PlayChild("Sprite");
  return {};
}

void Magnet::Follow(engine::SceneObject* target) {
  targetTransform = target;
  follows_ = endsWithTarget_ = true;
}

void Magnet::FollowPanel(engine::SceneObject* panel) {
  Follow(panel);
  staysWithoutTarget_ = true;
}

bool Magnet::HeadFor(const engine::SceneObject* target) {
  // Without a target, the effect's own position stands in, so targetPosition is usable even if a
  // caller ignores the false.
  targetPosition = target ? target->Position() : object->Position();
  return target != nullptr;
}

void Magnet::Raise(MainHUDWidget& hud, engine::SceneObject* slot) {
  if (!slot) return;
  hud.GetSubMenu()->AttachSubMenuFX(slot);
  // Holds one undo at a time, so a flight may raise only one part: a second call would replace the
  // first undo. The menu or the slot may be gone by then, hence the checks.
  lower_ = [menu = engine::Ref<MainHUDSubMenu>(hud.GetSubMenu()), slot = engine::Ref<engine::SceneObject>(slot)] {
    if (menu && slot) menu->DetachSubMenuFX(slot.Get());
  };
}

void Magnet::RaiseDecoButton(MainHUDWidget& hud) {
  hud.AttachDecoFX();
  lower_ = [hud = engine::Ref<MainHUDWidget>(&hud)] {
    if (hud) hud->DetachDecoFX();
  };
}

void Magnet::Lower() {
  // Empties lower_ before calling it, so the undo runs once although both DoFinalize() and
  // OnDestroy() come here.
  if (auto lower = std::exchange(lower_, {})) lower();
}

engine::Routine Magnet::Play() {
  GoneOnFailure failure{object};
  if (startDelayInSec > 0) {
    HideForDelay();
    co_yield engine::WaitForSeconds(startDelayInSec);
  }
  startPosition = object->Position();
  if (!Aim()) {
    co_yield DoFinalize(0);
    co_return;
  }
  // The offset is in units of the interface, not of the world.
  cp1 = object->Parent()->PointToWorld(object->LocalPosition() + controlPointOffset1);
  Hold hold = Appear();

  // The pause is stepped here, so that the effect goes on in the frame in which the pause ends.
  engine::Routine pause = Pause(hold);
  while (hold.when == Hold::BeforePop && pause.Step()) co_yield nullptr;
  for (float pop = 0; pop < 1 && !HasLostTarget();) {
    pop = Advance(pop, scaleSpeed);
    for (const auto& part : {iconTransform, iconPlate_}) {
      if (part) part->SetLocalScale(engine::Vector3::One() * scaleCurve.At(pop));
    }
    co_yield nullptr;
  }
  while (hold.when == Hold::AfterPop && pause.Step()) co_yield nullptr;

  bool flies = TakeOff();
  // The target is checked before each Fly(), because Destination() reads targetTransform without a
  // check.
  for (float t = 0; flies && !HasLostTarget();) {
    t = Advance(t, speed);
    Fly(t);
    // Stay() is a share of the flight here and a number of seconds in DoFinalize(). With 0.2, the
    // flight ends once t reaches 0.8, and the effect then rests for 0.2 seconds.
    flies = t < 1 - Stay();
    OnFlight(t, !flies);
    if (flies) co_yield nullptr;
  }
  co_yield DoFinalize(HasLostTarget() && !staysWithoutTarget_ ? 0 : Stay());
}

engine::Routine Magnet::Pause(Hold hold) {
  constexpr float kRewardSeconds = 3.2f, kPlainSeconds = 1.5f;
  auto sparkle = [this, hold](bool on) {
    if (!hold.isReward) return;
    if (auto* pulse = GetComponent<engine::ScaleTween>()) pulse->SetEnabled(on);
    if (hold.particle) on ? PlayChild(hold.particle) : ShowChild(hold.particle, false);
  };
  sparkle(true);
  // If an earlier tap has already set stopEffect, the pause ends in its first step.
  for (float left = hold.isReward ? kRewardSeconds : kPlainSeconds; left > 0 && !stopEffect;) {
    left -= engine::Clock::DeltaTime();
    co_yield nullptr;
  }
  sparkle(false);
  ShowChild("Desc", false);
}

void Magnet::Fly(float progress) {
  float eased = std::clamp(MathFunctions::TweenCurve(accelCurveType, 0, 1, progress), 0.0f, 1.0f);
  object->SetPosition(MathFunctions::GetPointOnBezierCurve(startPosition, cp1, Destination(), eased));
  if (!spins_) return;
  // Cubic easing turns the icon late: with a rotationSpeed of 360, it has turned 360 * 0.125 = 45
  // degrees at half progress.
  float angle = MathFunctions::TweenCurve(engine::EaseType::easeInCubic, 0, 1, progress) * rotationSpeed;
  for (const auto& part : {iconTransform, iconPlate_}) {
    if (part) part->SetLocalAngles({0, 0, angle});
  }
}

engine::Routine Magnet::DoFinalize(float destroyDelay) {
  SoundManager::Instance().PlayUI(-1, "2D-Asset-Arrive", 0.2f, false);
  Finish();
  Lower();
  OnArrived();
  co_yield engine::WaitForSeconds(destroyDelay);
  OnStayed();
  object->Destroy();
}
