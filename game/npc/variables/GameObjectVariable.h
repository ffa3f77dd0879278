#pragma once

#include "engine/scene/SceneObject.h"
#include "game/npc/variables/BlackboardVariableBase.h"

// An object of the scene, with the properties "Pos" and "Forward". Once the object is gone, the variable is the null
// value.
struct GameObjectVariable final : BlackboardVariableBase {
  explicit GameObjectVariable(engine::SceneObject* object)
      : BlackboardVariableBase(BComplexType::GameObject), GameObject(object) {}

  ValuePtr GetValue() override;
  ValuePtr GetProperty(std::string_view name) override;

  const engine::Ref<engine::SceneObject> GameObject;
};
