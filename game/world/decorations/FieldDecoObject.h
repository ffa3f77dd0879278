#pragma once

#include "game/world/objects/ModelHolder.h"
#include "schema/design/Forward.h"

// The scene object of a decoration in the town.
class FieldDecoObject : public ModelHolder {
 public:
  // Returns an empty object for a decoration, a name plate or a facility, or nullptr if none can be created.
  static engine::SceneObject* CreateContainer();

  void SetResourceInfo(const Kivra::Blueprint::Artifact& design);

 protected:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
};
