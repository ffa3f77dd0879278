#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>
#include <vector>

class EquipmentResource;

// A component of the object that holds a piece of equipment on a character. Loads the model of the piece, and returns
// it to its pool.
class CharacterPartProxy final : public engine::Component {
 public:
  void Update() override;

  void Load(std::shared_ptr<EquipmentResource> resource, bool asyncLoad);
  void SetupModelObject(engine::SceneObject* model);
  void OnFreeResource();
  // Returns nullptr while the model is loading.
  engine::SceneObject* GetModelObject() const { return modelObject.Get(); }
  void SetReplaceBones(std::vector<engine::Ref<engine::SceneObject>> bones) { replaceBones = std::move(bones); }

  bool Visible = true;

 private:
  std::shared_ptr<EquipmentResource> equipmentResource;
  engine::Ref<engine::SceneObject> modelObject;
  std::int64_t asyncOpID = 0;
  std::vector<engine::Ref<engine::SceneObject>> replaceBones;
};
