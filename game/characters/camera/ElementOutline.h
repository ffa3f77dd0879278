#pragma once

#include "engine/reactive/Stream.h"
#include "engine/render/camera/Graphics.h"
#include "engine/scene/Component.h"

// A component of the town's camera. Draws a soft outline around things that have an element.
class ElementOutline final : public engine::Component, public engine::ImageEffect {
 public:
  // Sent when the outlines are drawn. Each subscriber draws its shape in the colour of its outline with the commands
  // that it gets.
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
