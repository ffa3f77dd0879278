#include "game/world/fish/Pond.h"

#include "engine/physics/Collider.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Frustum.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/props/FixedProp.h"

static const engine::Declares<Pond> declaredPond("Pond", [](auto& type) {
  type.Field("pondFishSpawnPoint", &Pond::pondFishSpawnPoint);
});

void Pond::Start() { FixedProp::SetIdentity(object, IdentifierType::Pond); }

bool Pond::IsInView() const {
  const engine::Camera* camera = GameManager::Scene->MainCamera();
  engine::Bounds water = object->At<engine::Collider>("WaterCollider")->WorldBounds();
  return camera && engine::Frustum(camera->Projection() * camera->View()).Sees(water);
}
