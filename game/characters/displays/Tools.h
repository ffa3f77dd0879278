#pragma once

// Components of the tools that a character holds. Events in the clips of the character's body trigger some of them.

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
// Prepares the clips of a tool, and copies those with these names to its moving parts.
void InitAnimation(engine::SceneObject& item, std::span<const char* const> clips);
}  // namespace ToolAnimation

// The net for catching butterflies.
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
  engine::Ref<engine::LineRenderer> targetLine;  // always hidden, because players aim without it
};

// Sprays as long as the character holds it out.
class Spray final : public engine::Component {
 public:
  void Start() override;
  void OnReady() { Emit(true); }
  void OnReturn() { Emit(false); }

 private:
  void Emit(bool on);

  engine::Ref<engine::ParticleSystem> particleEmitter;
};

// The watering can. Its jet is a texture whose pictures are shown one after another.
class Pot final : public engine::Component {
 public:
  // The can shows no jet when it is taken out.
  void OnEnable() override { isFresh_ = true; }
  void Update() override;
  void OnSpray();

 private:
  void ShowJet(float u, float v);

  bool isFresh_ = false;
  bool enable = false;
  float elapsedTime = 0;
};
