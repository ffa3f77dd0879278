#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>
#include <vector>

class EquipmentResource;

// On the holder of something that a character wears: gets its model, and gives it back.
class CharacterPartProxy final : public engine::Component {
 public:
  void Update() override;

  void Load(std::shared_ptr<EquipmentResource> resource, bool asyncLoad);
  void SetupModelObject(engine::SceneObject* model);
  void OnFreeResource();
  // Nothing while it is loading.
  engine::SceneObject* GetModelObject() const { return modelObject.Get(); }
  void SetReplaceBones(std::vector<engine::Ref<engine::SceneObject>> bones) { replaceBones = std::move(bones); }

  bool Visible = true;

 private:
  std::shared_ptr<EquipmentResource> equipmentResource;
  engine::Ref<engine::SceneObject> modelObject;
  std::int64_t asyncOpID = 0;
  std::vector<engine::Ref<engine::SceneObject>> replaceBones;
};
