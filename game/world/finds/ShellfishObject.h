#pragma once

#include "engine/routine/Routine.h"
#include "game/world/animals/ProximityCollider.h"
#include "game/world/objects/ModelHolder.h"

// The scene object of a shellfish: it fades in, and fades out when it is dug up. In the player's own town, a lock
// floats over it while the player's level is too low to gather it.
class ShellfishObject final : public ModelHolder {
 public:
  // Returns the level that the player needs to gather shellfish.
  static std::int32_t LevelLimit();

  void SetResourceInfo(int bundleNumber, std::string resName);
  void UpdateLevelLock();
  void DestroyLevelLock();
  void OnPickUpBeach();

  void Awake() override;
  void Start() override;
  void OnEnable() override;
  void OnDisable() override;

 protected:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override;

 private:
  engine::Routine ChangeView(bool active);

  engine::Ref<engine::SceneObject> levLock;
};

// Gathers the shellfish when the player walks into it.
class ShellFishCollider final : public ProximityCollider {
 public:
  void OnEnable() override { collecting = false; }

 protected:
  void OnPlayerEnter() override;

 private:
  bool collecting = false;
};
