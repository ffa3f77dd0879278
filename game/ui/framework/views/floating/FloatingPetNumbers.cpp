/*
 * Plays a number effect over a pet in one routine: it shows the child, fills in the text from the
 * derived class, starts the sprite animation, runs two timed phases and destroys the object.
 */
#include "game/ui/framework/views/floating/FloatingPetNumbers.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteAnimation.h"
#include "game/text/StringUtil.h"
#include "game/world/helpers/GOHelper.h"

#include <algorithm>

static const engine::Declares<FloatingPetExp> declaredFloatingPetExp("FloatingPetExp", [](auto& type) {
  type.Field("scaleCurve", &FloatingPetExp::scaleCurve);
  type.Field("exp", &FloatingPetExp::exp);
});
static const engine::Declares<FloatingPetPower> power("FloatingPetPower", [](auto& type) {
  type.Field("scaleCurve", &FloatingPetPower::scaleCurve);
  type.Field("minTime", &FloatingPetPower::minTime);
});

void FloatingPetNumber::Awake() {
  child = object->Find(childName_);
  child->SetActive(false);
}

engine::Routine FloatingPetNumber::PlayFX() {
  child->SetActive(true);
  // Text() is read once, when the routine begins, so exp or minTime must be set before that.
  child->At<engine::Label>("Value")->text = Text();
  engine::SceneObject* sprite = child->Find("Sprite");
  sprite->SetActive(true);
  sprite->GetComponent<engine::SpriteAnimation>()->Play();
  constexpr float kSpeed = 2;  // the changes of size and of opacity take half a second each
  for (float t = 0; t < 1;) {
    // The limit makes the last frame land exactly on 1. With frames of 0.1 seconds t grows by 0.2,
    // and the phase takes five frames.
    t = std::min(t + kSpeed * engine::Clock::DeltaTime(), 1.0f);
    child->SetLocalScale(engine::Vector3::One() * scaleCurve.At(t));
    co_yield nullptr;
  }
  for (float t = 0; t < 1;) {
    t = std::min(t + kSpeed * engine::Clock::DeltaTime(), 1.0f);
    GOHelper::SetAlpha(child.Get(), t * (2 - t));
    co_yield nullptr;
  }
  object->Destroy();
}

std::string FloatingPetPower::Text() const {
  // For a minTime of 30 this gives "-30" followed by the localized unit.
  return "-" + std::to_string(minTime) + StringUtil::GetUIString("Time_Min");
}
