#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/ui/framework/views/floating/RisingText.h"

#include <cstdint>
#include <string>
#include <string_view>

enum class AlertMessageType : std::int32_t;

// A short message to the player that disappears by itself. Several can be shown at once.
class FloatingMessage final : public engine::Component, public RisingText {
 public:
  // Range of the random shift that keeps messages of the same moment from covering each other.
  float RandomNoiseX = 10, RandomNoiseY = 10;

  void SetMessage(AlertMessageType type, const std::string& text);
  // Shows the message in the middle of the screen, or at `screenPosition`.
  void Play(AlertMessageType type, std::string_view stringID);
  void Play(const engine::Vector3& screenPosition, AlertMessageType type, std::string_view stringID);
  void PlayWithString(AlertMessageType type, std::string_view message);
  void PlayWithString(const engine::Vector3& screenPosition, AlertMessageType type, std::string_view message);
  // Shows the message over a place in the town.
  void PlayAt(const engine::Vector3& worldPosition, AlertMessageType type, std::string_view stringID);

  void Awake() override { FindParts(object); }
  void OnDisable() override { End(); }

 private:
  void Place(const engine::Vector3& position);
  engine::Routine Animate();
  void End();

  bool destroying = false;
};
