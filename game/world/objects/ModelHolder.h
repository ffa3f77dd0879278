#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "game/foundation/scene/GOAction.h"
#include "game/world/grid/GridMark.h"
#include "game/world/objects/OverlayObject.h"

#include <cstdint>
#include <string>

class TraitPropActionPoint;
class TraitTimeTrigger;
class VFXGlow;
class VFXLight;

// The scene object of a thing with a model, such as a building, a tree or a piece of furniture. Until the model is
// loaded, a stand-in called "default" is shown. Most models are loaded when the camera comes near. The model then gets
// the state of the holder: whether it is drawn over everything else, whether it blocks paths, and the light of the time
// of day.
//
// A derived class says where its models come from and go back to, and what else it does with a loaded model.
class ModelHolder : public OverlayObject {
 public:
  using LoadHandler = GOAction<engine::SceneObject*>::Pointer;

  engine::SceneObject* Model() const { return ModelObject.Value().Get(); }
  bool IsLoaded() const { return Model() != nullptr; }
  // Loads the model now, wherever the camera is.
  void EnsureModelLoaded();
  void OnLoadResource();
  // Gives the model back to its pool, or cancels its loading. Call this before the holder is destroyed.
  void OnFreeResource();

  // SetGridOccupied() makes paths lead around the model, now or as soon as it is loaded.
  void SetGridOccupied();
  void UnsetGridOccupied();
  void ApplyLuminance(float pointLightValue, float glowValue);
  // Returns the places on the model where characters can sit, lie or play, or nullptr.
  TraitPropActionPoint* GetTraitPropActionPoint() const;
  // Stops the timers of this object.
  void ClearTimeCheck();

  void OnEnterOverlayRenderMode() override;
  void Start() override;
  void OnDestroy() override;

  int bundleNumber = -1;
  std::int32_t modelID = 0;  // number of the model's design
  std::string modelName;
  bool modelAsyncLoad = false;
  engine::ReactiveValue<engine::Ref<engine::SceneObject>> ModelObject;
  bool gridOccupied = false;

 protected:
  // CreateModel() and CreateModelAsync() create the model as a child of this object, DestroyModel() gives it back. Use
  // the functions of PooledObjects.h.
  virtual engine::SceneObject* CreateModel() = 0;
  virtual std::int64_t CreateModelAsync(LoadHandler handler) = 0;
  virtual void DestroyModel(engine::SceneObject* model) = 0;
  // Called when the model is loaded. The model may have been used by another object before.
  virtual void OnSetupModel() {}
  // Called before the model goes back to its pool, and also if none is loaded. Undo all changes to the model here.
  virtual void OnFreeModel() {}

  TraitTimeTrigger& TimeTrigger() const;

 private:
  void SetupModelObject(engine::SceneObject* model);
  void ClearMarks();

  std::int64_t asyncOpID_ = 0;
  bool isFreed_ = false;
  GridMarks marks_;
  engine::Ref<VFXLight> cachedVfxLight_;
  engine::Ref<VFXGlow> cachedVfxGlow_;
};
