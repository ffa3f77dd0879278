/*
 * Lights and places the models that are previewed on screens.
 */
#include "game/characters/displays/PreviewStage.h"

#include "engine/render/light/Light.h"
#include "game/world/helpers/GOHelper.h"

void PreviewStage::Light(const engine::SceneObject& display, const engine::Color& color, float intensity) {
  // The lamp is searched from the display's parent, so the display has to be beside the "Camera"
  // object. Without a parent or a lamp, nothing changes.
  engine::SceneObject* lamp = display.Parent() ? display.Parent()->Find("Camera/Light") : nullptr;
  if (auto* light = lamp ? lamp->GetComponent<engine::Light>() : nullptr) {
    light->color = color;
    light->intensity = intensity;
  }
}

void PreviewStage::LightAsOutdoors(const engine::SceneObject& display) {
  Light(display, engine::Color::FromBytes(214, 205, 190, 255), 1.1f);
}

void PreviewStage::Put(engine::SceneObject& model) {
  GOHelper::ForeachRecursively(&model, GOHelper::SetAs3DGUIObject);
  model.SetLocalPosition({});
  model.SetLocalRotation({});
}
