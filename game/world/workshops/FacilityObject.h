#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/decorations/FieldDecoObject.h"

#include <string>

class CueBirdNest;

// The model of a facility in the town, or of its scaffold until the player finishes it.
class FacilityObject final : public FieldDecoObject {
 public:
  void SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName, std::int64_t facilityId,
                       bool scaffolding);
  // Sets when the workers are done. The finished scaffold is shown from then on.
  void SetFacilityStatus(engine::DateTime buildAt, std::int64_t facilityId);
  static void UpdateStatus(std::int64_t facilityId);

  // Shows the workers now, or as soon as the facility is active.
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
