/*
 * Declares the controller that holds a decoration's data and its scene object, and lets the base
 * class reach or drop that object through two overrides.
 */
#pragma once

#include "game/world/decorations/FieldDecoObject.h"
#include "game/world/objects/HolderController.h"

#include <memory>

class ArtifactData;

// Shows one decoration in the town.
class FieldDecoController final : public HolderController {
 public:
  explicit FieldDecoController(std::shared_ptr<ArtifactData> data);

  void SetData(std::shared_ptr<ArtifactData> data);
  void OnLoad() override;

  std::shared_ptr<ArtifactData> Data;
  // Null until OnLoad() has obtained a container.
  engine::Ref<FieldDecoObject> Object;

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
};
