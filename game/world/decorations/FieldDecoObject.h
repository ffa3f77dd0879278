#pragma once

#include "game/world/objects/ModelHolder.h"
#include "schema/design/Forward.h"

// A decoration as it stands in the town.
class FieldDecoObject : public ModelHolder {
 public:
  // An empty holder for whatever has its model among the decorations; nothing when there is none to be had.
  static engine::SceneObject* CreateContainer();

  void SetResourceInfo(const Kivra::Blueprint::Artifact& design);

 protected:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
};
