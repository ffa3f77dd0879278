#pragma once

#include "engine/scene/SceneObject.h"
#include "game/core/assets/ResourceHelper.h"

#include <cstdint>
#include <string>

// Adds an object from the asset archives as a child of this one, either at the start or when this object is enabled, if
// the game's state allows it.
class AttachPrefabInstance final : public engine::Component {
 public:
  enum class SpawnEvent { Start = 0, Enable = 1 };

  void OnEnable() override;
  void Start() override;
  void OnDestroy() override;
  void Spawn();

  E_BUNDLE_TYPE bundleType = E_BUNDLE_TYPE::GameData;
  std::int32_t bundleNumber = 0;
  std::string prefabName;
  bool asyncLoading = false;
  SpawnEvent when = SpawnEvent::Start;
  std::string attachIf;  // condition on the game's state; empty if there is none

 private:
  engine::Ref<engine::SceneObject> instance_;
  std::int64_t asyncOpID_ = 0;  // number of the last load; 0 when it has finished
};
