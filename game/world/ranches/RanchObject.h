#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/objects/ModelHolder.h"

#include <memory>

class ElementStencil;
class RanchController;

// A ranch as it is seen, or its scaffold.
class RanchObject final : public ModelHolder {
 public:
  void SetResourceInfo(int bundleNumber, std::int32_t ranchRefID, std::string resName, std::int64_t ctrlId,
                       bool isScaffolding);
  // At that time the scaffold shows that the work is done.
  void SetRanchStatus(engine::DateTime buildAt);
  void SpawnLemurs();

  // While it is placed, its outline has the colour of the ground's element.
  void SetRanchElement(std::int32_t value) { element = value; }
  void UpdateElement(bool isPlaceable);
  void HideCreateElement();
  // Its animals are outlined when that element does them good.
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
  bool isHideLemur = false;  // the workers come when it is active again
  engine::Ref<ElementStencil> stencil;
};
