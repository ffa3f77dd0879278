/*
 * Connects a decoration's scene object to ResourceHelper, which creates and destroys its container
 * and models.
 */
#include "game/world/decorations/FieldDecoObject.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Artifact.h"

engine::SceneObject* FieldDecoObject::CreateContainer() {
  return ResourceHelper::CreateFieldDeco(-1, "+FieldDeco", GameManager::Scene->OutdoorPropGroup.Get());
}

// Copies what the model functions below need, so it must run before a model is created.
void FieldDecoObject::SetResourceInfo(const Kivra::Blueprint::Artifact& design) {
  modelName = design.Exterior();
  bundleNumber = design.BundleNumber();
  modelID = design.ID();
  modelAsyncLoad = design.AsyncLoad();
}

engine::SceneObject* FieldDecoObject::CreateModel() {
  return ResourceHelper::CreateFieldDeco(bundleNumber, modelName, object);
}

std::int64_t FieldDecoObject::CreateModelAsync(LoadHandler handler) {
  return ResourceHelper::CreateFieldDecoAsync(bundleNumber, modelName, object, handler);
}

void FieldDecoObject::DestroyModel(engine::SceneObject* model) {
  // The model is identified by the hash of its name, so modelName must still be the name it was
  // created with.
  ResourceHelper::DestroyFieldDeco(ResourceHelper::GetResourceHash(modelName), model);
}
