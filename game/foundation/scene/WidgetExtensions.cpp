#include "game/foundation/scene/WidgetExtensions.h"

#include "engine/render/materials/Material.h"
#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"

namespace WidgetExtensions {
namespace {

engine::Material& UseShader(engine::TextureWidget* texture, std::string_view shader) {
  if (!texture->material || texture->material->Shader() != shader) {
    texture->material = std::make_shared<engine::Material>(std::string(shader));
  }
  return *texture->material;
}

// Runs on the animation's own object, so it ends with it.
engine::Routine WaitForSpriteAnim(engine::SpriteAnimation* animation, GOAction<>::Pointer handler) {
  while (animation->IsPlaying()) co_yield nullptr;
  animation->object->SetActive(false);
  if (handler) handler->Do();
}

}  // namespace

void SetFulfilled(engine::Label* label, bool isFulfilled) {
  label->color = isFulfilled ? engine::Color::White() : engine::Color::FromBytes(255, 0, 0);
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
