/*
 * Shows a finished product with its icon, quantity and powder, and animates its arrival.
 * UpdateView stores the product and has to come first, as it sets the icon that hops. PlayAddFx
 * then starts the hop and the sparkle side by side.
 */
#include "game/ui/screens/factory/FactoryCompleteSlot.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/screens/factory/ProductPowder.h"
#include "schema/design/Factory.h"
#include "schema/wire/FactoryProduct.h"

static const engine::Declares<FactoryCompleteSlot> declaredFactoryCompleteSlot("FactoryCompleteSlot", [](auto& type) {
  type.Field("PowderEffect", &FactoryCompleteSlot::PowderEffect);
});

void FactoryCompleteSlot::UpdateView(std::shared_ptr<Kivra::FactoryProduct> finished) {
  product = std::move(finished);
  object->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetStuffIconTextureById(product->ItemRef());
  auto recipe = Designs().FactoryRecipe->Item(product->ItemRef());
  // A product without a recipe counts as 0 items.
  count = recipe ? recipe->Quantity() : 0;
  ProductPowder::Show(product.get(), PowderEffect.Get(), playingPowder);
}

void FactoryCompleteSlot::PlayAddFx() {
  // An inactive slot plays neither effect.
  if (!object->IsActive()) return;
  PlayPositionEffect();
  StartRoutine(PlaySpriteAnimation());
}

void FactoryCompleteSlot::PlayPositionEffect() {
  // A hop that begins during another one would end too high.
  if (engine::Tweens::IsRunning(tweenID)) return;
  engine::SceneObject* icon = object->At("Icon");
  engine::Vector3 rest = icon->LocalPosition();
  // The fall replaces the stored id, so the test above covers both halves of the hop. An icon
  // resting at height 40 rises to 60 in 0.1 seconds and returns to 40 in 0.56.
  auto fall = [this, icon, rest] {
    tweenID = engine::Tweens::MoveLocal(icon, rest, 0.56f).Ease(engine::EaseType::easeOutElastic).Id();
  };
  tweenID = engine::Tweens::MoveLocal(icon, rest + engine::Vector3(0, positionVal, 0), 0.1f)
                .Ease(engine::EaseType::easeOutCubic)
                .OnComplete(fall)
                .Id();
}

engine::Routine FactoryCompleteSlot::PlaySpriteAnimation() {
  // Held as a Ref because the routine goes on over several frames, in which the widget could be
  // destroyed.
  engine::Ref<engine::SpriteAnimation> sparkle = object->At<engine::SpriteAnimation>("FX");
  sparkle->object->SetActive(true);
  // The sparkle is visible but stands still for 0.3 seconds before it plays.
  sparkle->Pause();
  co_yield engine::WaitForSeconds(0.3);
  co_yield GUIUtil::PlaySpriteAnimation(sparkle);
}
