#pragma once

#include "engine/math/Color.h"
#include "engine/render/camera/Graphics.h"
#include "engine/scene/Component.h"

#include <memory>

// Lets the bright parts of a camera's picture glow.
class PostEffect final : public engine::Component, public engine::ImageEffect {
 public:
  enum class E_POST_EFFECT { GLOW_EFFECT = 0 };

  void Start() override;
  void OnRenderImage(const std::shared_ptr<engine::RenderTexture>& source,
                     const std::shared_ptr<engine::RenderTexture>& destination) override;

  std::shared_ptr<engine::Material> postEffectMaterial;
  bool useGlowEffect = false;
  // Nothing is made of these two yet; the picture stays as it is.
  bool useBloomEffect = false;
  bool useColorCorrection = false;
  engine::Color glowTint;
  float glowIntensity = 0;

 private:
  bool isSupported_ = false;
};
