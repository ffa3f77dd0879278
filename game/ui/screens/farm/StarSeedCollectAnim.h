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

// The stars of a harvest fly by in two shots, each with a trail that tells how rare it is. This plays far above the
// town, is seen on the screen of the harvest, and goes when it is over or that screen has gone.
class StarSeedCollectAnim final : public engine::Component {
 public:
  enum class EffectRarity { Normal, Rare, SuperRare };

  void SetViewData(const std::vector<std::int32_t>& products);
  void Update() override;

  // Signals of its clip.
  void OnStep1CamEnable();
  void OnStep2CamEnable();
  void OnAnimStop();

  engine::Ref<engine::Camera> Step1Cam, Step2Cam;
  engine::Ref<engine::SceneObject> Step1Node, Step2Node;  // a child for each star

 private:
  void End();

  engine::Ref<StarSeedCollectWidget> widget;
  std::shared_ptr<engine::RenderTexture> renderTexture;
};
