#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/decorations/FieldDecoObject.h"

#include <string>

class CueBirdNest;

// A facility as it stands in the town: finished, or as a scaffold that waits for its time or for the player.
class FacilityObject final : public FieldDecoObject {
 public:
  void SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName, std::int64_t facilityId,
                       bool scaffolding);
  // At that time its workers are done.
  void SetFacilityStatus(engine::DateTime buildAt, std::int64_t facilityId);
  static void UpdateStatus(std::int64_t facilityId);

  // Now, or as soon as it is active.
  void SpawnLemurs();

  void Start() override;
  void OnEnable() override;
  void Update() override;

  std::int64_t ctrlId = 0;
  bool isScaffolding = false;

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;

  bool isHideLemur = false;
  engine::Ref<CueBirdNest> birdNest;
};
