/*
 * Creates and destroys a furniture model from the bundle, ID and name given to SetResourceInfo(),
 * which must therefore be called before a model is created.
 */
#include "game/world/rooms/FurnitureObject.h"

#include "game/core/pools/PooledObjects.h"

void FurnitureObject::SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName) {
  bundleNumber = bundle;
  modelID = propRefID;
  modelName = std::move(resName);
}

engine::SceneObject* FurnitureObject::CreateModel() {
  return ResourceHelper::CreateFurniture(bundleNumber, modelID, modelName, object);
}

// Loads the model at once, because furniture is small.
std::int64_t FurnitureObject::CreateModelAsync(LoadHandler handler) {
  // The handler runs before this method returns, so callers must be ready for it.
  handler->Do(CreateModel());
  return 0;
}

void FurnitureObject::DestroyModel(engine::SceneObject* model) { ResourceHelper::DestroyFurniture(modelID, model); }
