#pragma once

#include "engine/routine/Routine.h"
#include "game/world/objects/ModelHolder.h"

// The scene object of a piece of wild land. When the land is opened it sinks away in a cloud of dust.
class SiteObject final : public ModelHolder {
 public:
  // Lets the land sink away. If the object is inactive or has no model, the land is removed at once.
  void OpenSite();
  // Shows or hides the land's grass.
  void ApplyQualitySetting();

  engine::Vector3 GetCameraLookAtPosition() const override;
  engine::Vector3 GetTargetLookAtPosition() const override { return GetCameraLookAtPosition(); }

  void Start() override;
  // Removes land whose sinking was interrupted: an object that is switched off loses its routine.
  void OnEnable() override;
  void OnDisable() override { LayDust(); }

  bool isAnimating = false;

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override { LayDust(); }
  // Removes the dust. It belongs to the scene's effects, which would stay visible indoors.
  void LayDust();

  engine::Routine DoOpenSite();
  void DestroyLemursAndSite();

  engine::Ref<engine::SceneObject> dustFX;
};
