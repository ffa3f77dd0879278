#pragma once

#include "engine/routine/Routine.h"
#include "game/world/objects/ModelHolder.h"

// A piece of wild land. Once it has been opened it sinks away in a cloud of dust.
class SiteObject final : public ModelHolder {
 public:
  // Where nobody can see that, it is over at once.
  void OpenSite();
  // Shows or hides its grass.
  void ApplyQualitySetting();

  engine::Vector3 GetCameraLookAtPosition() const override;
  engine::Vector3 GetTargetLookAtPosition() const override { return GetCameraLookAtPosition(); }

  void Start() override;
  // Switched off while it sank, it has lost its routine.
  void OnEnable() override;
  void OnDisable() override { LayDust(); }

  bool isAnimating = false;

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override { LayDust(); }
  // It is among the effects, which are seen indoors too.
  void LayDust();

  engine::Routine DoOpenSite();
  void DestroyLemursAndSite();

  engine::Ref<engine::SceneObject> dustFX;
};
