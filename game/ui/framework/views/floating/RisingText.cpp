/*
 * Finds the parts of a rising text and poses them for a given time. FindParts must run before
 * Pose, which uses the stored references without a check.
 */
#include "game/ui/framework/views/floating/RisingText.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

using engine::Vector3;

void RisingText::FindParts(engine::SceneObject* object) {
  object_ = object;
  translationT = object->Find("Child");
  messageLabel = translationT->At("Message")->GetComponent<engine::Label>();
  background = translationT->At("BG")->GetComponent<engine::Sprite>();
}

void RisingText::Pose(float seconds) const {
  object_->SetLocalScale(Vector3::One() * scaleCurve.At(seconds));
  Vector3 place = translationT->LocalPosition();
  // Only the height follows the curve; x and z keep their values.
  translationT->SetLocalPosition({place.x, yCurve.At(seconds), place.z});
  float alpha = alphaCurve.At(seconds);
  messageLabel->SetAlpha(alpha);
  // While the curve is above 1, the strip fades in by its own formula, within a second.
  float t = engine::Clamp01(seconds);
  // The strip reaches at most half opacity. With the curve above 1, half a second gives 0.5 * 0.5
  // = 0.25.
  background->SetAlpha(0.5f * (alpha > 1 ? t * t * (3 - 2 * t) : alpha));
}
