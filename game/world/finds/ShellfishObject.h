#pragma once

#include "engine/routine/Routine.h"
#include "game/world/animals/ProximityCollider.h"
#include "game/world/objects/ModelHolder.h"

// A shellfish as it is seen: it fades in, and out when it is dug up. A lock hangs over it while the player's level is
// too low for what it gives.
class ShellfishObject final : public ModelHolder {
 public:
  // The level from which on shellfish can be gathered.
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

// Walking into a shellfish gathers it.
class ShellFishCollider final : public ProximityCollider {
 public:
  void OnEnable() override { collecting = false; }

 protected:
  void OnPlayerEnter() override;

 private:
  bool collecting = false;
};
