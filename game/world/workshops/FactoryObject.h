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

// A factory as it stands in the town: a building site, or the model of its skin, whose machinery runs while something
// is being made.
class FactoryObject final : public ModelHolder {
 public:
  // Its clips. A model with the last one plays only that while it works.
  enum class animType { idle01, start, produce, end, lemur02 };

  void SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName, std::int64_t factoryId,
                       bool scaffolding);
  // The scaffold out of which the model is to grow.
  void AddConstruction(std::int32_t propRefID, std::string resName);
  std::int64_t CtrlId() const { return ctrlId; }

  // At that time the site is finished; a product is.
  void SetFactoryStatus(engine::DateTime buildAt, std::int64_t factoryId);
  void SetFactoryProductStatus(engine::DateTime finishAt, std::int64_t factoryId);
  static void UpdateStatus(std::int64_t factoryId);
  static void UpdateProductStatus(std::int64_t factoryId);

  void PlayProcessAnim(bool active);
  // Gives the clip's length; 0 when the model has no such clip.
  float PlayAnim(animType clip);
  void StopAnim();
  bool IsPlaying(animType clip) const;
  // While the player holds it, it goes on with what it was doing.
  void SetOffAim(bool active) { offAnim = active; }

  // An outline in the colour of the element that it would stand on.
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
  bool animActive = false;  // as it was last asked to be
  bool animate = false;     // it is starting or stopping, and other changes wait

  engine::Ref<ElementStencil> stencil;
  bool isPlaceable = false;
};
