#pragma once

#include "game/world/effects/SeeThrough.h"

#include <string>

// Lets the player be seen who stands in or behind something outdoors.
class VFXTransparent final : public SeeThrough {
 public:
  void SetState(STATE newState);
  void SetShader(const std::string& shader);

  void OnEnable() override;
  void Update() override;

  std::string Opaque, Transparent;  // shaders

 private:
  bool VanishesAtOnce() const { return Transparent == "Custom/Prop - (2Tex) Transparent + Illum"; }
  bool IsIgnored(std::size_t piece) const { return piece < ignores_.size() && ignores_[piece]; }
  void FadeOut();
  void FadeIn();

  std::vector<bool> ignores_;  // for each piece: it has holes or is transparent anyway, and keeps its shader
};
