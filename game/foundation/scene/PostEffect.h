#pragma once

#include "engine/math/Color.h"
#include "engine/render/camera/Graphics.h"
#include "engine/scene/Component.h"

#include <memory>

// Adds a glow to the bright parts of a camera's picture.
class PostEffect final : public engine::Component, public engine::ImageEffect {
 public:
  enum class E_POST_EFFECT { GLOW_EFFECT = 0 };

  void Start() override;
  void OnRenderImage(const std::shared_ptr<engine::RenderTexture>& source,
                     const std::shared_ptr<engine::RenderTexture>& destination) override;

  std::shared_ptr<engine::Material> postEffectMaterial;
  bool useGlowEffect = false;
  // These two have no effect yet.
  bool useBloomEffect = false;
  bool useColorCorrection = false;
  engine::Color glowTint;
  float glowIntensity = 0;

 private:
  bool isSupported_ = false;
};
