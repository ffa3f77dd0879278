#pragma once

#include "game/world/objects/ModelHolder.h"

#include <string>

// A piece of furniture as it stands in the room.
class FurnitureObject final : public ModelHolder {
 public:
  void SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName);

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
};
