#pragma once

#include "game/world/effects/SeeThrough.h"

#include <string>

// Makes something outdoors transparent while it hides the player.
class VFXTransparent final : public SeeThrough {
 public:
  void SetState(STATE newState);
  void SetShader(const std::string& shader);

  void OnEnable() override;
  void Update() override;

  std::string Opaque, Transparent;  // names of shaders

 private:
  bool VanishesAtOnce() const { return Transparent == "Custom/Prop - (2Tex) Transparent + Illum"; }
  bool IsIgnored(std::size_t piece) const { return piece < ignores_.size() && ignores_[piece]; }
  void FadeOut();
  void FadeIn();

  // For each material: whether it keeps its shader, because it has holes or is transparent already.
  std::vector<bool> ignores_;
};
