#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class Camera;
class RenderTexture;
}  // namespace engine
class StarSeedCollectWidget;

// Shows the harvested stars flying by in two shots, each star with a trail that tells how rare it is. The animation
// plays far above the town and is drawn into StarSeedCollectWidget. It is destroyed when it ends or that screen is
// gone.
class StarSeedCollectAnim final : public engine::Component {
 public:
  enum class EffectRarity { Normal, Rare, SuperRare };

  void SetViewData(const std::vector<std::int32_t>& products);
  void Update() override;

  // Called by the animation's clip.
  void OnStep1CamEnable();
  void OnStep2CamEnable();
  void OnAnimStop();

  engine::Ref<engine::Camera> Step1Cam, Step2Cam;
  engine::Ref<engine::SceneObject> Step1Node, Step2Node;  // each has a child for every star

 private:
  void End();

  engine::Ref<StarSeedCollectWidget> widget;
  std::shared_ptr<engine::RenderTexture> renderTexture;
};
