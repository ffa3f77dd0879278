#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Animation;
}

// Properties of the models of pets and of their houses.

// The clips and the speeds of a pet.
class TraitPetAnim final : public engine::Component {
 public:
  // The clips that a pet plays at one of the places of its house.
  struct InPetHouseAnim {
    std::string socketName;
    std::string startClip, idleClip, endClip;
    bool loop = false;
    engine::Vector2 idleRange;  // seconds, at least and at most
  };

  std::vector<InPetHouseAnim> restSet;
  InPetHouseAnim eat;
  std::string idleClip, walkClip, runClip;
  std::vector<std::string> skillClips;
  float turnSpeed = 4, walkSpeed = 2, runSpeed = 4;
};

class TraitPetFX final : public engine::Component {
 public:
  float shadowWidth = 1, shadowHeight = 1;
  float fxOffsetOnHead = 0.6f;
};

class TraitPetHouse final : public engine::Component {
 public:
  // Logs an error and returns nullptr if there is no such socket.
  engine::SceneObject* GetSocket(std::string_view socketName) const;

  std::vector<engine::Ref<engine::SceneObject>> sockets;
  bool shadowPlay = false;
  engine::Ref<engine::Animation> anim;
  std::string fallbackClip;
};
