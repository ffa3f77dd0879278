/*
 * Keeps a list of the enabled lights, which OnEnable and OnDisable maintain, and searches it for
 * the sun or the lamps of a picture.
 */
#include "engine/render/light/Light.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

std::vector<Light*>& LightEnabled() {
  // The list is never freed, so a light that is disabled while the program ends still finds it.
  static auto& lights = *new std::vector<Light*>;
  return lights;
}

}  // namespace

void Light::OnEnable() { LightEnabled().push_back(this); }
void Light::OnDisable() { std::erase(LightEnabled(), this); }

Light* Light::SunFor(const Camera& camera) {
  Light* first = nullptr;
  SceneObject* root = camera.object->Root();
  for (Light* light : LightEnabled()) {
    if (light->kind != Kind::Sun) continue;
    if (light->object->IsChildOf(root)) return light;
    if (!first) first = light;
  }
  return first;
}

std::vector<Light*> Light::Lamps() {
  std::vector<Light*> lamps;
  for (Light* light : LightEnabled()) {
    if (light->kind == Kind::Lamp && light->intensity > 0 && light->range > 0) lamps.push_back(light);
  }
  return lamps;
}

}  // namespace engine
