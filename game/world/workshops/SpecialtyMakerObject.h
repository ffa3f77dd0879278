#pragma once

#include "engine/routine/Routine.h"
#include "game/world/objects/ModelHolder.h"

#include <cstdint>
#include <string>

namespace engine {
class Animation;
}

// The model of a specialty maker in the town. Its machinery starts and stops together with the production.
class SpecialtyMakerObject final : public ModelHolder {
 public:
  enum class animType { idle01, start, produce, end };

  void SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName, std::int64_t specialtyId,
                       bool asyncLoad);

  void PlayProcessAnim(bool active);
  bool IsPlaying(animType clip) const;
  // Returns the clip's length in seconds, or 0 if the model has no such clip.
  float PlayAnim(animType clip);
  void StopAnim();

  void OnEnable() override;

  bool offAnim = false;  // if true, the machinery does not change what it is doing; used while the player holds it

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override { StopAnim(); }

  engine::Routine ChangeCycle(animType transition, animType loop);

  std::int64_t ctrlId = 0;
  engine::Ref<engine::Animation> processAnim;
  bool animActive = false;  // whether the machinery runs, or has to when the object is switched on
  bool animate = false;     // true while the machinery starts or stops; other changes wait for the end of that
};
