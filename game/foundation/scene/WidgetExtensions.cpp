/*
 * Changes how labels, pictures and sprite animations look. SetFulfilled() keeps a label's own
 * outline in a component on the label's object while the text is red, and the presence of that
 * component tells which state the label is in. The two shader functions share UseShader(), and
 * PlayOnce() leaves the end of the animation to a routine.
 */
#include "game/foundation/scene/WidgetExtensions.h"

#include "engine/render/materials/Material.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"

namespace WidgetExtensions {
namespace {

using engine::Color;
using engine::Label;

// Stores the outline that a label has while its text is white. A label has this component while its text is red.
class OutlineInWhite final : public engine::Component {
 public:
  int effect = 0;
  Color color;
  engine::Vector2 distance;
};
const engine::Declares<OutlineInWhite> declaredOutlineInWhite("OutlineInWhite", [](auto& type) {
  type.Field("effect", &OutlineInWhite::effect);
  type.Field("color", &OutlineInWhite::color);
  type.Field("distance", &OutlineInWhite::distance);
});

void SetOutline(Label& label, Label::Effect effect, const Color& color, engine::Vector2 distance) {
  label.effect = effect;
  label.effectColor = color;
  label.effectDistance = distance;
}

// Makes a new material only if there is none or it has another shader, so calls that just change
// the ratio keep the same material.
engine::Material& UseShader(engine::TextureWidget* texture, std::string_view shader) {
  if (!texture->material || texture->material->Shader() != shader) {
    texture->material = std::make_shared<engine::Material>(std::string(shader));
  }
  return *texture->material;
}

// This routine runs on the animation's own object, so it ends when that is destroyed.
engine::Routine WaitForSpriteAnim(engine::SpriteAnimation* animation, GOAction<>::Pointer handler) {
  while (animation->IsPlaying()) co_yield nullptr;
  // Hidden before the handler runs, so a handler can show the animation again without having it
  // hidden afterwards.
  animation->object->SetActive(false);
  if (handler) handler->Do();
}

}  // namespace

void SetFulfilled(Label* label, bool isFulfilled) {
  label->color = isFulfilled ? Color::White() : Color::FromBytes(255, 0, 0);
  auto* inWhite = label->GetComponent<OutlineInWhite>();
  // The label is already in the wanted state: fulfilled without the component, or not fulfilled
  // with it. Without this test, a second call with false would store the white outline as the
  // label's own.
  if (isFulfilled == !inWhite) return;
  if (inWhite) {
    SetOutline(*label, static_cast<Label::Effect>(inWhite->effect), inWhite->color, inWhite->distance);
    // Destroyed at once, so that another call in the same frame does not find it and take the
    // label for red.
    return engine::SceneObject::DestroyNow(inWhite);
  }
  inWhite = label->object->AddComponent<OutlineInWhite>();
  inWhite->effect = static_cast<int>(label->effect.Value());
  inWhite->color = label->effectColor;
  inWhite->distance = label->effectDistance;
  SetOutline(*label, Label::Effect::Outline, Color::White(), {1.5f, 1.5f});
}

void SetGrayscaledShader(engine::TextureWidget* texture, float ratio) {
  UseShader(texture, "Unlit/Transparent Grayscaled").Set("_Ratio", ratio);
}

void SetColoredShader(engine::TextureWidget* texture) { UseShader(texture, "Unlit/Transparent Colored"); }

void PlayOnce(engine::SpriteAnimation* animation, GOAction<>::Pointer handler) {
  animation->loop = false;
  animation->object->SetActive(true);
  if (!animation->IsActiveAndEnabled()) return;
  animation->Play();
  animation->StartRoutine(WaitForSpriteAnim(animation, std::move(handler)));
}

}  // namespace WidgetExtensions
