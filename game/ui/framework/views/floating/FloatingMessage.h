#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/ui/framework/views/floating/RisingText.h"

#include <cstdint>
#include <string>
#include <string_view>

enum class AlertMessageType : std::int32_t;

// Tells the player something in passing, and is gone. There may be several at once.
class FloatingMessage final : public engine::Component, public RisingText {
 public:
  // So far it may stray from its place, so that those of one moment don't cover each other.
  float RandomNoiseX = 10, RandomNoiseY = 10;

  void SetMessage(AlertMessageType type, const std::string& text);
  // In the middle of the screen, or at a place of the interface.
  void Play(AlertMessageType type, std::string_view stringID);
  void Play(const engine::Vector3& screenPosition, AlertMessageType type, std::string_view stringID);
  void PlayWithString(AlertMessageType type, std::string_view message);
  void PlayWithString(const engine::Vector3& screenPosition, AlertMessageType type, std::string_view message);
  // Over something in the town.
  void PlayAt(const engine::Vector3& worldPosition, AlertMessageType type, std::string_view stringID);

  void Awake() override { FindParts(object); }
  void OnDisable() override { End(); }

 private:
  void Place(const engine::Vector3& position);
  engine::Routine Animate();
  void End();

  bool destroying = false;
};
