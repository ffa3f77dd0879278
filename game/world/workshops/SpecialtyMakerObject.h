#pragma once

#include "engine/routine/Routine.h"
#include "game/world/objects/ModelHolder.h"

#include <cstdint>
#include <string>

namespace engine {
class Animation;
}

// A specialty maker as it stands in the town. It starts up, works and winds down with its production.
class SpecialtyMakerObject final : public ModelHolder {
 public:
  enum class animType { idle01, start, produce, end };

  void SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName, std::int64_t specialtyId,
                       bool asyncLoad);

  void PlayProcessAnim(bool active);
  bool IsPlaying(animType clip) const;
  // Gives the clip's length; 0 when the model has no such clip.
  float PlayAnim(animType clip);
  void StopAnim();

  void OnEnable() override;

  bool offAnim = false;  // while the player holds it, it goes on with what it was doing

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override { StopAnim(); }

  engine::Routine ChangeCycle(animType transition, animType loop);

  std::int64_t ctrlId = 0;
  engine::Ref<engine::Animation> processAnim;
  bool animActive = false;  // as it was last asked to be
  bool animate = false;     // it is starting or stopping, and other changes wait
};
