#pragma once

#include "engine/reactive/Stream.h"
#include "engine/render/camera/Graphics.h"
#include "engine/scene/Component.h"

// On the town's camera: draws a soft line around the things that have an element.
class ElementOutline final : public engine::Component, public engine::ImageEffect {
 public:
  // Whoever wants an outline subscribes, and draws its shape in its colour with the commands that it gets.
  static engine::Observable<engine::DrawCommands*> RenderEvent();

  void Awake() override;
  void OnRenderImage(const std::shared_ptr<engine::RenderTexture>& source,
                     const std::shared_ptr<engine::RenderTexture>& destination) override;

  float offsetScale = 2;
  int iterate = 3;
  float outlineStrength = 3;

 private:
  std::shared_ptr<engine::Material> blurMaterial, compositeMaterial;
  engine::DrawCommands commandBuffer;
};
