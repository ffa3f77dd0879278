/*
 * Registers fields of four widget classes, and one operation, under text names. Each static object
 * does this when it is constructed during static initialisation, by passing a function that lists
 * the members.
 */
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"

namespace engine {

static const Declares<Label> label("Label", [](auto& type) {
  // The text is the declared name and is separate from the C++ member, so renaming one leaves the
  // other unchanged.
  type.Field("color", &Label::color);
  type.Field("text", &Label::text);
});
static const Declares<TextureWidget> textureWidget("TextureWidget",
                                                   [](auto& type) { type.Field("color", &TextureWidget::color); });
static const Declares<SpriteAnimation> spriteAnimation("SpriteAnimation", [](auto& type) {
  type.Field("frames", &SpriteAnimation::frames);
  type.Field("framesPerSecond", &SpriteAnimation::framesPerSecond);
  type.Field("loop", &SpriteAnimation::loop);
});
static const Declares<InputField> inputField("InputField", [](auto& type) {
  type.Field("text", &InputField::text);
  type.Field("onSubmit", &InputField::onSubmit);
  type.Operation("Submit", &InputField::Submit);
});

}  // namespace engine
