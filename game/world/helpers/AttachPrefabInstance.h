#pragma once

#include "engine/scene/SceneObject.h"
#include "game/core/assets/ResourceHelper.h"

#include <cstdint>
#include <string>

// Adds an object from the asset archives below this one, once or whenever this one appears, as long as the game's state
// allows it.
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
  std::string attachIf;  // what must be true of the game; empty when nothing must

 private:
  bool IsAllowed() const;

  engine::Ref<engine::SceneObject> instance_;
  std::int64_t asyncOpID_ = 0;  // the load that is under way
};
