#pragma once

// What the tools in a character's hand do by themselves. The events of the body's clips tell them when.

#include "engine/scene/Component.h"

#include <memory>
#include <span>

namespace engine {
class Animation;
class LineRenderer;
class Material;
class ParticleSystem;
}  // namespace engine

namespace ToolAnimation {
// Readies the clips of a tool, and hands the named ones on to its moving parts.
void InitAnimation(engine::SceneObject& item, std::span<const char* const> clips);
}  // namespace ToolAnimation

// For butterflies.
class Net final : public engine::Component {
 public:
  static void InitAnimation(engine::SceneObject& item);
  void PlayNetEffect(bool caught);

 private:
  engine::Ref<engine::SceneObject> effect0;
};

class SlingShot final : public engine::Component {
 public:
  static void InitAnimation(engine::SceneObject& item);
  void Awake() override;
  void Update() override;

 private:
  engine::Ref<engine::LineRenderer> targetLine;  // players aim without it
};

// Sprays for as long as it is held out.
class Spray final : public engine::Component {
 public:
  void Start() override;
  void OnReady() { Emit(true); }
  void OnReturn() { Emit(false); }

 private:
  void Emit(bool on);

  engine::Ref<engine::ParticleSystem> particleEmitter;
};

// The watering can. Its jet is a sheet of pictures that are shown in turn.
class Pot final : public engine::Component {
 public:
  // The pot is dry each time that it is taken out.
  void OnEnable() override { isFresh_ = true; }
  void Update() override;
  void OnSpray();

 private:
  void ShowJet(float u, float v);

  bool isFresh_ = false;
  bool enable = false;
  float elapsedTime = 0;
};
