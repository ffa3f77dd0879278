#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/objects/ModelHolder.h"

#include <memory>

class ElementStencil;
class RanchController;

// The model of a ranch, or of its scaffold.
class RanchObject final : public ModelHolder {
 public:
  void SetResourceInfo(int bundleNumber, std::int32_t ranchRefID, std::string resName, std::int64_t ctrlId,
                       bool isScaffolding);
  // Sets when the workers are done. The finished scaffold is shown from then on.
  void SetRanchStatus(engine::DateTime buildAt);
  void SpawnLemurs();

  // While the player places the ranch, it has an outline in the colour of the ground's element.
  void SetRanchElement(std::int32_t value) { element = value; }
  void UpdateElement(bool isPlaceable);
  void HideCreateElement();
  // Outlines the ranch's animals if the element of its ground is good for them.
  void ShowSelectElement() override;
  void HideSelectElement() override;

  engine::Vector3 GetCameraLookAtPosition() const override;
  engine::Vector3 GetTargetLookAtPosition() const override;
  void OnEnable() override;

  std::int32_t element = 0;

 protected:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override { HideCreateElement(); }

 private:
  std::shared_ptr<RanchController> Controller() const;
  void MarkFences();
  bool SuitsItsAnimals() const;

  std::int64_t ctrlId = 0;
  bool isScaffolding = false, isPlaceable = false;
  bool isHideLemur = false;  // true if the workers have to wait until the ranch is active again
  engine::Ref<ElementStencil> stencil;
};
