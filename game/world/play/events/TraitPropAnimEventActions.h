#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace engine {
class Animation;
class ParticleSystem;
class Renderer;
}  // namespace engine

// The actions that the events of a prop's clips can start. Each operation takes an id and acts on all targets with that
// id.

class TraitPropAnimEventActionGameObject final : public engine::Component {
 public:
  struct Target {
    std::string id;
    engine::Ref<engine::SceneObject> target;
  };
  void GameObjectOn(const std::string& id);
  void GameObjectOff(const std::string& id);

  std::vector<Target> gameObjects;
};

class TraitPropAnimEventActionParticle final : public engine::Component {
 public:
  struct Particle {
    std::string id;
    engine::Ref<engine::ParticleSystem> target;
  };
  void ParticleOn(const std::string& id);
  void ParticleOff(const std::string& id);

  std::vector<Particle> particles;
};

class TraitPropAnimEventActionAnimation final : public engine::Component {
 public:
  struct Target {
    std::string id;
    engine::Ref<engine::Animation> target;
    std::string clipName;  // if empty, AnimationPlay() plays the default clip and AnimationStop() stops all clips
  };
  void AnimationPlay(const std::string& id);
  void AnimationStop(const std::string& id);

  std::vector<Target> animations;
};

class TraitPropAnimEventActionMaterialProperty final : public engine::Component {
 public:
  enum class PropertyTypes { Bool, Float, Vector, Color, TextureOffset = 9, ShaderKeyword };
  struct Target {
    std::string id;
    engine::Ref<engine::Renderer> target;
    std::string propertyName;
    PropertyTypes propertyType = PropertyTypes::Bool;
    bool boolValue = false;
    float floatValue = 0;
    std::vector<float> vectorValue;  // up to four numbers
    engine::Color colorValue;
  };
  void MaterialPropertySet(const std::string& id);

  std::vector<Target> materialProperties;
};

class TraitPropAnimEventActionMessage final : public engine::Component {
 public:
  struct Target {
    std::string id;
    engine::Ref<engine::SceneObject> target;
    std::string message, value;
  };
  void MessageSend(const std::string& id);

  std::vector<Target> messages;
};
