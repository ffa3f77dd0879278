#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/world/objects/ModelHolder.h"

#include <array>
#include <cstdint>
#include <string>

namespace engine {
class Animation;
}
class ElementStencil;
class FactoryData;

// The model of a factory in the town: a building site, or the factory's skin, whose machinery runs while something is
// being made.
class FactoryObject final : public ModelHolder {
 public:
  // The clips of the model. If a model has `lemur02`, it plays only this clip while it works.
  enum class animType { idle01, start, produce, end, lemur02 };

  void SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName, std::int64_t factoryId,
                       bool scaffolding);
  // Sets the scaffold that is shown first, and from which the model then emerges.
  void AddConstruction(std::int32_t propRefID, std::string resName);
  std::int64_t CtrlId() const { return ctrlId; }

  // The first two set when the building site, or a product, is finished. The other two are called at that time.
  void SetFactoryStatus(engine::DateTime buildAt, std::int64_t factoryId);
  void SetFactoryProductStatus(engine::DateTime finishAt, std::int64_t factoryId);
  static void UpdateStatus(std::int64_t factoryId);
  static void UpdateProductStatus(std::int64_t factoryId);

  void PlayProcessAnim(bool active);
  // Returns the clip's length in seconds, or 0 if the model has no such clip.
  float PlayAnim(animType clip);
  void StopAnim();
  bool IsPlaying(animType clip) const;
  // While `active` is true, the machinery does not change what it is doing. Used while the player holds the factory.
  void SetOffAim(bool active) { offAnim = active; }

  // While the factory can be placed where the player holds it, it has an outline in the colour of the ground's element.
  void SetFactoryElement(std::int32_t newElement) { element = newElement; }
  void UpdateElement(bool placeable);
  void HideCreateElement();

  void OnEnable() override;
  void OnDisable() override { EndUnveiling(); }

  std::int32_t element = 0;

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override;

  void FindMachinery();
  void AddCollider();
  void AddStencil();
  void RunFX(FactoryData& data, int width);
  engine::Routine Unveil(bool shrinks);
  void EndUnveiling();

  engine::Routine ChangeCycle(animType transition, animType loop);
  engine::Routine BurstWithEachStroke();
  void ShowDetailParticles(bool active);
  void ShowExtraParts(bool active);
  void RunBeltsAndParts(bool active);

  std::int64_t ctrlId = 0;
  bool isScaffolding = false;
  std::int32_t constructRefId = 0;
  std::string constructResName;
  engine::Ref<engine::SceneObject> constructObject;

  engine::Ref<engine::SceneObject> skeleton, particle;
  std::array<engine::Ref<engine::SceneObject>, 2> detailParticles_;
  engine::Ref<engine::Animation> processAnim;
  engine::RoutineHandle bursts;
  bool offAnim = false;
  bool animActive = false;  // whether the machinery runs, or has to when the object is switched on
  bool animate = false;     // true while the machinery starts or stops; other changes wait for the end of that

  engine::Ref<ElementStencil> stencil;
  bool isPlaceable = false;
};
