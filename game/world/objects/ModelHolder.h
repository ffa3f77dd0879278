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

// The scene object of a building, a workshop, a tree or a decoration. It is there at once, with a stand-in called
// "default"; its model is loaded into it when the camera comes near, and is then brought into the state that the holder
// has: lifted over the picture, in the way of paths, lit for the time of day.
//
// A kind says where its models come from and go back to, and what else it does with one that has come.
class ModelHolder : public OverlayObject {
 public:
  using LoadHandler = GOAction<engine::SceneObject*>::Pointer;

  engine::SceneObject* Model() const { return ModelObject.Value().Get(); }
  bool IsLoaded() const { return Model() != nullptr; }
  // It is needed now, wherever the camera is.
  void EnsureModelLoaded();
  void OnLoadResource();
  // Gives the model back, or stops it from coming. To be called before the holder is destroyed.
  void OnFreeResource();

  // Whether paths lead around the model, now or once it is there.
  void SetGridOccupied();
  void UnsetGridOccupied();
  void ApplyLuminance(float pointLightValue, float glowValue);
  // Where one can sit, lie or play on the model.
  TraitPropActionPoint* GetTraitPropActionPoint() const;
  // Forgets what was to happen at a time.
  void ClearTimeCheck();

  void OnEnterOverlayRenderMode() override;
  void Start() override;
  void OnDestroy() override;

  int bundleNumber = -1;
  std::int32_t modelID = 0;  // of its design
  std::string modelName;
  bool modelAsyncLoad = false;
  engine::ReactiveValue<engine::Ref<engine::SceneObject>> ModelObject;
  bool gridOccupied = false;

 protected:
  // Below this object, by one of the operations of PooledObjects.h.
  virtual engine::SceneObject* CreateModel() = 0;
  virtual std::int64_t CreateModelAsync(LoadHandler handler) = 0;
  virtual void DestroyModel(engine::SceneObject* model) = 0;
  // The model has come. It may be a used one.
  virtual void OnSetupModel() {}
  // The model, if it has come, is about to go to the next user: whatever was done to it is undone here.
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
