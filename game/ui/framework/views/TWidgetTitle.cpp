/*
 * Styles a title label and keeps it in step with two reactive values. Start finds the label,
 * builds a translucent copy of it as a shadow, and only then subscribes, because the handlers
 * write to both labels.
 */
#include "game/ui/framework/views/TWidgetTitle.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/components/content/TLocalizedString.h"

using engine::Label;
using engine::SceneObject;

static const engine::Declares<TWidgetTitle> declaredTWidgetTitle("TWidgetTitle", [](auto& type) {
  type.Field("label", &TWidgetTitle::label);
  type.Field("appBlueprint", &TWidgetTitle::appBlueprint);
});

void TWidgetTitle::Start() {
  if (!label) label = GetComponentInChildren<Label>(true);
  if (!label) return;
  label->letterSpacing = 0;
  label->effect = Label::Effect::Outline8;
  label->effectDistance = {1.5f, 1.5f};
  MakeShadow();
  StringID
      .Subscribe([this](const std::string& key) {
        // An empty key is skipped, so the titles keep what they show.
        if (key.empty()) return;
        for (Label* each : {label.Get(), shadow.Get()}) {
          // Both labels get their own localized string, so the shadow has the same words as the
          // title.
          auto* text = GOHelper::GetOrAddComponent<TLocalizedString>(each->object);
          text->stringID = key;
          text->appBlueprint = appBlueprint;
          text->UpdateString();
        }
      })
      .EndWith(this);
  Text.Subscribe([this](const std::string& text) {
        if (!text.empty()) label->text = shadow->text = text;
      })
      .EndWith(this);
}

void TWidgetTitle::MakeShadow() {
  SceneObject* made = SceneObject::New("shadow", label->object);
  made->SetLayer(label->object->Layer());
  made->SetLocalPosition({0, -4, 0});
  shadow = made->AddComponent<Label>();
  // Copies only the LabelLook part of the label; the lines below then set what must differ for a
  // shadow.
  static_cast<engine::LabelLook&>(*shadow) = *label;
  shadow->effect = Label::Effect::Nothing;
  shadow->pivot = label->pivot;
  shadow->depth = label->depth - 1;
  shadow->color = {0, 0, 0, 0.4f};
  shadow->AnchorTo(label->object);
  // Both edges get the same offset, which shifts the shadow without changing its height.
  shadow->bottom = {.offset = -4};
  shadow->top = {.part = 1, .offset = -4};
}
